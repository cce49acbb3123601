import { useEffect, useRef, useState } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { MOBILE_MAX_WIDTH } from '~/core/device/platform';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { type FrameMessages, useFrameMessages } from '~/core/windows/useFrameMessages';
import { classNames } from '~/shell/ui/display/classNames';
import { Spinner } from '~/shell/ui/display/Spinner';
import { OnceOnline } from '~/shell/ui/media/OnceOnline';
import { GameHelp } from './GameHelp';
import './LudicIframe.css';

/**
 * Milliseconds for which the frame is hidden after the phone was turned, which makes the game adapt its
 * layout.
 */
const TURNING_TIME = 500;
/** Milliseconds to wait for a game's first message. Browsers do not report a frame that failed to load. */
const PATIENCE = 12_000;

/** Games don't grow with the browser's text, so their limit is in pixels. */
const isTurned = () => window.innerWidth <= MOBILE_MAX_WIDTH && window.innerWidth > window.innerHeight;

interface LudicIframeProps {
  address: string;
  title?: string;
  messages: FrameMessages;
}

/** The frame of a game. If the game doesn't start, the frame shows advice. */
export const LudicIframe = (props: LudicIframeProps) => (
  <OnceOnline>
    <GameFrame {...props} />
  </OnceOnline>
);

function GameFrame({ address, title = 'container', messages }: LudicIframeProps) {
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  const frame = useRef<HTMLIFrameElement>(null);
  const [isLoading, setIsLoading] = useState(true);
  const [isSilent, setIsSilent] = useState(false);
  const [turnedAt, setTurnedAt] = useState<number>();

  const layOut = () => isTurned() && setTurnedAt(Date.now());
  useFrameMessages(frame, address, messages, (message) => {
    clearTimeout(patience.current);
    setIsSilent(false);
    if (message === 'verifyActivityStatus') layOut();
  });

  const patience = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    patience.current = setTimeout(() => setIsSilent(true), PATIENCE);
    return () => clearTimeout(patience.current);
  }, []);

  useEffect(() => {
    const onResize = () => isTurned() && setTurnedAt(Date.now());
    window.addEventListener('resize', onResize);
    return () => window.removeEventListener('resize', onResize);
  }, []);

  useEffect(() => {
    if (turnedAt === undefined) return;
    const timer = setTimeout(() => setTurnedAt(undefined), TURNING_TIME);
    return () => clearTimeout(timer);
  }, [turnedAt]);

  return (
    <div className="LudicIframe">
      {(isLoading || turnedAt) && <Spinner />}
      {isSilent && <GameHelp />}
      <iframe
        ref={frame}
        title={title}
        src={safeAddress(address)}
        allow="fullscreen; autoplay"
        className={classNames(
          turnedAt ? 'LudicIframe__iframe--refreshing' : 'LudicIframe__iframe',
          isExpanded && 'LudicIframe__iframe--expandedView',
        )}
        onLoad={() => setIsLoading(false)}
      />
    </div>
  );
}
