import { useWatch } from 'react-hook-form';
import { lazyScreen } from '~/shell/lazyScreen';
import type { UserValues } from './userValues';

const UserHistory = lazyScreen(() => import('~/learner/history/UserHistory'), 'UserHistory');

/** What the person has reached on the platform. */
export function HistoryTab() {
  return <UserHistory userId={useWatch<UserValues, 'user_id'>({ name: 'user_id' })} />;
}
