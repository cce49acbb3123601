/*
 * Lists the users of the group that the address names, as a tab of the group's editor. The
 * checkbox for inactive users changes what is requested, while the search only filters the loaded
 * rows. Both live in this component's own state, so they change neither the address nor the edited
 * group.
 */
import { lowerCase } from 'es-toolkit';
import { useMemo, useState } from 'react';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { useScreenLoad } from '../kit/useScreenLoads';
import './GroupUsers.css';
import { type GroupUser, loadGroupUsers } from './loadGroupUsers';

const COLUMNS = {
  name: { label: 'vyx.general.name' },
  login: { label: 'vyx.admin.UserList.Login' },
  email: { label: 'vyx.admin.UserForm.Email' },
};

/** Compares names as plain words, so that "ana-paula" finds "Ana Paula". */
const isFound = ({ name, login, email }: GroupUser, words: string) =>
  [name, login, email].some((text) => lowerCase(text ?? '').includes(words));

export function GroupUsers() {
  const t = useTranslate();
  // Without `groupId` in the address this is empty text; the form shows the tab only for a group
  // that has an id.
  const groupId = getQuerystringByKey(useLocation(), 'groupId') ?? '';
  const { customerId } = useAppSelector(selectIdentity);
  const [showsAll, setShowsAll] = useState(false);
  const [search, setSearch] = useState('');
  // An unticked box passes no status, which stands for the active members only.
  const loading = useScreenLoad(
    'groupUsers',
    loadGroupUsers(customerId, groupId, showsAll ? 'all' : undefined),
  );
  const users = useAppSelector((state) => selectResults(state, 'groupUsers'));
  // The search goes through the same conversion as the fields, so a login like "loja2" becomes
  // "loja 2" on both sides and still matches. A search made only of signs becomes empty text,
  // which matches each user.
  const words = lowerCase(search);
  const rows = useMemo(() => users.filter((user) => isFound(user, words)), [users, words]);
  // Stays the same object until the words change, so that a mere render doesn't look like a new
  // search. It holds the converted words, while the field keeps the text as typed.
  const filters = useMemo(() => ({ search: words }), [words]);

  return (
    <EditorDefaultList<GroupUser>
      {...loading}
      label="vyx.admin.GroupFormUsers.GroupUser"
      plural="vyx.admin.editorNavBar.users"
      command="group/edit"
      testId="GroupFormUsers"
      id="login"
      name="name"
      columns={COLUMNS}
      isPaged
      rows={rows}
      filters={filters}
      changeFilters={({ search: next = '' }) => setSearch(next)}
      beforeList={
        <div className="flex-row-2-col GroupFormUsersFilter">
          <Checkbox
            id="status"
            name="status"
            label={t('vyx.admin.TreeviewHeader.ShowInactive')}
            checked={showsAll}
            onChange={({ target }) => setShowsAll(target.checked)}
          />
          <InputText
            id="search"
            name="search"
            type="search"
            placeholder={t('vyx.admin.EditorDefaultList.FilterUser')}
            value={search}
            onChange={({ target }) => setSearch(target.value)}
          />
        </div>
      }
    />
  );
}
