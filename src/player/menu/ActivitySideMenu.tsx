/*
 * Shows the attempts, score, certificate and progress of a module, and below them either the
 * points of each activity or the comments on the current one. The parent decides whether the menu
 * is open; the choice between points and comments is kept here. One value, `isPanel`, governs
 * everything that makes the menu a dialog over the activity: the backdrop, the role and
 * `useDialog`. These have to change together, or the menu would claim to be modal without behaving
 * like it.
 */
import { Suspense, useRef, useState } from 'react';
import { isRoundCertificateDue } from '~/core/certificates/roundCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { useWindowSize } from '~/shell/theme/WindowSizeProvider';
import { Button } from '~/shell/ui/buttons/Button';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Backdrop } from '~/shell/ui/dialogs/Backdrop';
import { useDialog } from '~/shell/ui/dialogs/useDialog';
import { classNames } from '~/shell/ui/display/classNames';
import { ProgressRing } from '~/shell/ui/display/ProgressRing';
import { useHasCommentsBelow } from '../comments/CommentsBelow';
import { LaterComments } from '../comments/LaterComments';
import './ActivitySideMenu.css';
import { ActivitySideMenuScoreDetail } from './ActivitySideMenuScoreDetail';
import { RoundProgress } from './RoundProgress';

/** The certificate's code loads separately, because few modules give one. */
const RoundCertificate = lazyScreen(() => import('./RoundCertificate'), 'RoundCertificate', {
  isOptional: true,
});

interface ActivitySideMenuProps {
  round: Partial<Round>;
  activities: RoundActivity[];
  /** Counts from 1. */
  currentActivity: number;
  /** Whether the menu covers the activity on a narrow screen. */
  isOpen: boolean;
  onClose: () => void;
  nextActivityHandlerMenu: (activity: RoundActivity) => void;
}

/** Companies' style sheets use these classes. */
function modifierOf(isOpen: boolean, isWide: boolean) {
  // In a browser the class depends only on `isOpen`; the width plays no part.
  if (!isNativeApp()) return isOpen && 'ActivitySideMenu--app-mode--show';
  // In the native app a wide screen gets no modifier. A narrow one always gets one of the two, so
  // a closed menu is marked as hidden explicitly.
  return !isWide && (isOpen ? 'ActivitySideMenu--app-mode' : 'ActivitySideMenu--app-mode--hide');
}

/**
 * Shows the learner's progress and points in the module, beside the activity or, on narrow screens, over it.
 */
export function ActivitySideMenu(props: ActivitySideMenuProps) {
  const { round, activities, currentActivity, isOpen, onClose, nextActivityHandlerMenu } = props;
  const t = useTranslate();
  const panel = useRef<HTMLElement>(null);
  // An unknown window size counts as narrow, so an open menu is then treated as a dialog.
  const isWide = useWindowSize()?.isViewportFullScreenMode === true;
  const isPanel = isOpen && !isWide;
  // Not reset when the activity changes, so a learner who is reading comments stays with them on
  // the next activity.
  const [showsComments, setShowsComments] = useState(false);
  // `currentActivity` counts from 1 and the array from 0: activity 1 is at index 0. If there is no
  // such activity, this is undefined, and the points are shown even if `showsComments` is set.
  const current = activities[currentActivity - 1];
  const hasCommentsBelow = useHasCommentsBelow();
  // Only the text "false" turns comments off; a missing value leaves them on. Where comments
  // already appear below the activity, the menu doesn't offer them a second time.
  const hasComments = current?.comment !== 'false' && !hasCommentsBelow;
  // Called at every render, since hooks can't be conditional; `isOpen` switches it instead. Escape
  // and a click on the backdrop both end in `onClose`.
  useDialog(panel, { isOpen: isPanel, onEscape: onClose });

  // `LaterComments` stays mounted while the points are shown and is only told so through
  // `isShown`, whereas the points are removed while comments are open. The certificate needs
  // `certificateViewRule` in addition to being due, a condition that the result dialog doesn't
  // have.
  return (
    <>
      {isPanel && (
        <div className="ActivitySideMenu__backdrop">
          <Backdrop clickHandler={onClose} />
        </div>
      )}
      <aside
        ref={panel}
        className={classNames(
          'ActivitySideMenu bg-color-6 color-dark',
          isOpen && 'Mobile fade-in',
          modifierOf(isOpen, isWide),
        )}
        aria-label={t('vyx.activ.seepoints')}
        tabIndex={-1}
        {...(isPanel && { role: 'dialog', 'aria-modal': true })}
      >
        <div className="ActivitySideMenu__close">
          <IconClickable icon="times" onClick={onClose} />
        </div>
        {isTrue(round.showAttempts) && (
          <div className="ActivitySideMenu__attempts color-light bg-color-4">
            {t('vyx.activ.attem.number', { cur: round.attemptNumber, max: round.maxAttempts })}
          </div>
        )}
        {isTrue(round.showScore) && (
          <div className="ActivitySideMenu__score">
            <ProgressRing
              progress={Number(round.percentage) || 0}
              score={Number(round.totalScoreBonus) || 0}
              strokeStyle="stroke-4"
            />
          </div>
        )}
        {round.certificateViewRule && isRoundCertificateDue(round) && (
          <div className="ActivitySideMenuCertificate">
            <Suspense fallback={null}>
              <RoundCertificate
                round={round}
                label="vyx.admin.ActivitySideMenu.ViewCertificate"
                look="strong"
              />
            </Suspense>
          </div>
        )}
        <RoundProgress round={round} activities={activities} />
        <div className="ActivitySideMenu__list">
          <div className="ActivitySideMenu__list__body">
            {current && <LaterComments round={round} activity={current} isShown={showsComments} />}
            {!(showsComments && current) && (
              <ActivitySideMenuScoreDetail
                activities={activities}
                round={round}
                currentActivity={currentActivity}
                nextActivityHandlerMenu={nextActivityHandlerMenu}
              />
            )}
          </div>
          {/* An activity without comments still needs the button that leads back from the comments to the
              score. */}
          {(hasComments || showsComments) && (
            <div className="ActivitySideMenu__list__footer">
              <Button size="small" look="outlined" clickHandler={() => setShowsComments(!showsComments)}>
                {t(showsComments ? 'vyx.activ.seepoints' : 'vyx.activ.seecomments')}
              </Button>
            </div>
          )}
        </div>
      </aside>
    </>
  );
}
