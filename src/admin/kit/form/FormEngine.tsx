import {
  type FormEvent,
  type KeyboardEvent,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from 'react';
import {
  type DefaultValues,
  type FieldValues,
  FormProvider,
  type UseFormReturn,
  useForm,
  useFormContext,
} from 'react-hook-form';
import { shallowEqual, useStore } from 'react-redux';
import { useLocation } from 'react-router';
import { type Place, pageOf } from '~/core/addresses/pages';
import { addNotificationWarning } from '~/core/notifications/notices';
import { type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { HeldNavigation } from '~/shell/leaving/HeldNavigation';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useEditorHost } from '../host/editorHost';
import { isConfirmKey } from './confirmKey';
import type { AnyElement, FormElement, FormTab } from './elements';
import './FormEngine.css';
import { FormFields } from './FormFields';
import { FormActionsContext } from './formActions';
import { valuesOfNew } from './newValues';
import { type CatchUp, type GoOn, type MayBegin, type SaveForm, useFormSave } from './useFormSave';
import { useFormTabs } from './useFormTabs';

export interface FormLayout<Values extends FieldValues, Tab extends string> {
  /** test id of the form, also used by tours */
  form: string;
  /**
   * The form's fields and other elements. Create them outside components, or in a function, which is called
   * once when the form opens: new objects would make all fields draw again after each change.
   */
  elements:
    | FormElement<Values, NoInfer<Tab>>[]
    | ((state: StoreState) => FormElement<Values, NoInfer<Tab>>[]);
  tabs?: Record<Tab, FormTab>;
  /** hook for the parts of `tabs` that change while the form is open; may watch the form's values */
  useTabs?: (form: UseFormReturn<Values>) => Partial<Record<Tab, Partial<FormTab>>>;
  /** analytics event sent when a tab is opened */
  tabEvent?: string;
  /**
   * true for forms with a button of their own that saves: the surrounding dialog then shows no Confirm button
   */
  hasOwnButtons?: boolean;
}

interface FormEngineProps<Values extends FieldValues, Tab extends string> extends FormLayout<Values, Tab> {
  /** the stored record, or the start values of a new one */
  initialValues: Partial<Values>;
  isNew?: boolean;
  /** fetches changes by other administrators, for records that several people edit */
  catchUp?: CatchUp<Values>;
  mayBegin?: MayBegin<Values>;
  onSubmit: SaveForm<Values>;
  /** called after Confirm has saved everything, to open the next screen */
  onSaved?: GoOn<Values>;
  /** called after a save, just before a link leads away from the form */
  onLeave?: GoOn<Values>;
}

/** Finds invalid fields, and error messages of lists, in the open tab. */
const WRONG = ':not([hidden] *):is([aria-invalid], .ValidationError)';

const NO_TABS = {};
const useNoTabs = () => NO_TABS;

function useCurrentTabs<Values extends FieldValues, Tab extends string>(
  { tabs, useTabs = useNoTabs }: FormLayout<Values, Tab>,
  form: UseFormReturn<Values>,
): Record<string, FormTab> {
  const changes: Partial<Record<string, Partial<FormTab>>> = useTabs(form);
  const rows = Object.entries<FormTab>(tabs ?? NO_TABS);
  return Object.fromEntries(rows.map(([name, tab]) => [name, { ...tab, ...changes[name] }]));
}

/** A form described by `elements`. The Confirm button of the surrounding dialog saves it. */
export function FormEngine<Values extends FieldValues, Tab extends string = never>(
  props: FormEngineProps<Values, Tab>,
) {
  const { openForm, openWork } = useEditorHost();
  const register = props.hasOwnButtons ? openWork : openForm;
  const subject = pageOf(useLocation());
  // HTML allows no form within a form.
  const Root = useFormContext() ? 'div' : 'form';
  const rootRef = useRef<HTMLFormElement & HTMLDivElement>(null);
  const store = useStore<StoreState>();
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const [made] = useState(() => typeof props.elements === 'function' && props.elements(store.getState()));
  const all = (made || props.elements) as AnyElement[];
  const [defaultValues] = useState(() => {
    const values = props.initialValues as DefaultValues<Values>;
    return props.isNew ? valuesOfNew(all, values) : values;
  });
  const form = useForm<Values>({ mode: 'onTouched', shouldFocusError: false, defaultValues });
  const elements = useAppSelector(
    (state) => all.filter(({ isOffered }) => isOffered?.(state) ?? true),
    shallowEqual,
  );
  const tabs = useCurrentTabs(props, form);
  const { openFirstError, ...shownTabs } = useFormTabs(elements, tabs, {
    isNew: props.isNew,
    event: props.tabEvent,
  });

  const [failedChecks, setFailedChecks] = useState(0);
  useEffect(() => {
    if (!failedChecks) return;
    const wrong = rootRef.current?.querySelector<HTMLElement>(WRONG);
    // Moves the focus to a field only: the error message of a list can't take the focus.
    wrong?.focus();
    wrong?.scrollIntoView?.({ block: 'center' });
  }, [failedChecks]);

  const { isSaving, refusal, save, hold, noteStored, hasChanges, saving, stored } = useFormSave({
    form,
    root: rootRef,
    opened: props.initialValues,
    catchUp: props.catchUp,
    mayBegin: props.mayBegin,
    onSubmit: props.onSubmit,
    onHeld: () => dispatch(addNotificationWarning(t('vyx.admin.FormEngine.SavedOnceThere'))),
    onInvalid(errors) {
      openFirstError(errors);
      setFailedChecks((count) => count + 1);
    },
  });

  const isAsking = useAppSelector(({ ui }) => ui.alert !== null);
  // A form without fields has nothing to save. Administrators who may only view the attempts at a module, for
  // example, get such a form.
  const hasFields = elements.some((element) => 'name' in element || 'names' in element);
  const confirm = () => save(props.onSaved);
  const frame = useEffectEvent(() => ({ submit: confirm, hasChanges, saving }));
  useEffect(() => {
    if (!hasFields) return;
    return register({
      submit: () => frame().submit(),
      hasChanges: () => frame().hasChanges(),
      saving: () => frame().saving(),
    });
  }, [register, hasFields]);
  const saveFirst = useEffectEvent((goOn: GoOn<Values>) => {
    if (hasFields && hasChanges()) save(goOn);
    else goOn(form.getValues());
  });
  const passLink = useEffectEvent((to: Place, go: () => void) => {
    if (pageOf(to) === subject) return go();
    saveFirst((values) => {
      props.onLeave?.(values);
      go();
    });
  });
  const confirmHere = useEffectEvent(() => confirm());
  const noteNow = useEffectEvent((known: FieldValues) => noteStored(known as Partial<Values>));
  const storedNow = useEffectEvent(() => stored());
  const holdSaves = useEffectEvent(hold);
  const actions = useMemo(
    () => ({
      saveFirst: (goOn: GoOn<Values>) => saveFirst(goOn),
      confirm: () => confirmHere(),
      holdSaves: (work: Promise<boolean>, isQuiet?: boolean) => holdSaves(work, isQuiet),
      noteStored: (known: FieldValues) => noteNow(known),
      stored: () => storedNow(),
    }),
    [],
  );
  const pass = useMemo(() => (to: Place, go: () => void) => passLink(to, go), []);

  // Keeps the browser from submitting the form on Enter, since `confirmByKey` decides when Enter saves it.
  const keepPage = (event: FormEvent) => event.preventDefault();
  function confirmByKey(event: KeyboardEvent) {
    if (!isConfirmKey(event)) return;
    event.preventDefault();
    if (hasFields) confirm();
  }
  return (
    <FormProvider {...form}>
      <FormActionsContext value={actions}>
        <HeldNavigation pass={pass}>
          <Root
            ref={rootRef}
            className={classNames('FormEngine', props.hasOwnButtons && 'FormEngine--ownButtons')}
            data-testid={props.form}
            noValidate
            onSubmit={keepPage}
            onKeyDown={confirmByKey}
          >
            {refusal && (
              <MessageAlert type="danger" isAnswer isTold>
                {refusal}
              </MessageAlert>
            )}
            <FormFields {...{ elements, tabs }} isNew={props.isNew} {...shownTabs} />
          </Root>
        </HeldNavigation>
        {isSaving && !isAsking && <Spinner fullscreen />}
      </FormActionsContext>
    </FormProvider>
  );
}
