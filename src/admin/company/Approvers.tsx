import { uniqBy } from 'es-toolkit';
import { type FieldValues, useController, useFormContext, useWatch } from 'react-hook-form';
import { query } from '~/core/requests/queries';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { AnimatedMultiSelect } from '~/shell/ui/inputs/AnimatedMultiSelect';
import { LoadFailed } from '../kit/LoadFailed';
import { textOf } from '../kit/texts';
import { usersRequest } from '../people/users';
import type { Place, PlacedElement } from './placed';
import { usesAuthenticator } from './settle';

const FIELD = 'enable_two_factor_authentication_admins__value';

interface Person {
  name: string;
  email: string | null;
  status: boolean;
  profile_adm_id: number;
}

/** All texts are translation keys. */
interface ApproversProps {
  title: string;
  placeHolder: string;
  help: string;
  helperTitle: string;
  customClass?: string;
}

const isCandidate = ({ profile_adm_id, status, email }: Person) => profile_adm_id === 1 && status && email;

/**
 * Chooses the administrators who may approve a new authenticator app. The setting stores their e-mail
 * addresses.
 */
function Approvers({ title, placeHolder, help, helperTitle, customClass }: ApproversProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { field } = useController({ name: FIELD });
  const { data, status, error, loadAgain } = useRequest(
    query<{ results?: Person[] }>(usersRequest(customerId, { status: 'active' }), { silent: true }),
  );
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;

  const approvers = String(field.value ?? '')
    .split(',')
    .flatMap((email) => email.trim() || []);
  const candidates = (data?.results ?? [])
    .filter(isCandidate)
    .map(({ name, email }) => ({ value: String(email), label: name }));
  // Include approvers whom the signed-in administrator may not see, and whom the loaded list therefore lacks.
  // Without this, a save would remove them.
  const others = approvers.map((email) => ({ value: email, label: email }));
  const options = uniqBy([...candidates, ...others], ({ value }) => value);
  return (
    <AnimatedMultiSelect
      name={FIELD}
      customClass={`FormEngine__Field ${customClass ?? ''}`}
      title={textOf(t, title)}
      placeHolder={textOf(t, placeHolder)}
      help={textOf(t, help)}
      helperTitle={textOf(t, helperTitle)}
      useBuiltInComponents
      isFetching={status === 'loading'}
      options={options}
      value={options.filter(({ value }) => approvers.includes(value))}
      changeHandler={(chosen) => field.onChange(chosen.map(({ value }) => value).join(','))}
    />
  );
}

/**
 * Adds the choice of administrators who approve authenticator apps. The choice is shown only while such apps
 * are in use, because it loads the whole list of people.
 */
export function approversElement({ tab, ...at }: Place, texts: ApproversProps): PlacedElement {
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  function Element() {
    const { control } = useFormContext();
    const [isOn, method] = useWatch<FieldValues>({
      control,
      name: ['enable_two_factor_authentication__enabled', 'enable_two_factor_authentication__value'],
    });
    const isNeeded = usesAuthenticator({
      enable_two_factor_authentication__enabled: isOn,
      enable_two_factor_authentication__value: method,
    });
    return isNeeded && <Approvers {...texts} />;
  }
  return { ...at, element: { tab, component: Element, names: { [FIELD]: texts.title } } };
}
