import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { useNameOf } from './useNameOf';
import type { UserRow } from './users';

type Authorship = Omit<AuthorProps, 'label'>;

interface AuthorsHelpProps {
  created: Authorship;
  updated: Authorship;
  /** -1 where the Tab key passes it by */
  tabIndex?: number;
}

/** Who made a record and who changed it last. Their names are loaded when the help is opened. */
export const AuthorsHelp = ({ created, updated, tabIndex }: AuthorsHelpProps) => (
  <Help tabIndex={tabIndex} icon="info-circle" customClass="Help__Content Help--top">
    {() => (
      <>
        <Author label="vyx.admin.CreatedBy" {...created} />
        <br />
        <Author label="vyx.admin.UpdatedBy" {...updated} />
      </>
    )}
  </Help>
);

export const UserHelp = ({ user }: { user: UserRow }) => (
  <AuthorsHelp
    created={{ source: user.createdBy, date: user.registrationDate }}
    updated={{ source: user.updatedBy, date: user.lastUpdateDate }}
  />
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
