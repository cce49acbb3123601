import { useEffect, useEffectEvent, useRef } from 'react';
import { readMessage } from '~/core/windows/messenger';
import type { ActivityPlayerProps } from '../contract';
import { ActivityImage } from '../frame/ActivityImage';
import { Statement } from '../frame/Statement';
import './question.css';

/** After this time, learners can confirm the page. A double click must not confirm two pages. */
const NOTICE_MS = 1_000;

/** A page to read. Another page in a frame inside it may complete the activity with a score. */
export function InfoActivity(props: ActivityPlayerProps) {
  const { activity } = props;
  const page = useRef<HTMLDivElement>(null);

  const tellShown = useEffectEvent(() => props.onActivityAnswerChange(activity, ''));
  const complete = useEffectEvent((score = '') => props.onActivityCompleted(activity, String(score)));

  useEffect(() => {
    const timer = setTimeout(tellShown, NOTICE_MS);
    const frames = Array.from(page.current?.querySelectorAll('iframe') ?? []);
    /**
     * Accepts messages only from the page's own frames, but from any origin, because framed pages may move on
     * to other hosts.
     */
    function hear({ data, source }: MessageEvent) {
      const { message, param } = readMessage(data) ?? {};
      const isFramedHere = source && frames.some(({ contentWindow }) => contentWindow === source);
      if (isFramedHere && message === 'setAnswer') complete((param as { score?: string } | undefined)?.score);
    }
    window.addEventListener('message', hear);
    return () => {
      clearTimeout(timer);
      window.removeEventListener('message', hear);
    };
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
