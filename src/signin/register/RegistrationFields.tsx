import { type ChangeEvent, useRef, useState } from 'react';
import { isEmailAddress } from '~/core/emailAddress';
import { failureMessages } from '~/core/http/failureMessages';
import { useAppDispatch } from '~/core/store/store';
import { loginLanguage } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { enteredFields, isFilled, valuesToSend } from '~/core/user/additionalValues';
import { useSubmit } from '~/core/useSubmit';
import { companyRules } from '~/data/companyRules';
import { AdditionalFields } from '~/shell/additionalFields/AdditionalFields';
import { InputText } from '~/shell/ui/InputText';
import { MessageAlert } from '~/shell/ui/MessageAlert';
import { RadioGroup } from '~/shell/ui/RadioGroup';
import { Select } from '~/shell/ui/Select';
import { SubmitButton } from '~/shell/ui/SubmitButton';
import { PasswordInput } from '../PasswordInput';
import { CpfField, isCpfAccepted } from './CpfField';
import type { RegistrationData } from './registrationData';
import { emailOf, type RegistrationForm, type RegistrationRules, userToSend } from './registrationForm';
import { fetchTrackIds, type SavedSoFar, saveRegistration } from './saveRegistration';

const NO_RULES: RegistrationRules = {};

function startForm({ known }: RegistrationData, usesEmailDomain?: boolean): RegistrationForm {
  const [name = '', domain = ''] = known?.email.split('@') ?? [];
  return {
    name: known?.name ?? '',
    password: '',
    ConfirmPassword: '',
    email: (usesEmailDomain ? name : known?.email) ?? '',
    domain,
    document: known?.document ?? '',
    gender: known?.gender ?? '',
    language_id: known?.language_id ?? loginLanguage(),
    groups: String(known?.groups[0]?.group_id ?? ''),
    perfilMarelto: '',
  };
}

interface RegistrationFieldsProps {
  customerId: string;
  token?: string;
  data: RegistrationData;
  onSaved: () => void;
}

export function RegistrationFields({ customerId, token, data, onSaved }: RegistrationFieldsProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const rules = companyRules[customerId]?.registration ?? NO_RULES;
  const { usesEmailDomain } = rules;
  const [form, setForm] = useState(() => startForm(data, usesEmailDomain));
  const [values, setValues] = useState(data.values);
  const [isSubmitted, setIsSubmitted] = useState(false);
  const saved = useRef<SavedSoFar>({ userId: data.known?.user_id });
  const fields = enteredFields(data.fields, values, form.groups);
  const sentValues = valuesToSend(values, fields);

  const isWrongEmail = (form.domain !== '' || !usesEmailDomain) && !isEmailAddress(emailOf(form, rules));

  /** What keeps the form from being sent, in the order of the fields. */
  function fault() {
    const needed = [form.name, form.email, form.password, form.groups, !usesEmailDomain || form.domain];
    if (usesEmailDomain) needed.push(form.document);
    if (needed.some((value) => !value) || fields.some(({ isMissing }) => isMissing))
      return t('vyx.admin.AutoRegister.RequiredFields');
    if (isWrongEmail) return t('vyx.profile.wrongemail');
    if (usesEmailDomain && !isCpfAccepted(form.document, data.known?.document))
      return t('vyx.admin.AutoRegister.WrongCpf');
    if (rules.leastValues && fields.length && sentValues.filter(isFilled).length < rules.leastValues)
      return t('vyx.admin.AutoRegister.ValuesNeeded');
    if (rules.asksTrade && !form.perfilMarelto) return t('vyx.admin.AutoRegister.TradeNeeded');
    if (form.password !== form.ConfirmPassword) return t('vyx.admin.AutoRegister.PasswordsDiffer');
  }

  const { isBusy, error, submit } = useSubmit(async ({ currentTarget }) => {
    setIsSubmitted(true);
    const found = fault();
    if (found) {
      // By then the fields show what is wrong with them.
      requestAnimationFrame(() => currentTarget.querySelector<HTMLElement>('[aria-invalid]')?.focus());
      throw new Error(found);
    }
    try {
      const trackIds = await dispatch(fetchTrackIds(customerId, form.groups));
      const user = userToSend(form, rules, { trackIds, isKnown: Boolean(token) });
      await dispatch(saveRegistration({ customerId, token, user, values: sentValues }, saved.current));
    } catch (failure) {
      console.error(failure);
      const reasons = await dispatch(failureMessages(failure, 'vyx.admin.AutoRegister.NotSaved'));
      throw new Error(reasons.join(' '));
    }
    onSaved();
  });

  /** Typed or pasted whole, an address chooses the domain beside it too. */
  function emailFrom(text: string): Partial<RegistrationForm> {
    const [email = '', domain = ''] = text.split('@');
    if (!usesEmailDomain) return { email: text };
    return data.domains.includes(domain) ? { email, domain } : { email };
  }

  const bind = (name: keyof RegistrationForm) => ({
    id: name,
    value: form[name],
    onChange: ({ target }: ChangeEvent<{ value: string } & Element>) =>
      setForm({ ...form, [name]: target.value }),
  });
  /** Marks a field that is empty, or wrong in the way that the text tells. */
  const required = (name: keyof RegistrationForm, isWrong = false, wrong = '') => ({
    required: true,
    meta: {
      touched: isSubmitted && (!form[name] || isWrong),
      error: form[name] ? wrong : t('vyx.ui.requiredfield'),
    },
  });
  const groups = data.groups.filter(({ group_id }) => rules.groupIds?.includes(group_id) ?? true);

  return (
    <form
      className={isSubmitted ? 'BlockProfile__body orvane-form-submitted' : 'BlockProfile__body'}
      onSubmit={submit}
      noValidate
    >
      <div className="BlockProfile__body__col1">
        <h1>{t(token ? 'vyx.admin.AutoRegister.TitleConfirm' : 'vyx.admin.AutoRegister.Title')}</h1>
        <InputText
          {...bind('name')}
          {...required('name')}
          label={t('vyx.admin.AutoRegister.Name')}
          autoComplete="name"
        />
        <div className={usesEmailDomain ? 'autoRegister_email' : undefined}>
          <InputText
            {...bind('email')}
            {...required('email', isWrongEmail, t('vyx.profile.wrongemail'))}
            onChange={({ target }) => setForm({ ...form, ...emailFrom(target.value) })}
            type={usesEmailDomain ? 'text' : 'email'}
            className="email"
            label={t('vyx.admin.AutoRegister.Email')}
            autoComplete={usesEmailDomain ? undefined : 'email'}
          />
          {usesEmailDomain && <div className="arroba">@</div>}
          {usesEmailDomain && token && <div className="Block__domain">{form.domain}</div>}
          {usesEmailDomain && !token && (
            <Select
              {...bind('domain')}
              {...required('domain')}
              label={t('vyx.admin.AutoRegister.Domain')}
              options={data.domains.map((domain) => ({ value: domain, label: domain }))}
              initClear
            />
          )}
        </div>
        <PasswordInput
          id="password"
          label={t('vyx.admin.AutoRegister.Password')}
          autoComplete="new-password"
          toggleVisibility
          value={form.password}
          onChange={(password) => setForm({ ...form, password })}
          {...required('password')}
        />
        <PasswordInput
          id="ConfirmPassword"
          label={t('vyx.admin.AutoRegister.ConfirmPassword')}
          autoComplete="new-password"
          toggleVisibility
          value={form.ConfirmPassword}
          onChange={(ConfirmPassword) => setForm({ ...form, ConfirmPassword })}
          {...required(
            'ConfirmPassword',
            form.password !== form.ConfirmPassword,
            t('vyx.admin.AutoRegister.PasswordsDiffer'),
          )}
        />
        {usesEmailDomain && (
          <CpfField
            {...bind('document')}
            onChange={(document) => setForm({ ...form, document })}
            known={data.known?.document}
            showsMissing={isSubmitted}
          />
        )}
        {!rules.asksNoGender && (
          <RadioGroup
            {...bind('gender')}
            inline
            label={t('vyx.admin.AutoRegister.Gender')}
            options={[
              { value: 'M', label: t('vyx.admin.AutoRegister.Male') },
              { value: 'F', label: t('vyx.admin.AutoRegister.Female') },
            ]}
          />
        )}
        {!rules.asksNoLanguage && (
          <RadioGroup
            {...bind('language_id')}
            inline
            label={t('vyx.admin.AutoRegister.Language')}
            options={[
              { value: 'pt-BR', label: 'Português' },
              { value: 'en-US', label: 'English' },
              { value: 'es-ES', label: 'Español' },
            ]}
          />
        )}
        {token ? (
          <div className="BlockProfile-UserGroups">
            <strong>{t('vyx.admin.AutoRegister.Groups')}</strong>
            {data.known?.groups.slice(0, 1).map(({ group_id, description }) => (
              <div key={group_id} className="BlockProfile-UserGroups-Item">
                {description}
              </div>
            ))}
          </div>
        ) : (
          <div id="container_group">
            <Select
              {...bind('groups')}
              {...required('groups')}
              label={t('vyx.admin.AutoRegister.Groups')}
              options={groups.map(({ group_id, name }) => ({ value: group_id, label: name }))}
              initClear
            />
          </div>
        )}
        {rules.asksTrade && (
          <Select
            {...bind('perfilMarelto')}
            {...required('perfilMarelto')}
            label={t('vyx.admin.AutoRegister.Trade')}
            options={['Sim', 'Não'].map((value) => ({ value, label: value }))}
            initClear
          />
        )}
        <AdditionalFields
          groups={data.fields}
          values={values}
          onChange={setValues}
          groupId={form.groups}
          language={loginLanguage()}
          showsMissing={isSubmitted}
        />
        {error && <MessageAlert type="danger">{error}</MessageAlert>}
      </div>
      <div className="BlockProfile__footer">
        <SubmitButton isBusy={isBusy}>{t('vyx.admin.AutoRegister.Save')}</SubmitButton>
      </div>
    </form>
  );
}
