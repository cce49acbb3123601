import { useEffect, useEffectEvent, useRef } from 'react';
import { registerMessageHandler, startMessageListener, stopMessageListener } from '~/core/windows/bridge';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import './question.css';

/** A page to read. Content framed in the page may complete the activity with a score. */
export function InfoActivity(props: ActivityPlayerProps) {
  const { activity } = props;
  const page = useRef<HTMLDivElement>(null);

  const tellShown = useEffectEvent(() => props.onActivityAnswerChange(activity, ''));
  const complete = useEffectEvent((score = '') => props.onActivityCompleted(activity, String(score)));

  useEffect(() => {
    tellShown();
    const frames = Array.from(page.current?.querySelectorAll('iframe') ?? []);
    startMessageListener(frames.map(({ src }) => new URL(src, window.location.href).origin));
    registerMessageHandler<{ score?: string }>('setAnswer', ({ score }, sender) => {
      const isFramedHere = frames.some(({ contentWindow }) => contentWindow === sender.window);
      if (isFramedHere) complete(score);
    });
    return stopMessageListener;
  }, []);

  return (
    <div className="InfoActivity" ref={page}>
      <div className="InfoActivity__question">
        <Statement activity={activity} />
      </div>
      <ActivityImage activity={activity} />
    </div>
  );
}
