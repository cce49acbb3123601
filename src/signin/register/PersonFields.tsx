/*
 * Shows the person's part of the registration form and keeps no state of its own. Each change
 * hands a complete new form to the parent, which passes it back as `form`. `bind` connects an
 * input with its value, and `checked` adds the marks for missing or wrong input. With
 * `usesEmailDomain`, the e-mail address is split into a name and a domain, and the CPF is asked
 * for as well. People whom the company already knows may leave the password empty and see their
 * group instead of choosing one.
 */
import type { ChangeEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputText } from '~/shell/ui/inputs/InputText';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import { Select } from '~/shell/ui/inputs/Select';
import { PasswordInput } from '../PasswordInput';
import { CpfField } from './CpfField';
import type { RegistrationData } from './registrationData';
import {
  hasOtherDomain,
  isEmailWrong,
  type RegistrationForm,
  type RegistrationRules,
  takeDomain,
} from './registrationForm';

interface PersonFieldsProps {
  data: RegistrationData;
  rules: RegistrationRules;
  form: RegistrationForm;
  /**
   * Takes the whole form, not just the changed field, so callers must copy the other fields.
   */
  onChange: (form: RegistrationForm) => void;
  /** marks missing and wrong fields */
  isSubmitted: boolean;
}

/** The fields that every company asks for, except where `rules` add or remove some. */
export function PersonFields({ data, rules, form, onChange, isSubmitted }: PersonFieldsProps) {
  const t = useTranslate();
  const { known, domains } = data;
  const { usesEmailDomain } = rules;
  // True if the known address already contains a domain. The domain is then shown as plain text,
  // because `fetchRegistrationData` loads no domains to choose from in that case. Without a known
  // person this is undefined, and the choice appears.
  const hasDomain = known?.email?.includes('@');

  // Spread this before other props, so that they can replace parts of it. The CPF field replaces
  // `onChange`, because it passes on a string instead of an event, and the trade field replaces
  // `id`.
  const bind = (name: keyof RegistrationForm) => ({
    id: name,
    value: form[name],
    // Copies the form of the current render. Two calls from the same render start from the same
    // copy, so the later one would undo the earlier one.
    onChange: ({ target }: ChangeEvent<{ value: string } & Element>) =>
      onChange({ ...form, [name]: target.value }),
  });
  /** Marks a required field that is empty, or any field that is wrong for the reason in `wrong`. */
  const checked = (name: keyof RegistrationForm, isWrong = false, wrong = '', required = true) => {
    // A missing value takes precedence over a wrong one. An empty e-mail address is also an
    // invalid one, but people should read that it is required.
    const isMissing = required && !form[name];
    const error = isMissing ? t('vyx.admin.FormEngine.MessageAlertRequired') : wrong;
    // Nothing is marked before the first attempt to submit. After that, marks follow the input as
    // people type.
    return { required, meta: { touched: isSubmitted && (isMissing || isWrong), error } };
  };
  const wrongEmail = t(
    hasOtherDomain(form, rules) ? 'vyx.admin.AutoRegister.ChooseDomain' : 'vyx.profile.wrongemail',
  );
  // Without `groupIds`, `includes` is not called and `?? true` keeps all groups. With `groupIds`
  // of [12], group 12 stays and group 15 goes. `includes` compares strictly, so `Number` is needed
  // in case an id arrives as text.
  const groups = data.groups.filter(({ group_id }) => rules.groupIds?.includes(Number(group_id)) ?? true);

  // For known people the list shows just the first group, which is also the one that `startForm`
  // puts into the form and that gets sent. Their password fields are not required, but a new
  // password must still be repeated correctly.
  return (
    <>
      <InputText
        {...bind('name')}
        {...checked('name')}
        label={t('vyx.admin.AutoRegister.Name')}
        autoComplete="name"
      />
      <div className={usesEmailDomain ? 'autoRegister_email' : undefined}>
        <InputText
          {...bind('email')}
          {...checked('email', isEmailWrong(form, rules), wrongEmail)}
          onBlur={() => onChange(takeDomain(form, rules, domains))}
          type={usesEmailDomain ? 'text' : 'email'}
          className="email"
          label={t('vyx.admin.AutoRegister.Email')}
          autoComplete={usesEmailDomain ? undefined : 'email'}
        />
        {usesEmailDomain && <div className="arroba">@</div>}
        {usesEmailDomain && hasDomain && <div className="Block__domain">{form.domain}</div>}
        {usesEmailDomain && !hasDomain && (
          <Select
            {...bind('domain')}
            {...checked('domain')}
            label={t('vyx.admin.AutoRegister.Domain')}
            options={domains.map((domain) => ({ value: domain, label: domain }))}
            initClear
          />
        )}
      </div>
      <PasswordInput
        id="password"
        label={t(known ? 'vyx.admin.AutoRegister.NewPassword' : 'vyx.admin.AutoRegister.Password')}
        autoComplete="new-password"
        toggleVisibility
        value={form.password}
        onChange={(password) => onChange({ ...form, password })}
        {...checked('password', false, '', !known)}
      />
      <PasswordInput
        id="ConfirmPassword"
        label={t('vyx.admin.AutoRegister.ConfirmPassword')}
        autoComplete="new-password"
        toggleVisibility
        value={form.ConfirmPassword}
        onChange={(ConfirmPassword) => onChange({ ...form, ConfirmPassword })}
        {...checked(
          'ConfirmPassword',
          form.password !== form.ConfirmPassword,
          t('vyx.admin.AutoRegister.PasswordsDiffer'),
          !known,
        )}
      />
      {usesEmailDomain && (
        <CpfField
          {...bind('document')}
          onChange={(document) => onChange({ ...form, document })}
          known={known?.document}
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
      {known ? (
        <div className="BlockProfile-UserGroups">
          <strong>{t('vyx.admin.AutoRegister.Groups')}</strong>
          {known.groups.slice(0, 1).map(({ group_id, description }) => (
            <div key={group_id} className="BlockProfile-UserGroups-Item">
              {description}
            </div>
          ))}
        </div>
      ) : (
        <div id="container_group">
          <Select
            {...bind('groups')}
            {...checked('groups')}
            label={t('vyx.admin.AutoRegister.Groups')}
            captionClass="Block__title color-dark"
            options={groups.map(({ group_id, name }) => ({ value: group_id, label: name }))}
            initClear
          />
        </div>
      )}
      {rules.asksTrade && (
        <Select
          {...bind('perfilMarelto')}
          {...checked('perfilMarelto')}
          id="perfilMarelto-choice"
          // Companies' style sheets rely on this id.
          label={<span id="perfilMarelto">{t('vyx.admin.AutoRegister.Trade')}</span>}
          captionClass="color-dark"
          options={[
            { value: 'Sim', label: t('vyx.admin.AutoRegister.Yes') },
            { value: 'Não', label: t('vyx.admin.AutoRegister.No') },
          ]}
          initClear
        />
      )}
    </>
  );
}
