import { type ReportKeeping, receiveReports } from '~/core/course/courseConnection';
import { type BridgePeer, Messenger } from '~/core/windows/messenger';
import { followReports } from './followReports';

const FROM_COURSE = ['getUserRelated', 'getLocation', 'saveLocation', 'saveAnswer'];
const TO_COURSE = ['receiveUserRelated', 'receiveLocation'];

/** Forwards only the listed messages from one window to another. */
function relay(messages: string[], from: BridgePeer, to: BridgePeer, origins = [from.origin]): Messenger {
  const messenger = new Messenger(origins, () => from.window);
  for (const message of messages)
    messenger.addOnReceiveMessage(message, (param, { origin }) => {
      from.origin = origin;
      messenger.sendMessage(message, param, to);
    });
  messenger.init();
  return messenger;
}

/**
 * Forwards messages between the course's window and the application's window. The course's address may
 * redirect to `fileStore`, so replies go to the origin of the course's last message.
 */
export function connect(application: BridgePeer, course: BridgePeer, fileStore = course.origin) {
  const origins = [course.origin, fileStore];
  relay(FROM_COURSE, course, application, origins);
  let reports: Messenger | undefined;
  relay(TO_COURSE, application, course).addOnReceiveMessage<ReportKeeping>('keepReports', (keeping) => {
    reports?.remove();
    reports = new Messenger(origins, () => course.window);
    receiveReports(reports, followReports(keeping));
    reports.init();
  });
}
