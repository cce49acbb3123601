import { formatDateTime } from '~/core/dates';
import { query } from '~/core/http/queries';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useAnswer } from '~/core/useAnswer';
import { Help } from '~/shell/ui/Help';
import type { UserRow } from './users';

/** Who made a person's record and who changed it last. Their names are asked for once somebody wants to know. */
export const UserHelp = ({ user }: { user: UserRow }) => (
  <Help icon="info-circle" customClass="Help__Content Help--top">
    {() => (
      <>
        <Author label="vyx.admin.CreatedBy" source={user.createdBy} date={user.registrationDate} />
        <br />
        <Author label="vyx.admin.UpdatedBy" source={user.updatedBy} date={user.lastUpdateDate} />
      </>
    )}
  </Help>
);

export interface AuthorProps {
  /** key */
  label: string;
  /** a person's id, or what else changes records, by its name */
  source?: string | number | null;
  date?: string | null;
}

const isPerson = (source: AuthorProps['source']) => /^\d+$/.test(String(source ?? ''));

export function Author({ label, source, date }: AuthorProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { answer, status } = useAnswer(
    isPerson(source)
      ? query<{ result?: { name: string } }>({ url: `/${customerId}/users/${source}` }, { silent: true })
      : undefined,
  );
  if (status === 'loading') return <span>…</span>;
  const when = formatDateTime(date) || date;
  const name =
    answer?.result?.name ?? (isPerson(source) ? undefined : source) ?? t('vyx.admin.NoInformation');
  return <span>{[t(label), name, when && `${t('vyx.admin.In')} ${when}`].filter(Boolean).join(' ')}</span>;
}
