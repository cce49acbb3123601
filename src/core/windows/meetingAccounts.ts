/** Services that hold a company's live classes, in accounts that it has there. */
export type MeetingProvider = 'zoom' | 'teams';

const CHANNEL = 'meetingAccounts';

/** Tells the application's other windows that an account was authorised. */
export function tellAuthorized(provider: MeetingProvider) {
  const channel = new BroadcastChannel(CHANNEL);
  channel.postMessage(provider);
  channel.close();
}

export function hearAuthorized(provider: MeetingProvider, onAuthorized: () => void) {
  const channel = new BroadcastChannel(CHANNEL);
  channel.onmessage = ({ data }) => data === provider && onAuthorized();
  return () => channel.close();
}
