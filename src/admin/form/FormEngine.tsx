import { type FormEvent, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { type DefaultValues, type FieldValues, FormProvider, useForm, useFormContext } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/NavTab';
import { NavTabs } from '~/shell/ui/NavTabs';
import { Spinner } from '~/shell/ui/Spinner';
import { useEditorHost } from '../host/editorHost';
import { textOf } from '../texts';
import type { AnyElement, FormElement, FormTab } from './elements';
import './FormEngine.css';
import { FormEngineElement } from './FormEngineElement';
import { FormActionsContext } from './formActions';
import { type GoOn, type SaveForm, useFormSave } from './useFormSave';
import { useFormTabs } from './useFormTabs';

interface FormEngineProps<Values extends FieldValues, Tab extends string> {
  /** names it, for tours and tests */
  form: string;
  /** made once: each field is drawn anew when its element is another */
  elements: FormElement<Values, Tab>[];
  tabs?: Record<Tab, FormTab>;
  /** the record to edit, or what a new one begins with */
  initialValues: Partial<Values>;
  onSubmit: SaveForm<Values>;
  /** called after Confirm has saved everything, to lead on */
  onSaved?: GoOn<Values>;
}

const NO_TABS = {};

/** Two elements may show the same field, each while the other is hidden. */
const keyOf = (element: AnyElement, place: number) => ('name' in element ? element.name : '') + place;

/** A form drawn from rows of data. The Confirm button of the frame around it saves it. */
export function FormEngine<Values extends FieldValues, Tab extends string = never>(
  props: FormEngineProps<Values, Tab>,
) {
  const { openForm } = useEditorHost();
  const t = useTranslate();
  const elements = props.elements as AnyElement[];
  const tabs: Record<string, FormTab> = props.tabs ?? NO_TABS;
  // Forms cannot stand in forms.
  const Root = useFormContext() ? 'div' : 'form';
  const rootRef = useRef<HTMLFormElement & HTMLDivElement>(null);
  const form = useForm<Values>({
    mode: 'onTouched',
    shouldFocusError: false,
    defaultValues: props.initialValues as DefaultValues<Values>,
  });
  const { shown, activeTab, openTab, openFirstError } = useFormTabs(elements, tabs);

  const [failedChecks, setFailedChecks] = useState(0);
  useEffect(() => {
    if (failedChecks) rootRef.current?.querySelector<HTMLElement>(':not([hidden] *)[aria-invalid]')?.focus();
  }, [failedChecks]);

  const { isSaving, save, hasChanges } = useFormSave({
    form,
    root: rootRef,
    onSubmit: props.onSubmit,
    onInvalid(errors) {
      openFirstError(errors);
      setFailedChecks((count) => count + 1);
    },
  });

  const confirm = () => save(props.onSaved);
  const frame = useEffectEvent(() => ({ submit: confirm, hasChanges }));
  useEffect(
    () => openForm({ submit: () => frame().submit(), hasChanges: () => frame().hasChanges() }),
    [openForm],
  );
  const saveFirst = useEffectEvent((goOn: GoOn<Values>) =>
    hasChanges() ? save(goOn) : goOn(form.getValues()),
  );
  const actions = useMemo(() => ({ saveFirst: (goOn: GoOn<Values>) => void saveFirst(goOn) }), []);

  const draw = (tab?: string) =>
    elements.map(
      (element, place) =>
        element.tab === tab && <FormEngineElement key={keyOf(element, place)} element={element} />,
    );

  return (
    <FormProvider {...form}>
      <FormActionsContext value={actions}>
        <Root
          ref={rootRef}
          className="FormEngine"
          data-testid={props.form}
          noValidate
          onSubmit={(event: FormEvent) => {
            event.preventDefault();
            event.stopPropagation();
            confirm();
          }}
        >
          {shown.length > 0 ? (
            <NavTabs activeTab={activeTab} onTabChange={openTab}>
              {shown.map((name) => (
                <NavTab key={name} {...tabs[name]} label={textOf(t, tabs[name]?.label ?? '')}>
                  <div className="FormEngine__fields">{draw(name)}</div>
                </NavTab>
              ))}
            </NavTabs>
          ) : (
            <div className="FormEngine__fields">{draw()}</div>
          )}
        </Root>
        {isSaving && <Spinner fullscreen />}
      </FormActionsContext>
    </FormProvider>
  );
}
