import { useEffect } from 'react';
import { appConfig } from '~/core/config';
import { isTrue } from '~/core/legacy';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import { PreviewMedia } from '~/shell/ui/media/PreviewMedia';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { ActivityTip } from './ActivityTip';
import './Essay.css';
import './Reading.css';

const READ = '100';

/** A file to be read: inside the player, or opened by the confirm button. */
export function Reading({
  activity,
  onActivityAnswerChange,
  setLinkUrlActivityReading,
}: ActivityPlayerProps) {
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const { customerId } = useAppSelector(selectIdentity);
  const isShownHere = isTrue(activity.previewInPlayer);
  const { activityId, address } = activity;

  // biome-ignore lint/correctness/useExhaustiveDependencies: told once for each file
  useEffect(() => {
    if (isShownHere) onActivityAnswerChange(activity, READ);
    setLinkUrlActivityReading(isShownHere ? undefined : address, false);
  }, [activityId, address, isShownHere]);

  return (
    <div className={`Reading${isExpanded ? ' Reading--expandedView' : ''}`}>
      <div className="Reading__body">
        <div className="Reading__question">
          <HtmlContent html={activity.question ?? ''} />
        </div>
        <ActivityImage activity={activity} />
        <ActivityTip activity={activity} />
        {isShownHere && address && (
          <PreviewMedia
            media={address}
            urlApi={`${appConfig().application.BASE_API_URL}/${customerId}/filemanager/file?entityId=${activityId}&entityTypeId=AT`}
            relative
          />
        )}
      </div>
    </div>
  );
}
