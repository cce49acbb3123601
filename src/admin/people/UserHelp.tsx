import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/Help';
import { useNameOf } from './useNameOf';
import type { UserRow } from './users';

/** The authors of a person's record. Their names are loaded when the help is opened. */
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

export function Author({ label, source, date }: AuthorProps) {
  const t = useTranslate();
  const when = useFormatDate()(date);
  const { name, isLoading } = useNameOf(source);
  if (isLoading) return <span>…</span>;
  const parts = [t(label), name || t('vyx.admin.NoInformation'), when && `${t('vyx.admin.In')} ${when}`];
  return <span>{parts.filter(Boolean).join(' ')}</span>;
}
