/*
 * Connects a course that runs in its own window or in a frame with the round that it belongs to.
 * Opening picks the address, shows the course and starts a messenger that answers its requests and
 * takes its reports. For windows, a timer, a watcher for sign-out and time limit, and the
 * messenger are registered by activity outside the component, so they outlive it; stopListening
 * ends them together. After a reload, the first message from a window that is still open starts
 * the same listening again. A normal close sends waiting answers and refreshes the module if it is
 * still the current one.
 */
import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { useParams } from 'react-router';
import { openUrl, originOf } from '~/core/addresses/addresses';
import { type CourseAnswer, serveCourse } from '~/core/course/courseConnection';
import { courseReports } from '~/core/course/courseReports';
import { courseWindowFor } from '~/core/course/courseWindow';
import { isNativeApp } from '~/core/device/nativeShell';
import { isRunningInWebview } from '~/core/device/platform';
import { isDeviceStorage } from '~/core/device/storage';
import { selectUserRelated } from '~/core/environment/userRelated';
import { sameId } from '~/core/legacy';
import { logFailure } from '~/core/log';
import { addNotificationWarning } from '~/core/notifications/notices';
import { isAtHand, setAnswerAtHand } from '~/core/round/answerClaims';
import { selectCurrentRound } from '~/core/round/currentRound';
import { refreshRound } from '~/core/round/loads';
import { noteOpen } from '~/core/round/savedLocations';
import { isOver } from '~/core/round/selectors';
import { sendOfflineAnswers } from '~/core/round/sendOfflineAnswers';
import { hasTimer, selectEndOfTry } from '~/core/round/timeLimit';
import { selectSession } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { Messenger } from '~/core/windows/messenger';
import type { ActivityPlayerProps } from '../../contract';
import { placeOf } from './courseAddress';
import { onCourseOver } from './onCourseOver';
import { awaitOpenCourse, closeCourse, noteListening, stopListening, windowNameOf } from './openCourses';

/** 'refused' means that the browser opened no window. */
type View = { kind: 'closed' | 'window' | 'refused' } | { kind: 'frame'; address: string };

/**
 * One shared object, so setting it while the view is already closed causes no new render.
 */
const CLOSED: View = { kind: 'closed' };
const ASK_IF_CLOSED_EVERY = 3000;

/**
 * Giving a size makes browsers open a separate window instead of a tab. The screen is measured at
 * each opening.
 */
const wholeScreen = () =>
  `width=${window.screen.width},height=${window.screen.height},top=0,left=0,location=no,resizable=yes,scrollbars=no,status=no,allowfullscreen=yes,fullscreen=yes`;

/**
 * Opens a course and listens until its window closes, also while the learner does other activities. `frame`
 * shows the course where no windows can open; `copy` is its address on the device.
 */
export function useCourseWindow(
  props: ActivityPlayerProps,
  frame: RefObject<HTMLElement | null>,
  copy: string | undefined,
) {
  const { activity, onCoverChange } = props;
  const { activityId } = activity;
  const { attemptID } = props.round;
  const { competitionId = '' } = useParams();
  const store = useStore() as AppStore;
  const { dispatch, getState } = store;
  const t = useTranslate();
  const [view, setView] = useState<View>(CLOSED);
  const framed = useRef<Messenger>(undefined);
  // Ends only the framed course, whose iframe disappears with the component. A course in a window
  // goes on being served after unmounting.
  const leave = useEffectEvent(() => {
    framed.current?.remove();
    onCoverChange(activity, false);
  });
  useEffect(() => () => leave(), []);

  function close() {
    stopListening(activityId);
    setView(CLOSED);
    onCoverChange(activity, false);
    // A score that could not be sent is sent again, because the learner can't change it any more.
    if (isAtHand({ attemptId: attemptID ?? 0, activityId })) setAnswerAtHand();
    dispatch(sendOfflineAnswers());
    // Loads the module again, which shows the course's result. If the learner has opened another module in
    // the meantime, there is nothing to update.
    if (sameId(selectCurrentRound(getState()).attemptID, attemptID))
      dispatch(refreshRound(competitionId)).catch(logFailure);
  }

  /**
   * The answer that the course's score will complete, as long as a score counts and the device can keep it.
   */
  function findAnswer(): CourseAnswer | undefined {
    if (!isDeviceStorage() || isOver(activity, props.round)) return;
    const { round } = props;
    return {
      ...props.requestFor(activity),
      endsAt: hasTimer(round) ? selectEndOfTry(getState(), round) : undefined,
    };
  }

  function serve(findWindow: () => Window | null | undefined, origin: string) {
    const reports = courseReports({
      getLocation: props.getLocation,
      saveLocation: (location) => props.onActivitySaveLocation(activity, location),
      complete: (score) => props.onActivityCompleted(activity, score),
      // close works by activity id, so calling it for a window that is already closed would stop
      // the listening to a newer window of the same course.
      onOutdated() {
        const opened = findWindow();
        // The learner may have closed this window and opened the course again.
        if (!opened || opened.closed) return;
        closeCourse(opened);
        close();
      },
    });
    return serveCourse(
      { findWindow, origin },
      {
        ...reports,
        // Once a score is known there is no answer left to complete.
        getAnswer: () => (reports.hasScore() ? undefined : findAnswer()),
        ids: { attemptId: attemptID, activityId },
        // Read from the store at each call, so a token renewed while the course is open is used.
        getToken: () => selectSession(getState()).accessToken,
        getRelated() {
          const related = selectUserRelated(getState());
          return Object.keys(related).length ? related : { userId: selectSession(getState()).userId };
        },
        onClose: close,
      },
    );
  }

  function showInWindow(opened: Window, origin: string) {
    // Has to come before noteListening, which replaces the entry of this activity. The earlier
    // timer and messenger could not be stopped after that.
    stopListening(activityId);
    const messenger = serve(() => opened, origin);
    // This page notices a window that was simply closed by asking, here every 3 seconds. close
    // stops the timer through stopListening, so it runs once.
    const timer = setInterval(() => opened.closed && close(), ASK_IF_CLOSED_EVERY);
    const stopWatching = onCourseOver(store, props.round, (reason) => {
      // Stopping first also ends the timer. Otherwise it would find the window closed and call
      // close, which sends answers and refreshes the module.
      stopListening(activityId);
      closeCourse(opened);
      setView(CLOSED);
      dispatch(addNotificationWarning(t(reason)));
    });
    const noteClosed = noteOpen({ attemptId: attemptID ?? 0, activityId });
    noteListening({ activityId, attemptID }, opened, () => {
      noteClosed();
      stopWatching();
      clearInterval(timer);
      messenger.remove();
    });
    setView({ kind: 'window' });
    return messenger;
  }
  // The message that revealed the open window arrived before its messenger existed, so it is
  // handed over here; otherwise the course's first request or report would be lost.
  const goOn = useEffectEvent((opened: Window, message: MessageEvent) =>
    showInWindow(opened, message.origin).onReceiveMessage(message),
  );
  useEffect(
    () => awaitOpenCourse({ activityId, attemptID }, (...heard) => goOn(...heard)),
    [activityId, attemptID],
  );

  function open() {
    const { customerId = '' } = selectSession(getState());
    const place = placeOf(activity, customerId);
    const isWrapped = activity.type === 'scorm';
    // The origin has to belong to the chosen address, because the messenger is set up with it. A
    // copy on the device takes precedence over the web address.
    const { address, origin } = copy
      ? { address: copy, origin: originOf(new URL(copy)) }
      : courseWindowFor(place.course, { ...place, isWrapped });
    if (isNativeApp() || isRunningInWebview()) {
      framed.current?.remove();
      // The iframe is rendered only after setView, so its window is looked up when needed; until
      // then the result is undefined.
      framed.current = serve(() => frame.current?.querySelector('iframe')?.contentWindow, origin);
      setView({ kind: 'frame', address });
      onCoverChange(activity, true);
      return;
    }
    openUrl(address, windowNameOf(activityId), wholeScreen(), (opened) => {
      if (opened) showInWindow(opened as Window, origin);
      else setView({ kind: 'refused' });
    });
  }

  return { view, open, close };
}
