/*
 * Edits the wording of a single text, whose translation key comes from the address. `LabelForm`
 * loads the current text and only then mounts `WordingForm`, because the form takes its initial
 * values from it. On saving, `catchUp` gets what it needs to compare the opened text with the
 * current one, and `saveWording` stores the text and loads the labels again, so that the interface
 * shows it.
 */
import { useState } from 'react';
import { useStore } from 'react-redux';
import { loadLabels } from '~/core/instance/loads';
import { putLabel } from '~/core/instance/saves';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import type { AppStore, AppThunk, StoreState } from '~/core/store/store';
import { selectTextLanguage, selectTranslate, translateAsync } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { catchUp } from '../kit/editors/catchUp';
import { NoRecord } from '../kit/editors/NoRecord';
import { openRecord } from '../kit/editors/saveRecordOf';
import { useEditorAddress } from '../kit/editors/useEditorAddress';
import type { AnyElement, FormElement } from '../kit/form/elements';
import { FormEngine } from '../kit/form/FormEngine';
import { useEditorHost } from '../kit/host/editorHost';

interface Wording {
  /** translation key */
  id: string;
  /** text with unfilled placeholders */
  text: string;
}

/**
 * The key is shown for information only. Its field is disabled, so `text` is the one value that
 * people can change.
 */
const ELEMENTS: FormElement<Wording>[] = [
  {
    type: 'TextArea',
    name: 'text',
    label: 'vyx.admin.LabelForm.label',
    rows: 3,
    maxLength: 10_000,
    required: true,
  },
  { type: 'InputText', name: 'id', label: 'ID', disabled: true, required: true },
];

/** Texts in the language of the signed-in administrator. */
const ownLabels = (state: StoreState) => {
  const { customerId, userId } = selectIdentity(state);
  return loadLabels(customerId, userId, selectTextLanguage(state));
};

const saveWording =
  ({ id, text }: Wording): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    // The labels are loaded after the text is stored, or they could still contain the old one. If
    // storing fails, the error reaches the caller and nothing is loaded.
    await dispatch(putLabel(customerId, id, selectTextLanguage(getState()), text));
    // Not awaited, so the form can close before the labels have arrived.
    dispatch(ownLabels(getState()));
  };

/** Changes the company's wording of a text in the interface, in the administrator's language. */
export default function LabelForm() {
  const { id } = useEditorAddress('labelId');
  // Hooks must run in every render, so a missing key leads to an empty request here and to
  // `NoRecord` only afterwards.
  const { data, status } = useRequest(id ? translateAsync(id) : undefined, id ?? '');
  if (!id) return <NoRecord />;
  if (status === 'loading') return <Spinner />;
  // The `key` mounts a new form when the address names another text; otherwise the old values
  // would stay. If there is no text, the translation key is shown instead.
  return <WordingForm key={id} stored={{ id, text: data || id }} />;
}

function WordingForm({ stored }: { stored: Wording }) {
  const store = useStore() as AppStore;
  const { goBack } = useEditorHost();
  const { id } = stored;
  // Created once per mounted form, so it stays the same over later renders.
  const [open] = useState(() => openRecord({ isNew: false, address: {} }));
  const record = {
    isOnly: true,
    loadsOf: () => [ownLabels(store.getState())],
    // Falls back to the key just as `stored` does. Otherwise a text without a wording would seem
    // to have changed since the form was opened.
    read: (state: StoreState) => ({ id, text: selectTranslate(state)(id) || id }),
    elements: ELEMENTS as AnyElement[],
  };
  return (
    <FormEngine<Wording>
      form="editorLabelForm"
      elements={ELEMENTS}
      initialValues={stored}
      catchUp={(own, opened, quietly) => catchUp(store, record, open, { own, opened, quietly })}
      onSubmit={(values) => store.dispatch(saveWording(values))}
      onSaved={goBack}
    />
  );
}
