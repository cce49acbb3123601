import { Messenger } from '../windows/messenger';

interface CoursePeer {
  /** called for each message, because the frame or window may open later */
  findWindow: () => Window | null | undefined;
  origin: string;
}

interface CourseHost {
  /** tells a course's page for which attempt and activity it runs */
  ids: { attemptId?: string; activityId: string };
  getToken: () => string | undefined;
  getRelated: () => object;
  getLocation: () => string | undefined;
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

/**
 * Answers a course's messages and passes its progress on to `host`. Remove the returned messenger at the end.
 */
export function serveCourse({ findWindow, origin }: CoursePeer, host: CourseHost): Messenger {
  const messenger = new Messenger([origin], findWindow);
  const answer = (message: string, reply: string, param: () => object) =>
    messenger.addOnReceiveMessage(message, (_, sender) => messenger.sendMessage(reply, param(), sender));

  answer('getLocation', 'receiveLocation', () => ({ ...host.ids, location: host.getLocation() ?? '' }));
  answer('getUserRelated', 'receiveUserRelated', () => ({ related: host.getRelated() }));
  answerToken(messenger, host.getToken);

  messenger.addOnReceiveMessage<{ location?: unknown }>('saveLocation', ({ location }) => {
    if (typeof location === 'string') host.saveLocation(location);
  });
  messenger.addOnReceiveMessage<{ score?: unknown }>('saveAnswer', ({ score }) => {
    if (Number.isFinite(Number(score))) host.saveAnswer(String(score));
  });
  messenger.addOnReceiveMessage('closeWindow', host.onClose);
  messenger.init();
  return messenger;
}
