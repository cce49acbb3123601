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
import { addNotificationWarning } from '~/core/notices';
import { type Place, pageOf } from '~/core/pages';
import { type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { HeldNavigation } from '~/shell/leaving/HeldNavigation';
import { classNames } from '~/shell/ui/classNames';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { Spinner } from '~/shell/ui/Spinner';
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
  /** names it, for tours and tests */
  form: string;
  /** made once: each field is drawn anew when its element is another. A function makes them as the form opens. */
  elements:
    | FormElement<Values, NoInfer<Tab>>[]
    | ((state: StoreState) => FormElement<Values, NoInfer<Tab>>[]);
  tabs?: Record<Tab, FormTab>;
  /** what changes about the tabs while the form is open; a hook, which may watch the form's values */
  useTabs?: (form: UseFormReturn<Values>) => Partial<Record<Tab, Partial<FormTab>>>;
  /** the analytics event that tells which tab is opened */
  tabEvent?: string;
  /** a part of the form saves it, so the frame around it has no Confirm */
  hasOwnButtons?: boolean;
}

interface FormEngineProps<Values extends FieldValues, Tab extends string> extends FormLayout<Values, Tab> {
  /** the record to edit, or what a new one begins with */
  initialValues: Partial<Values>;
  isNew?: boolean;
  /** what others have stored since, for records that several people edit */
  catchUp?: CatchUp<Values>;
  mayBegin?: MayBegin<Values>;
  onSubmit: SaveForm<Values>;
  /** called after Confirm has saved everything, to lead on */
  onSaved?: GoOn<Values>;
  /** called just before a link leads away from the saved form */
  onLeave?: GoOn<Values>;
}

/** A field that is wrong, or what is said of a list, in the open tab. */
const WRONG = ':not([hidden] *):is([aria-invalid], .ValidationError)';

const NO_TABS = {};
const useNoTabs = () => NO_TABS;

/** The tabs as they are now. */
function useCurrentTabs<Values extends FieldValues, Tab extends string>(
  { tabs, useTabs = useNoTabs }: FormLayout<Values, Tab>,
  form: UseFormReturn<Values>,
): Record<string, FormTab> {
  const changes: Partial<Record<string, Partial<FormTab>>> = useTabs(form);
  const rows = Object.entries<FormTab>(tabs ?? NO_TABS);
  return Object.fromEntries(rows.map(([name, tab]) => [name, { ...tab, ...changes[name] }]));
}

/** A form drawn from rows of data. The Confirm button of the frame around it saves it. */
export function FormEngine<Values extends FieldValues, Tab extends string = never>(
  props: FormEngineProps<Values, Tab>,
) {
  const { openForm, openWork } = useEditorHost();
  const register = props.hasOwnButtons ? openWork : openForm;
  const subject = pageOf(useLocation());
  // Forms cannot stand in forms.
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
    // A message of its own takes no focus.
    wrong?.focus();
    wrong?.scrollIntoView?.({ block: 'center' });
  }, [failedChecks]);

  const { isSaving, refusal, save, hold, noteStored, hasChanges, saving } = useFormSave({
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
  // A form without fields, such as a module's attempts for people who may only see these, has nothing to save.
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
  const holdSaves = useEffectEvent((work: Promise<boolean>) => hold(work));
  const actions = useMemo(
    () => ({
      saveFirst: (goOn: GoOn<Values>) => saveFirst(goOn),
      confirm: () => confirmHere(),
      holdSaves: (work: Promise<boolean>) => holdSaves(work),
      noteStored: (known: FieldValues) => noteNow(known),
    }),
    [],
  );
  const pass = useMemo(() => (to: Place, go: () => void) => passLink(to, go), []);

  // The browser's own Enter would confirm from any line in the form, or from none.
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
            <FormFields {...{ elements, tabs }} {...shownTabs} />
          </Root>
        </HeldNavigation>
        {isSaving && !isAsking && <Spinner fullscreen />}
      </FormActionsContext>
    </FormProvider>
  );
}
