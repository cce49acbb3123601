/*
 * Shows the learning history of the person whose id is in the surrounding form, which must provide
 * its context because `useWatch` is called without a `control`.
 */
import { useWatch } from 'react-hook-form';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import './HistoryTab.css';
import type { UserValues } from './userValues';

const UserHistory = lazyScreen(() => import('~/learner/history/UserHistory'), 'UserHistory');

/** The person's results on the platform. */
export function HistoryTab() {
  const userId = useWatch<UserValues, 'user_id'>({ name: 'user_id' });
  return (
    <div className="UserFormHistory">
      <UserHistory userId={userId} />
    </div>
  );
}
