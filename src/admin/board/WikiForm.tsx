/*
 * Wraps `WikiFormConfig` in a form whose single value is the list of edited recipients. Confirm
 * hands that list to `saveAllRecipients`, and the editor goes back once saved.
 */
import { useAppDispatch } from '~/core/store/store';
import type { FormElement } from '../kit/form/elements';
import { FormEngine } from '../kit/form/FormEngine';
import { useEditorHost } from '../kit/host/editorHost';
import { saveAllRecipients } from './topics';
import { type BoardValues, WikiFormConfig } from './WikiFormConfig';

/**
 * Empty because the list holds edits alone; the stored addresses are read from the loaded topics.
 */
const START: BoardValues = { recipients: [] };
const ELEMENTS: FormElement<BoardValues>[] = [
  { component: WikiFormConfig, names: { recipients: 'vyx.admin.WikiFormConfig.SendEmail' } },
];

/** The settings of the question board. Topics are saved at once, recipients on Confirm. */
export default function WikiForm() {
  const dispatch = useAppDispatch();
  const { goBack } = useEditorHost();
  return (
    <FormEngine<BoardValues>
      form="editorWikiTypesForm"
      elements={ELEMENTS}
      initialValues={START}
      onSubmit={({ recipients }) => dispatch(saveAllRecipients(recipients))}
      onSaved={goBack}
    />
  );
}
