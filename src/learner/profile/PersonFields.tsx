/*
 * Renders the inputs for the person's own data without keeping state: values come from `form`, and
 * each edit goes to the parent as a change of one field. Name and login are shown but disabled.
 * The parent computes the faults on every render, while this component decides when they become
 * visible. The document input depends on `hasCpf`: a masked CPF, or plain text for other
 * documents.
 */
import type { ChangeEvent } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { InputMask } from '~/shell/ui/inputs/InputMask';
import { InputPassword } from '~/shell/ui/inputs/InputPassword';
import { InputText } from '~/shell/ui/inputs/InputText';
import { CPF_MASK } from '~/shell/ui/inputs/masks';
import { RadioGroup } from '~/shell/ui/inputs/RadioGroup';
import type { Profile } from './profileData';
import { type faultsOf, hasCpf, type ProfileForm } from './profileFormValues';

interface PersonFieldsProps {
  profile: Profile;
  form: ProfileForm;
  faults: ReturnType<typeof faultsOf>;
  /** Reason why the service refused the password. */
  passwordFault?: string;
  /**
   * Turns true at the first attempt to save and stays true, also when that attempt fails.
   */
  isSubmitted: boolean;
  /**
   * Takes a partial form, which the parent merges into what was typed before.
   */
  onChange: (change: Partial<ProfileForm>) => void;
}

/**
 * Length of a complete CPF with its punctuation: 11 digits and 3 separators, as in 529.982.247-25.
 */
const CPF_LENGTH = 14;

export function PersonFields(props: PersonFieldsProps) {
  const { profile, form, faults, passwordFault, isSubmitted, onChange } = props;
  const t = useTranslate();
  // Ties an input to one key of the form. The key also serves as the input's id, so renaming a key
  // changes ids on the page.
  const bind = (name: keyof ProfileForm) => ({
    id: name,
    value: form[name],
    // The computed key yields, for example, `{ email: 'a' }`, which leaves the other fields alone.
    onChange: ({ target }: ChangeEvent<{ value: string } & Element>) => onChange({ [name]: target.value }),
  });
  /** Companies' style sheets highlight empty fields by this class, although the fields are optional. */
  const wanted = (name: 'email' | 'document') => (form[name] ? undefined : 'orvane-required-error');
  // Shared by both document inputs. The plain one sets its label after the spread and so replaces
  // 'CPF'.
  const document = { ...bind('document'), customClass: wanted('document'), label: 'CPF' };

  return (
    <>
      <InputText id="name" label={t('vyx.admin.AutoRegister.Name')} value={profile.record.name} disabled />
      <InputText id="login" label={t('vyx.profile.login')} value={profile.record.login} disabled />
      <InputPassword
        {...bind('password')}
        label={t('vyx.profile.newpassword')}
        meta={{ touched: passwordFault !== undefined, error: passwordFault }}
      />
      <InputPassword
        {...bind('ConfirmPassword')}
        label={t('vyx.admin.AutoRegister.ConfirmPassword')}
        meta={{
          touched: isSubmitted && faults.ConfirmPassword,
          error: t('vyx.admin.AutoRegister.PasswordsDiffer'),
        }}
      />
      <InputText
        {...bind('email')}
        type="email"
        autoComplete="email"
        customClass={wanted('email')}
        label={t('vyx.admin.AutoRegister.Email')}
        meta={{ touched: isSubmitted && faults.email, error: t('vyx.profile.wrongemail') }}
      />
      {hasCpf(profile) ? (
        <InputMask
          {...document}
          isNumeric
          mask={CPF_MASK}
          className="document-cpf"
          meta={{
            // An incomplete document number shows no error before the form is submitted.
            touched: faults.document && (isSubmitted || form.document.length === CPF_LENGTH),
            error: t('vyx.admin.AutoRegister.WrongCpf'),
          }}
        />
      ) : (
        <InputText {...document} label={t('vyx.profile.document')} />
      )}
      <RadioGroup
        {...bind('gender')}
        inline
        label={t('vyx.admin.AutoRegister.Gender')}
        options={[
          { value: 'M', label: t('vyx.admin.AutoRegister.Male') },
          { value: 'F', label: t('vyx.admin.AutoRegister.Female') },
        ]}
      />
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
    </>
  );
}
