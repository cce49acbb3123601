/*
 * Confirms and carries out the deletion of an administrator profile. Opening the dialog loads the
 * profile's holders into the store, and the status of that load chooses between a spinner, an
 * error with a retry, and two tabs: the question and the list of holders. Confirming sends the
 * request, waits for its outcome, and then calls back to the list that opened the dialog.
 */
import { useState } from 'react';
import { saveSheet } from '~/core/files/saveSheet';
import { logFailure } from '~/core/log';
import { save } from '~/core/requests/saves';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Spinner } from '~/shell/ui/display/Spinner';
import { Table } from '~/shell/ui/table/Table';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { LoadFailed } from '../kit/LoadFailed';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadUsers, type UserRow } from '../people/users';
import { type AdminProfile, loadAdminProfiles } from './adminProfiles';
import './DeleteAdministratorWarning.css';

interface DeleteAdministratorWarningProps {
  /**
   * A row of the list is enough, as no more than the id and the name is used.
   */
  profile: Pick<AdminProfile, 'profile_id' | 'name'>;
  onClose: () => void;
  /** also called after a failed request, since the profile may have been deleted all the same */
  onDeleted: () => void;
}

/**
 * Asks before a profile is deleted, and lists the people who lose it. The deletion can't be confirmed before
 * that list has loaded.
 */
export function DeleteAdministratorWarning({ profile, onClose, onDeleted }: DeleteAdministratorWarningProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const { profile_id: profileId, name } = profile;
  // One request asks for active users only, 9999 at most, so the number in the question and the
  // spreadsheet cover no more than these.
  const { status, error, loadAgain } = useScreenLoad(
    'users',
    loadUsers(customerId, { search: '', status: 'active', take: 9999, profileId }),
  );
  // The holders come from the store entry that the load above fills. They are shown only at status
  // 'loaded', because before that the entry needn't belong to this profile.
  const holders = useAppSelector((state) => selectResults(state, 'users'));
  // Tabs count from 1: the question is 1, the holders are 2.
  const [tab, setTab] = useState(1);
  const { saving, wait } = useSaving();

  function remove() {
    const request = { url: `/${customerId}/profiles/${profileId}`, method: 'delete' } as const;
    const profiles = loadAdminProfiles(customerId);
    // The trace tells the save which list to look in, how to read an id from a row, and which id
    // should be gone.
    const trace = traceRemoved(profiles, ({ profile_id }: AdminProfile) => profile_id, [profileId]);
    // Catching the failure here turns it into a normal outcome, so the steps below also run after
    // a failed request. Without it the dialog would stay open and the list would not be loaded
    // again.
    const outcome = dispatch(save(request, { isRemoval: true, trace })).catch(logFailure);
    wait(outcome).then(() => {
      // Closing unmounts this dialog. Both callbacks belong to the parent, so the second still
      // works after that.
      onClose();
      onDeleted();
    });
  }
  return (
    <WorkDialog
      customClass="Modal__DeleteAdministratorWarning"
      title={name}
      medium
      hasChanges={false}
      saving={saving}
      onClose={onClose}
      onConfirm={remove}
      canConfirm={status === 'loaded'}
    >
      {status === 'loading' && <Spinner />}
      {status === 'failed' && <LoadFailed error={error} onRetry={loadAgain} />}
      {status === 'loaded' && (
        <NavTabs activeTab={tab} onTabChange={setTab}>
          <NavTab key="question" label={t('vyx.admin.profileForm.DeleteAdministrator')}>
            <Question count={holders.length} onShowHolders={() => setTab(2)} />
          </NavTab>
          <NavTab
            key="holders"
            label={t('vyx.admin.profileForm.DeleteWarningMessagePartTwo')}
            count={holders.length}
          >
            <Holders holders={holders} fileName={`profileAdmin_${name}.xlsx`} />
          </NavTab>
        </NavTabs>
      )}
    </WorkDialog>
  );
}

/**
 * Explains what the deletion entails. The number of holders is a button within the sentence, which
 * opens their tab.
 */
function Question({ count, onShowHolders }: { count: number; onShowHolders: () => void }) {
  const t = useTranslate();
  // The three parts of the sentence have separate keys for one person: a count of 1 gives
  // 'DeleteWarningMessagePartOneSingular', while 0 and 2 both give 'DeleteWarningMessagePartOne'.
  const form = count === 1 ? 'Singular' : '';
  // The explicit spaces around the button are needed because JSX drops white space at line breaks.
  return (
    <div className="DeleteAdministratorWarning">
      <div className="DeleteAdministratorWarning__container">
        <p className="DeleteAdministratorWarning__content">
          {t(`vyx.admin.profileForm.DeleteWarningMessagePartOne${form}`)}{' '}
          <button type="button" onClick={onShowHolders}>
            {count} {t(`vyx.admin.profileForm.DeleteWarningMessagePartTwo${form}`)}
          </button>{' '}
          {t(`vyx.admin.profileForm.DeleteWarningMessagePartThree${form}`)}
        </p>
        <ul className="DeleteAdministratorWarning__content">
          <li>{t('vyx.admin.profileForm.DeleteWarningMessageSeen')}</li>
          <li>{t('vyx.admin.profileForm.DeleteWarningMessagePartFour')}</li>
          <li>{t('vyx.admin.profileForm.DeleteWarningMessagePartFive')}</li>
          <li>{t('vyx.admin.profileForm.DeleteWarningMessagePartSix')}</li>
        </ul>
        <p className="DeleteAdministratorWarning__content">
          {t('vyx.admin.profileForm.DeleteWarningMessagePartSeven')}
        </p>
      </div>
    </div>
  );
}

/** The people who lose the profile, with a button that saves them as a spreadsheet. */
function Holders({ holders, fileName }: { holders: UserRow[]; fileName: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Without holders the tab has neither a button nor a table. This return has to stay below the
  // hooks, which must run on every render.
  if (!holders.length) return null;
  // The sheet takes in all loaded holders, not just the ten on the table's current page. Its keys
  // are fixed words that don't pass through the translation, unlike the labels of the table.
  const sheet = holders.map(({ userId, name, email, login }) => ({
    UsuarioId: userId,
    Nome: name,
    Email: email,
    Login: login,
  }));
  return (
    <div className="DeleteAdministratorWarning__container">
      <Button
        size="small"
        look="outlined"
        icon="download"
        clickHandler={() => dispatch(saveSheet(sheet, fileName))}
      >
        {t('vyx.admin.profileForm.Export')}
      </Button>
      <Table<UserRow>
        data={holders}
        columns={{
          userId: { label: '#' },
          name: { label: t('vyx.admin.profileForm.name') },
          email: { label: t('vyx.admin.UserList.Email') },
          login: { label: t('vyx.admin.UserList.Login') },
        }}
        keyField="userId"
        nameField="name"
        allowSort
        pageCount={10}
      />
    </div>
  );
}
