/*
 * Holds what people enter and sends it. Submitting first settles the e-mail domain, then looks for
 * a fault, fetches the tracks of the chosen group, builds the user and saves it together with the
 * additional values. Any failure becomes an error whose text appears below the fields. What has
 * already been saved is remembered between tries, so pressing the button again continues where the
 * last try ended.
 */
import { useRef, useState } from 'react';
import { failureMessages } from '~/core/requests/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { loginLanguage } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { enteredFields, faultOfFields, isFilled, valuesToSend } from '~/core/user/additionalValues';
import { companyRules } from '~/data/companyRules';
import { AdditionalFields } from '~/shell/additionalFields/AdditionalFields';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { Button } from '~/shell/ui/buttons/Button';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { isCpfAccepted } from './CpfField';
import { PersonFields } from './PersonFields';
import type { RegistrationData } from './registrationData';
import {
  isEmailWrong,
  type RegistrationForm,
  type RegistrationRules,
  startForm,
  takeDomain,
  userToSend,
} from './registrationForm';
import { fetchTrackIds, MayBeThrough, type SavedSoFar, saveRegistration } from './saveRegistration';

/**
 * For companies without registration rules: each rule reads as undefined, which leaves the
 * standard fields and checks.
 */
const NO_RULES: RegistrationRules = {};

interface RegistrationFieldsProps {
  customerId: string;
  token?: string;
  data: RegistrationData;
  onSaved: () => void;
  signIn: () => void;
}

export function RegistrationFields({ customerId, token, data, onSaved, signIn }: RegistrationFieldsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const rules = companyRules[customerId]?.registration ?? NO_RULES;
  const { usesEmailDomain } = rules;
  // Filled once, on the first render. The parent shows this component only after loading, so
  // `data` is complete by then; later changes of `data` would not reach the form.
  const [form, setForm] = useState(() => startForm(data.known, rules));
  const [values, setValues] = useState(data.values);
  const [isSubmitted, setIsSubmitted] = useState(false);
  const [mayBeThrough, setMayBeThrough] = useState(false);
  // `saveRegistration` writes its progress into this object, also when it fails halfway, so it
  // must outlive renders. With a known `user_id` the person is updated; without one, a person is
  // created first.
  const saved = useRef<SavedSoFar>({ userId: data.known?.user_id });
  // Depends on the chosen group, so another group can change which fields are checked and which
  // values are sent.
  const fields = enteredFields(data.fields, values, form.groups);
  const sentValues = valuesToSend(values, fields);

  /** Message for the first reason not to send the form. */
  function faultOf(form: RegistrationForm) {
    // Reads the parameter, not the state of the same name. The state still holds the form from
    // before `takeDomain` during this submission.
    const needed = [form.name, form.email];
    // People who activate an existing account with a token already have a password and a group.
    if (!token) needed.push(form.password, form.groups);
    if (usesEmailDomain) needed.push(form.domain, form.document);
    const missing = 'vyx.admin.AutoRegister.RequiredFields';
    // An empty standard field is reported before the additional fields are looked at.
    const fault = needed.some((value) => !value) ? missing : faultOfFields(fields, missing);
    if (fault) return t(fault);
    // Must come after the check for missing fields, because `isEmailWrong` lets a name without a
    // domain pass. `rui` with no domain has already been reported as missing by now.
    if (isEmailWrong(form, rules)) return t('vyx.profile.wrongemail');
    if (usesEmailDomain && !isCpfAccepted(form.document, data.known?.document))
      return t('vyx.admin.AutoRegister.WrongCpf');
    // With `leastValues` of 3, two filled values are too few. The rule is skipped if there are no
    // additional fields, since nobody could then meet it.
    if (rules.leastValues && fields.length && sentValues.filter(isFilled).length < rules.leastValues)
      return t('vyx.admin.AutoRegister.ValuesNeeded');
    if (rules.asksTrade && !form.perfilMarelto) return t('vyx.admin.AutoRegister.TradeNeeded');
    // Also applies to known people: two empty passwords are equal and pass, while a new one must
    // be repeated. Returning nothing means that the form may be sent.
    if (form.password !== form.ConfirmPassword) return t('vyx.admin.AutoRegister.PasswordsDiffer');
  }

  // Takes `currentTarget` out of the event right away, because React clears it once the event is
  // handled, and it is needed later to find the wrong field.
  const { isBusy, error, submit } = useSubmit(async ({ currentTarget }) => {
    // Splits the e-mail address into name and domain. The field itself does this only when it loses the
    // focus, but Enter submits the form earlier.
    const sent = takeDomain(form, rules, data.domains);
    // Shows the split address in the fields. The variable `form` doesn't change during this run,
    // so everything below uses `sent`.
    setForm(sent);
    setIsSubmitted(true);
    setMayBeThrough(false);
    const found = faultOf(sent);
    if (found) {
      // Waits until wrong fields are marked, and focuses the first one.
      requestAnimationFrame(() => currentTarget.querySelector<HTMLElement>('[aria-invalid]')?.focus());
      // Stands outside the `try`, so that a mistake in the input is neither logged nor treated as
      // a failed request.
      throw new Error(found);
    }
    try {
      // Comes before anything is saved, so a failure here leaves no half-made account. An empty
      // group gives no tracks.
      const trackIds = await dispatch(fetchTrackIds(customerId, sent.groups));
      const user = userToSend(sent, rules, { trackIds, isKnown: Boolean(token) });
      // `sentValues` stems from the form before `takeDomain`, which is fine because that function
      // leaves the group alone.
      await dispatch(saveRegistration({ customerId, token, user, values: sentValues }, saved.current));
    } catch (failure) {
      console.error(failure);
      const isOpen = failure instanceof MayBeThrough;
      setMayBeThrough(isOpen);
      // `MayBeThrough` has an empty message of its own; the service's reasons are in its `cause`.
      const reasons = await dispatch(
        failureMessages(isOpen ? failure.cause : failure, 'vyx.admin.AutoRegister.NotSaved'),
      );
      if (isOpen) reasons.push(t('vyx.admin.AutoRegister.MayBeThrough'));
      // The service's response was lost, so the person's id is unknown and the additional fields could not be
      // saved.
      if (isOpen && sentValues.some(isFilled)) reasons.push(t('vyx.admin.AutoRegister.FieldsMayLack'));
      throw new Error(reasons.join(' '));
    }
    onSaved();
  });

  // `noValidate` turns off the browser's own checks, which would otherwise block submitting before
  // `faultOf` can choose the message.
  return (
    <form
      className={isSubmitted ? 'BlockProfile__body orvane-form-submitted' : 'BlockProfile__body'}
      onSubmit={submit}
      noValidate
    >
      <div className="BlockProfile__body__col1">
        <h1>{t(token ? 'vyx.admin.AutoRegister.TitleConfirm' : 'vyx.admin.AutoRegister.Title')}</h1>
        <PersonFields {...{ data, rules, form, isSubmitted }} onChange={setForm} />
        <AdditionalFields
          groups={data.fields}
          values={values}
          onChange={setValues}
          groupId={form.groups}
          language={loginLanguage()}
          showsMissing={isSubmitted}
        />
        {error && <MessageAlert type="danger">{error}</MessageAlert>}
        {mayBeThrough && (
          <Button look="outlined" size="small" clickHandler={signIn}>
            {t('vyx.admin.AutoRegister.SignIn')}
          </Button>
        )}
      </div>
      <div className="BlockProfile__footer">
        <SubmitButton isBusy={isBusy}>{t('vyx.admin.AutoRegister.Save')}</SubmitButton>
      </div>
    </form>
  );
}
