/*
 * Decides whether comments have their place below the activity, and draws that place as a button
 * with a foldable body. The open state is kept here and passed down as isShown, so the comments'
 * code and data load only once the learner unfolds them. Folding unmounts the panel, while the
 * count of changes in LaterComments survives.
 */
import { useId, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { isTouchDevice } from '~/core/device/platform';
import type { Round, RoundActivity } from '~/core/round/payload';
import { selectCompetitionSettingEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useIsPhoneLayout } from '~/shell/theme/WindowSizeProvider';
import { Icon } from '~/shell/ui/display/Icon';
import { LaterComments } from './LaterComments';
import './CommentsBelow.css';

/**
 * Whether comments stand below the activity, which needs a wide window and a setting of the environment.
 * Otherwise they are in the side menu.
 */
export function useHasCommentsBelow(): boolean {
  const isPhone = useIsPhoneLayout();
  const isHigh = useAppSelector((state) =>
    selectCompetitionSettingEnabled(state, 'display_full_screen_height'),
  );
  // Only the value true counts, so a setting that is missing or not loaded yet leaves the comments
  // in the side menu. A touch device keeps them there even if its window is wide.
  return isHigh === true && !isPhone && !isTouchDevice();
}

interface CommentsBelowProps {
  round: Partial<Round>;
  activity: RoundActivity;
}

/** Shows the comments below the activity, folded until the learner opens them. */
export function CommentsBelow({ round, activity }: CommentsBelowProps) {
  const t = useTranslate();
  const id = useId();
  const [isOpen, setIsOpen] = useState(false);
  const container = useRef<HTMLDivElement>(null);

  function toggle() {
    // Draws the new state at once. Otherwise the scrolling in the next line would still measure
    // the container as it was before the press.
    flushSync(() => setIsOpen(!isOpen));
    container.current?.scrollIntoView?.({ block: 'nearest' });
  }
  return (
    <div ref={container} className="Activity__commentsContainer">
      <button
        type="button"
        className="Activity__commentsContainer__toggle"
        aria-expanded={isOpen}
        aria-controls={id}
        onClick={toggle}
      >
        {t(isOpen ? 'vyx.activ.hidecomments' : 'vyx.activ.seecomments')}
        <Icon name={isOpen ? 'chevron-down' : 'chevron-up'} />
      </button>
      <div id={id} className="Activity__commentsContainer__body" hidden={!isOpen}>
        <LaterComments round={round} activity={activity} isShown={isOpen} />
      </div>
    </div>
  );
}
