/*
 * Defines the editor for the connection to a course provider, whose tokens must pass a test before
 * the connection can be saved as switched on. The token inputs and the test button appear only
 * while the switch is on. The button sends the current values to `testTokens`, and the inputs and
 * the final `check` read from the store what is known about the tokens. The test's results live in
 * the store entity `courseTokenTests`, which is cleared when the button goes away.
 */
import { useEffect, useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { logFailure } from '~/core/log';
import { addNotificationError } from '~/core/notifications/notices';
import { clearEntity } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { FormElement } from '../kit/form/elements';
import { connectionEditor } from './connectionEditor';
import {
  type CourseValues,
  mayOffer,
  readCourseProvider,
  sentCourseProvider,
  testTokens,
  validityOf,
} from './courseProvider';
import { TOKENS, type TokenName } from './courseTokens';

const isOn: Pick<FormElement<CourseValues>, 'prerequisites'> = {
  prerequisites: [{ field: 'status', value: true }],
};

/**
 * Builds one password input for each entry of TOKENS, with the token's name in its label and its
 * error message. A pasted "ab 12 " becomes "ab12".
 */
const tokenElement = (name: TokenName): FormElement<CourseValues> => ({
  ...isOn,
  type: 'InputPassword',
  name,
  label: `vyx.admin.IntegrateAluraWrapped.${name}`,
  required: `vyx.admin.useIntegrationAluraValidate.${name}`,
  // Watches the whole form, so the mark beside a token is worked out again with each change of any
  // value and not only after a test.
  useProps() {
    const values = useWatch() as CourseValues;
    return { isValidate: useAppSelector((state) => validityOf(state, values, name)) };
  },
  // Tokens contain only letters and digits, but people often paste them with a space.
  onChange: (value, form) => form.setValue(name, String(value).replace(/\W/g, '')),
});

function TestButton() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const form = useFormContext<CourseValues>();
  const [isTesting, setIsTesting] = useState(false);
  // Runs only when the button is unmounted, so that results of an earlier test don't reappear when
  // the editor is opened again.
  useEffect(
    () => () => {
      dispatch(clearEntity('courseTokenTests'));
    },
    [dispatch],
  );

  // Tests the tokens only after the form's own rules accept them. If one is missing, the first
  // faulty input gets the focus and no test starts.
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
      // `testTokens` gives a translation key if something stands in the way, and nothing
      // otherwise. A thrown error is only logged, without a notification.
      const obstacle = await dispatch(testTokens(form.getValues()));
      if (obstacle) dispatch(addNotificationError(t(obstacle)));
    } catch (error) {
      logFailure(error);
    }
    // Reached after a failed test too, because the error is caught above; otherwise the button
    // would stay disabled under the spinner.
    setIsTesting(false);
  }
  return (
    <div className="FormEngine__Field">
      <Button look="outlined" icon="plug" disabled={isTesting} clickHandler={test}>
        {t('vyx.admin.IntegrateAluraWrapped.buttonValidToken')}
      </Button>
      {isTesting && <Spinner fullscreen />}
    </div>
  );
}

/** The connection to an external course provider, whose courses become activities. */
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
  // A connection that is switched off can be saved with untested tokens. One that is switched on
  // needs `mayOffer` to agree to the present values.
  check: (values, { state }) =>
    !values.status || mayOffer(state, values)
      ? undefined
      : 'vyx.admin.useIntegrationAluraValidate.validatedTokenMessage',
  send: (values, { customerId }) => sentCourseProvider(values, customerId),
});
