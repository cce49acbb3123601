import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { useNameOf } from './useNameOf';
import type { UserRow } from './users';

type Authorship = Omit<AuthorProps, 'label'>;

interface AuthorsHelpProps {
  created: Authorship;
  updated: Authorship;
  /** -1 lets the Tab key skip the help */
  tabIndex?: number;
}

/** Shows who created a record and who changed it last. The names are loaded when the help is opened. */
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

interface AuthorProps {
  /** translation key */
  label: string;
  /** id of a person, or name of another system */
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
