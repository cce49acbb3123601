/** Services that host a company's live classes in its own account. */
export type MeetingProvider = 'zoom' | 'teams';

const CHANNEL = 'meetingAccounts';

/** Tells other windows of the application that the company has connected an account. */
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
