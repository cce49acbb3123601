/*
 * Searches the web for a term and shows the results that suit one tab. The tab's entry in
 * ROBOT_TABS decides which of two searches it reads and which list draws the results. Results
 * already chosen and pictures that failed to load are then left out, and what remains decides
 * between the list, another try and a message.
 */
import { useState } from 'react';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/display/Spinner';
import { LoadFailed } from '../kit/LoadFailed';
import { findsOf, ROBOT_TABS, type RobotTab } from './robotTabs';
import { type RobotSearchType, searchRobotAi } from './searchRobotAi';

interface FoundOnWebProps {
  tab: RobotTab;
  term: string;
  /** results that people have chosen before, which are left out */
  chosen: string[];
  onChoose: (value: string) => void;
}

/** Searches when a tab first needs the results. All tabs with the same `searchType` share them. */
function useRobotSearch(term: string, searchType: RobotSearchType, isNeeded: boolean) {
  const { customerId } = useAppSelector(selectIdentity);
  // Once asked, a search stays asked, so its results are still there when people come back from a
  // tab of the other kind.
  const [isAsked, setIsAsked] = useState(isNeeded);
  // Setting the state while drawing makes React draw again at once, before the unasked search
  // could appear.
  if (isNeeded && !isAsked) setIsAsked(true);
  return useRequest(isAsked ? searchRobotAi(customerId, term, searchType) : undefined);
}

/** The results of a search, for one tab. */
export function FoundOnWeb({ tab, term, chosen, onChoose }: FoundOnWebProps) {
  const t = useTranslate();
  const { searchType, List } = ROBOT_TABS[tab];
  // Both hooks run in every drawing, as React requires, but a search is sent only when a tab needs
  // it.
  const texts = useRobotSearch(term, 'text', searchType === 'text');
  const images = useRobotSearch(term, 'images', searchType === 'images');
  const { status, data, error, loadAgain } = searchType === 'text' ? texts : images;
  /** addresses of pictures that could not be loaded */
  const [lost, setLost] = useState<string[]>([]);
  // Pictures may have failed for lack of a connection, so they get another chance when it returns.
  useWhenOnline(() => setLost([]));
  const all = findsOf(tab, data ?? {});
  const free = all.filter(({ value }) => !chosen.includes(value));
  const found = free.filter(({ value }) => !lost.includes(value));
  const isThere = status === 'loaded';
  useFoundCount(isThere ? found.length : undefined, isThere ? `${tab} ${term}` : '');

  if (status === 'loading') return <Spinner showWaitingMessages />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={loadAgain} />;
  if (found.length > 0) {
    return (
      <List found={found} onChoose={onChoose} onLost={(value) => setLost((before) => [...before, value])} />
    );
  }
  // All that is left are pictures that failed to load. With five results, two chosen and three
  // lost, free has three and found none, so trying again just shows those three anew, without
  // another search.
  if (free.length > 0) return <LoadFailed error={error} onRetry={() => setLost([])} />;
  return (
    <FriendlyWarningMessage
      title={t(
        all.length > 0 ? 'vyx.admin.MediaLibraryZenu.AllInUse' : 'vyx.admin.MediaLibraryZenu.NothingFound',
      )}
      description={t('vyx.admin.MediaLibraryZenu.AskOtherwise')}
    />
  );
}
