import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import type { ActivityPlayerProps } from '../../contract';
import { JoinButton } from './JoinButton';
import './live.css';
import { useOutsideCompletion } from './useOutsideCompletion';

/** A class on Zoom. Zoom reports the participants to the platform, which completes the activity. */
export function VideoZoom({ activity }: ActivityPlayerProps) {
  useOutsideCompletion(activity);
  return (
    <div className="VideoZoom">
      <h2 className="VideoZoom__title">{activity.title}</h2>
      <HtmlContent className="VideoZoom__description" html={activity.question ?? ''} />
      <JoinButton service="zoom" activity={activity} />
    </div>
  );
}
