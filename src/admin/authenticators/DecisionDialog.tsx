/*
 * Asks an administrator to confirm approving or denying a set of requests, then sends the
 * decision. The texts follow from isApproval and the layout from the number of requests: a single
 * one gives a short question with the person's name, otherwise two tabs hold the question and a
 * table of the people. Both layouts share the same dialog props, so confirming runs decide in
 * either. The parent stays in charge of closing, through onClose and onDecided.
 */
import { useState } from 'react';
import { logFailure } from '~/core/log';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { Table } from '~/shell/ui/table/Table';
import { useSaving } from '../kit/host/useSaving';
import { WorkDialog } from '../kit/host/WorkDialog';
import { approveOrDenyUsersTotp } from './authenticatorRequests';
import './DecisionDialog.css';
import type { RequestRow } from './TotpAuthorizationList';

interface DecisionDialogProps {
  isApproval: boolean;
  requests: RequestRow[];
  onClose: () => void;
  /** called after the requests were sent, even if some have failed, because others may have been decided */
  onDecided: () => void;
}

const TEXTS = {
  approve: {
    title: 'vyx.admin.TotpAuthorizationList.AuthorizeRequest',
    one: [
      'vyx.admin.TotpAuthorizationList.ApproveUserMessagePartOne',
      'vyx.admin.TotpAuthorizationList.ApproveUserMessagePartTwo',
    ],
    several: [
      'vyx.admin.TotpAuthorizationList.ApproveUsersMessagePartOne',
      'vyx.admin.TotpAuthorizationList.ApproveUsersMessagePartTwo',
    ],
  },
  deny: {
    title: 'vyx.admin.TotpAuthorizationList.DeleteRequest',
    one: [
      'vyx.admin.TotpAuthorizationList.DenyUserMessagePartOne',
      'vyx.admin.TotpAuthorizationList.DenyUserMessagePartTwo',
    ],
    several: [
      'vyx.admin.TotpAuthorizationList.DenyUsersMessagePartOne',
      'vyx.admin.TotpAuthorizationList.DenyUsersMessagePartTwo',
    ],
  },
} as const;

/** Approves or refuses requests to register another authenticator app, after explaining the consequences. */
export function DecisionDialog({ isApproval, requests, onClose, onDecided }: DecisionDialogProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Tabs count from 1: the question is tab 1, and the button inside it that shows the number of
  // people opens tab 2, the table.
  const [tab, setTab] = useState(1);
  const { isSaving, saving, wait } = useSaving();
  const { title, one, several } = TEXTS[isApproval ? 'approve' : 'deny'];
  const [first] = requests;
  // An empty list isn't single either, so it would take the layout with tabs and show a count of
  // 0.
  const isSingle = requests.length === 1;

  function decide() {
    // A second confirmation while the first is still being sent is dropped, so the same ids aren't
    // sent twice at once.
    if (isSaving) return;
    const ids = requests.map(({ authorizedUserTotpId }) => authorizedUserTotpId);
    // The catch comes before then, so a failed request is logged and the chain still reaches
    // onDecided. With the catch at the end, a failure would skip onDecided, and the parent would
    // neither close the dialog nor load its list again.
    wait(dispatch(approveOrDenyUsersTotp(ids, isApproval)).catch(logFailure)).then(onDecided);
  }
  const dialog = {
    title: t(title),
    hasChanges: false,
    saving,
    onClose,
    onConfirm: decide,
    canConfirm: !isSaving,
  };
  if (isSingle) {
    return (
      <WorkDialog {...dialog} small>
        <p className="DecisionDialog">
          {t(one[0])} <strong>{first?.name}.</strong> {t(one[1])}
        </p>
      </WorkDialog>
    );
  }
  return (
    <WorkDialog {...dialog} medium>
      <NavTabs activeTab={tab} onTabChange={setTab}>
        <NavTab key="question" label={t(title)}>
          <p className="DecisionDialog">
            {t(several[0])}{' '}
            <button type="button" onClick={() => setTab(2)}>
              {requests.length} {t('vyx.admin.TotpAuthorizationList.Users')}.
            </button>{' '}
            {t(several[1])}
          </p>
        </NavTab>
        <NavTab key="people" label={t('vyx.admin.TotpAuthorizationList.Users')} count={requests.length}>
          <Table<RequestRow>
            data={requests}
            columns={{
              userId: { label: '#' },
              name: { label: t('vyx.admin.TotpAuthorizationList.Name') },
              email: { label: t('vyx.admin.UserList.Email') },
              login: { label: 'Login' },
            }}
            keyField="userId"
            nameField="name"
            allowSort
            pageCount={10}
          />
        </NavTab>
      </NavTabs>
    </WorkDialog>
  );
}
