/*
 * Shows the people who match an audience in a sortable table and exports them as a spreadsheet.
 * The parent owns the request and passes its state, so this component only decides between
 * spinner, error, empty notice and table.
 */
import { saveSheet } from '~/core/files/saveSheet';
import type { Requested } from '~/core/requests/useRequest';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { LoadFailed } from '../kit/LoadFailed';
import type { MatchingUser } from '../people/users';

interface AudienceUsersProps extends Pick<Requested, 'status' | 'error' | 'loadAgain'> {
  users: MatchingUser[];
  /** name of the audience */
  name: string;
}

/**
 * Turns runs of white space into single hyphens and lowers the case: " New  Managers " gives
 * "new-managers.xlsx". A blank name falls back to "publico-alvo.xlsx".
 */
const fileNameOf = (audience: string) =>
  `${audience.trim().replace(/\s+/g, '-').toLowerCase() || 'publico-alvo'}.xlsx`;

/** The people whom an audience contains at present. */
export function AudienceUsers({ users, name, status, error, loadAgain }: AudienceUsersProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The status comes before the length check, because the parent passes an empty list while
  // loading and after a failure.
  if (status === 'loading') return <Spinner />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  if (!users.length) return <p>{t('vyx.ui.autocompletenonefound')}</p>;

  // Built on click, not on each render. It takes the full `users` list and renames the properties
  // for the export.
  const sheet = () =>
    users.map(({ user_id, name: Nome, email: Email, login: Login }) => ({
      UsuarioId: user_id,
      Nome,
      Email,
      Login,
    }));
  return (
    <div className="AudienceUsers">
      <Button
        size="small"
        look="outlined"
        icon="download"
        clickHandler={() => dispatch(saveSheet(sheet(), fileNameOf(name)))}
      >
        {t('vyx.admin.notificattionFormAudience.Export')}
      </Button>
      <Table<MatchingUser>
        data={users}
        keyField="user_id"
        allowSort
        pageCount={10}
        columns={{
          user_id: { label: '#' },
          name: { label: t('vyx.admin.notificattionFormAudience.name') },
          email: { label: t('vyx.admin.UserList.Email') },
          login: { label: 'Login' },
        }}
      />
    </div>
  );
}
