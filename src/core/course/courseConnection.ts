import { Messenger } from '../windows/messenger';

interface CoursePeer {
  /** called for each message, because frames and windows open after their listener */
  findWindow: () => Window | null | undefined;
  origin: string;
}

interface CourseHost {
  getToken: () => string | undefined;
  getRelated: () => object;
  getLocation: () => string | undefined;
  saveLocation: (location: string) => void;
  saveAnswer: (score: string) => void;
  /** the page has closed itself */
  onClose: () => void;
}

/** Only a page on this very host is given the session's token: courses could read it in the copies beside them. */
function answerToken(messenger: Messenger, getToken: CourseHost['getToken']) {
  if (messenger.allowedOrigins.some((origin) => origin !== window.location.origin)) return;
  messenger.addOnReceiveMessage('getAuthorization', (_, sender) =>
    messenger.sendMessage('receiveAuthorization', { token: getToken() }, sender),
  );
}

/** For a page that only has to be shown. */
export function serveToken({ findWindow, origin }: CoursePeer, token: string) {
  const messenger = new Messenger([origin], findWindow);
  answerToken(messenger, () => token);
  messenger.init();
}

/** Answers the page in which a course runs, and takes what the course reports, until it is removed. */
export function serveCourse({ findWindow, origin }: CoursePeer, host: CourseHost): Messenger {
  const messenger = new Messenger([origin], findWindow);
  const answer = (message: string, reply: string, param: () => object) =>
    messenger.addOnReceiveMessage(message, (_, sender) => messenger.sendMessage(reply, param(), sender));

  answer('getLocation', 'receiveLocation', () => ({ location: host.getLocation() ?? '' }));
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
