import { useEffect, useRef } from 'react';
import { registerMessageHandler, startMessageListener, stopMessageListener } from '~/core/bridge';
import { HtmlContent } from '~/shell/ui/HtmlContent';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import './Essay.css';

/** A page to be read. Content framed in it may finish the activity with a score. */
export function InfoActivity({ activity, onActivityCompleted }: ActivityPlayerProps) {
  const page = useRef<HTMLDivElement>(null);
  const complete = useRef(onActivityCompleted);
  useEffect(() => {
    complete.current = onActivityCompleted;
  });

  useEffect(() => {
    const frames = Array.from(page.current?.querySelectorAll('iframe') ?? []);
    startMessageListener(frames.map(({ src }) => new URL(src, window.location.href).origin));
    registerMessageHandler<{ score?: string | number }>('setAnswer', ({ score }, sender) => {
      const isFramedHere = frames.some(({ contentWindow }) => contentWindow === sender.window);
      if (isFramedHere) complete.current(activity, String(score ?? ''));
    });
    return stopMessageListener;
  }, [activity]);

  return (
    <div className="InfoActivity" ref={page}>
      <div className="InfoActivity__question">
        <HtmlContent html={activity.question ?? ''} />
      </div>
      <ActivityImage activity={activity} />
    </div>
  );
}
