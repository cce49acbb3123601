import { type BridgePeer, Messenger } from '~/core/windows/messenger';

const FROM_COURSE = ['getUserRelated', 'getLocation', 'saveLocation', 'saveAnswer'];
const TO_COURSE = ['receiveUserRelated', 'receiveLocation'];

/** Forwards only the listed messages from one window to another. */
function relay(messages: string[], from: BridgePeer, to: BridgePeer) {
  const messenger = new Messenger([from.origin], () => from.window);
  for (const message of messages)
    messenger.addOnReceiveMessage(message, (param) => messenger.sendMessage(message, param, to));
  messenger.init();
}

/** Connects the course with the application, which is in another window. */
export function connect(application: BridgePeer, course: BridgePeer) {
  relay(FROM_COURSE, course, application);
  relay(TO_COURSE, application, course);
}
