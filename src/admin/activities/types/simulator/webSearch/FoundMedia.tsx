/*
 * Shows the results of one kind of web search, pictures or films, and hands the chosen address to
 * the caller. The search is asked through `useAnswer` when the kind is first shown, and the kind's
 * entry in `WEB_MEDIA` reads the answer. Addresses that are in use or failed to load are then left
 * out, and the rest goes to the list for that kind, which reports further failures through
 * `onLost`.
 */
import { useState } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useAnswer } from '~/core/useAnswer';
import { useWhenOnline } from '~/core/useWhenOnline';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';
import { Spinner } from '~/shell/ui/Spinner';
import { useFoundCount } from '~/shell/ui/useFoundCount';
import { LoadFailed } from '../../../../LoadFailed';
import { RobotImages } from './RobotImages';
import { RobotVideos } from './RobotVideos';
import { searchRobotAi, WEB_MEDIA, type WebMediaKind } from './webMedia';

interface FoundMediaProps {
  kind: WebMediaKind;
  term: string;
  /** the search starts when this becomes true */
  isShown: boolean;
  /** addresses that are not offered again */
  chosen: string[];
  onChoose: (url: string) => void;
}

/** What a search has found of one kind. */
export function FoundMedia({ kind, term, isShown, chosen, onChoose }: FoundMediaProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const { searchType, read } = WEB_MEDIA[kind];
  const [isAsked, setIsAsked] = useState(isShown);
  // Never set back to false, so a kind that is hidden and shown again still has its search.
  // Setting state while rendering can't loop here, because the condition is false in the render
  // that follows.
  if (isShown && !isAsked) setIsAsked(true);
  const { status, answer, error, askAgain } = useAnswer(
    isAsked ? searchRobotAi(customerId, term, searchType) : undefined,
  );
  /** pictures that other sites do not hand out */
  const [lost, setLost] = useState<string[]>([]);
  useWhenOnline(() => setLost([]));
  const all = read(answer ?? {});
  const found = all.filter(({ url }) => !chosen.includes(url) && !lost.includes(url));
  const isThere = isShown && status === 'loaded';
  // The hidden kind is mounted as well, so it passes no count and no term.
  useFoundCount(isThere ? found.length : undefined, isThere ? term : '');

  // Has to stay below the hooks, which React needs in the same order at each render.
  if (!isShown) return null;
  if (status === 'loading') return <Spinner showWaitingMessages />;
  if (status === 'failed') return <LoadFailed error={error} onRetry={askAgain} />;
  // Trying again only empties `lost`: the same pictures are loaded anew, without another search.
  if (found.length === 0 && lost.length > 0) return <LoadFailed error={error} onRetry={() => setLost([])} />;
  if (found.length === 0) {
    return (
      <FriendlyWarningMessage
        title={t(
          all.length > 0 ? 'vyx.admin.MediaLibraryZenu.AllInUse' : 'vyx.admin.MediaLibraryZenu.NothingFound',
        )}
        description={t('vyx.admin.MediaLibraryZenu.AskOtherwise')}
      />
    );
  }
  const List = kind === 'image' ? RobotImages : RobotVideos;
  return <List found={found} onChoose={onChoose} onLost={(url) => setLost((before) => [...before, url])} />;
}
