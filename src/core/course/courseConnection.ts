import type { RoundAnswerRequest } from '../round/answers';
import { Messenger } from '../windows/messenger';

interface CoursePeer {
  /** called for each message, because the frame or window may open later */
  findWindow: () => Window | null | undefined;
  origin: string;
}

/** The answer that a course's score completes. */
export interface CourseAnswer extends RoundAnswerRequest {
  /** end of the attempt, in the milliseconds of `runningTime()`, if it has a time limit */
  endsAt?: number;
}

/** How a course's window keeps the reports that no page of the application receives. */
export interface ReportKeeping {
  location: string;
  /** missing if the device keeps nothing, or if no further result counts */
  answer?: CourseAnswer;
}

interface CourseHost {
  /** tells a course's page for which attempt and activity it runs */
  ids: { attemptId?: string; activityId: string };
  getToken: () => string | undefined;
  getRelated: () => object;
  getLocation: () => string | undefined;
  getAnswer: () => CourseAnswer | undefined;
  saveLocation: (location: string) => void;
  saveAnswer: (score: string) => void;
  /** called when the course has closed its page */
  onClose: () => void;
}

/**
 * Gives the session's token to the page that runs the course, but only on the application's own host. On the
 * course's host, the course could read the token.
 */
function answerToken(messenger: Messenger, getToken: CourseHost['getToken']) {
  if (messenger.allowedOrigins.some((origin) => origin !== window.location.origin)) return;
  messenger.addOnReceiveMessage('getAuthorization', (_, sender) =>
    messenger.sendMessage('receiveAuthorization', { token: getToken() }, sender),
  );
}

/** Sends the session's token to a course window that shows a page of the application instead of a course. */
export function serveToken({ findWindow, origin }: CoursePeer, token: string) {
  const messenger = new Messenger([origin], findWindow);
  answerToken(messenger, () => token);
  messenger.init();
}

/** Passes a course's places and scores on to `host`. */
export function receiveReports(messenger: Messenger, host: Pick<CourseHost, 'saveLocation' | 'saveAnswer'>) {
  messenger.addOnReceiveMessage<{ location?: unknown }>('saveLocation', ({ location }) => {
    if (typeof location === 'string') host.saveLocation(location);
  });
  messenger.addOnReceiveMessage<{ score?: unknown }>('saveAnswer', ({ score }) => {
    if (Number.isFinite(Number(score))) host.saveAnswer(String(score));
  });
}

/**
 * Answers a course's messages and passes its progress on to `host`. Remove the returned messenger at the end.
 */
export function serveCourse({ findWindow, origin }: CoursePeer, host: CourseHost): Messenger {
  const messenger = new Messenger([origin], findWindow);
  const answer = (message: string, reply: string, param: () => object) =>
    messenger.addOnReceiveMessage(message, (_, sender) => messenger.sendMessage(reply, param(), sender));

  messenger.addOnReceiveMessage('getLocation', (_, sender) => {
    const location = host.getLocation() ?? '';
    const keeping: ReportKeeping = { location, answer: host.getAnswer() };
    messenger.sendMessage('keepReports', keeping, sender);
    messenger.sendMessage('receiveLocation', { ...host.ids, location }, sender);
  });
  answer('getUserRelated', 'receiveUserRelated', () => ({ related: host.getRelated() }));
  answerToken(messenger, host.getToken);

  receiveReports(messenger, host);
  messenger.addOnReceiveMessage('closeWindow', host.onClose);
  messenger.init();
  return messenger;
}
