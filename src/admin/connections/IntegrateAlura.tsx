import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { useStore } from 'react-redux';
import { getGeneralCatchError } from '~/core/errors';
import { addNotificationError } from '~/core/notices';
import { selectResult } from '~/core/store/entities';
import { type StoreState, useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { Spinner } from '~/shell/ui/Spinner';
import type { FormElement } from '../form/elements';
import { useFormActions } from '../form/formActions';
import { connectionEditor } from './connectionEditor';
import {
  type CourseValues,
  isInUse,
  isTested,
  readCourseProvider,
  sentCourseProvider,
  testTokens,
  validityOf,
} from './courseProvider';
import { TOKENS, type TokenName } from './courseTokens';

const isOn: Pick<FormElement<CourseValues>, 'prerequisites'> = {
  prerequisites: [{ field: 'status', value: true }],
};

const tokenElement = (name: TokenName): FormElement<CourseValues> => ({
  ...isOn,
  type: 'InputPassword',
  name,
  label: `vyx.admin.IntegrateAluraWrapped.${name}`,
  required: `vyx.admin.useIntegrationAluraValidate.${name}`,
  useProps: () => ({ isValidate: validityOf(useWatch() as CourseValues, name) }),
  // They hold nothing else, and are often pasted with a blank.
  onChange: (value, form) => form.setValue(name, String(value).replace(/\W/g, '')),
});

function readStored(state: StoreState) {
  const stored = selectResult(state, 'courseProviderSettings');
  return stored && readCourseProvider(stored);
}

function TestButton() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const store = useStore<StoreState>();
  const form = useFormContext<CourseValues>();
  const { noteStored } = useFormActions();
  const [isTesting, setIsTesting] = useState(false);

  async function test() {
    if (
      !(await form.trigger(
        TOKENS.map(({ name }) => name),
        { shouldFocus: true },
      ))
    )
      return;
    setIsTesting(true);
    try {
      const tests = await dispatch(testTokens(form.getValues()));
      if (!tests) dispatch(addNotificationError(t('vyx.admin.connections.EmailMissing')));
      // Whoever has only tried what is stored has nothing to save.
      else if (isInUse(form.getValues(), readStored(store.getState()))) noteStored({ tests });
      else form.setValue('tests', tests);
    } catch (error) {
      getGeneralCatchError(error);
    }
    setIsTesting(false);
  }
  return (
    <div className="FormEngine__Field">
      <Button type="2" icon="plug" disabled={isTesting} clickHandler={test}>
        {t('vyx.admin.IntegrateAluraWrapped.buttonValidToken')}
      </Button>
      {isTesting && <Spinner fullscreen />}
    </div>
  );
}

/** The courses of an outside provider, which become activities. */
export default connectionEditor<'courseProviderSettings', CourseValues>({
  command: 'integrate/alura/all',
  form: 'editorIntegrateAluraForm',
  block: 'IntegrateAlura',
  about: {
    icon: 'graduation-cap',
    text: 'vyx.admin.useIntegrationAluraValidate.Integration',
    points: [
      'vyx.admin.useIntegrationAluraValidate.IntegrationLi1',
      'vyx.admin.useIntegrationAluraValidate.IntegrationLi2',
    ],
    article: {
      label: 'vyx.admin.useIntegrationAluraValidate.instructions',
      address: 'courseTokensArticleAddress',
    },
  },
  entity: 'courseProviderSettings',
  path: 'integrations/alura/settings',
  read: readCourseProvider,
  start: {},
  elements: [
    {
      type: 'ToggleSwitch',
      name: 'status',
      label: 'vyx.admin.IntegrateAluraWrapped.enableAuthenticationAlura',
      size: 'sm',
    },
    ...TOKENS.map(({ name }) => tokenElement(name)),
    { ...isOn, component: TestButton },
  ],
  // Tokens that are in use already have been tested for that.
  check: (values, { state }) =>
    !values.status || isTested(values) || isInUse(values, readStored(state))
      ? undefined
      : 'vyx.admin.useIntegrationAluraValidate.validatedTokenMessage',
  send: (values, { customerId }) => sentCourseProvider(values, customerId),
});
