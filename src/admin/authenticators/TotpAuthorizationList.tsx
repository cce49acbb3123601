/*
 * Lists the open requests and lets administrators decide on one or several of them. The outer
 * component checks the command, the next one loads the active users, and only then does the list
 * itself mount. That order matters because selectOpenRequests starts from the stored users and
 * looks up a request for each. Choosing an action merely puts a decision into state, which opens
 * DecisionDialog; the dialog sends it, and the list loads again afterwards.
 */
import { useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import { MeantOnly } from '../connections/MeantOnly';
import { LoadFailed } from '../kit/LoadFailed';
import { DELETE_BUTTON } from '../kit/list/actions';
import { EditorDefaultList } from '../kit/list/EditorDefaultList';
import { type RecordList, useRecordList } from '../kit/list/recordList';
import { useScreenLoad } from '../kit/useScreenLoads';
import { loadUsers } from '../people/users';
import { loadAuthorizedUserTotp, selectOpenRequests } from './authenticatorRequests';
import { DecisionDialog } from './DecisionDialog';
import './TotpAuthorizationList.css';

type OpenRequest = ReturnType<typeof selectOpenRequests>[number];

/**
 * Gives the row a property for each column of LIST. The name is copied to requestingUsername for
 * the list, while the original stays because DecisionDialog reads it. The two generic properties
 * carry no data: their columns show the icons for the actions.
 */
const readRow = (request: OpenRequest) => ({
  ...request,
  requestingUsername: request.name,
  genericButtonConfirm: '',
  genericButtondeletePermanently: '',
});
export type RequestRow = ReturnType<typeof readRow>;

const LIST: RecordList<'authorizedUsersTotp', RequestRow> = {
  label: 'vyx.admin.TotpAuthorizationList.RecoveryRequest',
  plural: 'vyx.admin.TotpAuthorizationList.RecoveryRequests',
  command: 'authorizationTotp/all',
  testId: 'TotpAuthorizationList',
  entity: 'authorizedUsersTotp',
  load: loadAuthorizedUserTotp,
  select: selectOpenRequests,
  // The selector has already joined each request with the person's name, login and email. The cast
  // only tells the type checker so; nothing is checked at run time.
  read: (request) => readRow(request as OpenRequest),
  id: 'authorizedUserTotpId',
  name: 'requestingUsername',
  columns: {
    userId: { label: '#' },
    requestingUsername: { label: 'vyx.admin.TotpAuthorizationList.RequestingUsername' },
    login: { label: 'Login' },
    registrationDate: { label: 'vyx.admin.TotpAuthorizationList.RequestDate', date: 'time' },
    genericButtonConfirm: { iconType: 'check', tooltipOn: 'vyx.admin.TotpAuthorizationList.Confirm' },
    genericButtondeletePermanently: {
      iconType: 'trash-alt',
      tooltipOn: 'vyx.admin.TotpAuthorizationList.Delete',
    },
  },
};

interface Decision {
  isApproval: boolean;
  requests: RequestRow[];
}

function Requests() {
  const list = useRecordList(LIST);
  const [decision, setDecision] = useState<Decision>();
  // Takes the kind of decision first and the rows later, so decide(true) can serve directly as the
  // run function for selected rows. The actions on one row wrap it in an array, so the dialog gets
  // a list either way.
  const decide = (isApproval: boolean) => (requests: RequestRow[]) => setDecision({ isApproval, requests });
  return (
    <>
      <EditorDefaultList<RequestRow>
        {...list}
        genericAction={(_, row) => decide(true)([row])}
        deletePermanentlyAction={(_, row) => decide(false)([row])}
        bulkActions={[
          {
            label: 'vyx.admin.EditorDefaultList.ApproveSelected',
            icon: 'check',
            look: 'outlined',
            testId: '__BtnConfirm',
            run: decide(true),
          },
          {
            ...DELETE_BUTTON,
            run: decide(false),
          },
        ]}
      />
      {decision && (
        <DecisionDialog
          {...decision}
          onClose={() => setDecision(undefined)}
          onDecided={() => {
            // Clearing the decision removes the dialog, so its outdated rows can't be confirmed
            // again while the list loads.
            setDecision(undefined);
            list.loadAgain();
          }}
        />
      )}
    </>
  );
}

function RequestsOfPeople() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // Loads active users only, up to MAX_TAKE. A request whose person isn't among the stored users
  // gets no row.
  const people = useScreenLoad(
    'users',
    loadUsers(customerId, { search: '', status: 'active', take: MAX_TAKE }),
  );
  if (people.status === 'loading') return <Spinner />;
  if (people.status === 'failed') return <LoadFailed error={people.error} onRetry={people.loadAgain} />;
  return (
    <div className="TotpAuthorizationList">
      <MessageAlert type="warning">{t('vyx.admin.TotpAuthorizationList.WarningMessage')}</MessageAlert>
      <Requests />
    </div>
  );
}

/** The list in which administrators let people register another authenticator app. */
export default function TotpAuthorizationList() {
  return (
    <MeantOnly command="authorizationTotp/all">
      <RequestsOfPeople />
    </MeantOnly>
  );
}
