import { deviceStorage } from '../device/storage';

const STORAGE_KEY = 'privacyPolicy';
const HOUR_MS = 60 * 60 * 1000;

/** The privacy policy that was accepted on this device. */
interface Acceptance {
  privacyPolicyId: string | number;
  /** until the next sign-in has told the service */
  isJustAccepted: boolean;
  lastAccept: string;
}

function readAcceptance(): Partial<Acceptance> {
  try {
    return JSON.parse(deviceStorage.getItem(STORAGE_KEY) ?? '{}') ?? {};
  } catch {
    return {};
  }
}

const writeAcceptance = (acceptance: Partial<Acceptance>) =>
  deviceStorage.setItem(STORAGE_KEY, JSON.stringify(acceptance));

export const storePrivacyPolicyAcceptance = (privacyPolicyId: Acceptance['privacyPolicyId']) =>
  writeAcceptance({ privacyPolicyId, isJustAccepted: true, lastAccept: new Date().toISOString() });

/** The policy whose acceptance the next sign-in has to report. */
export function getJustAcceptedPrivacyPolicyId(): Acceptance['privacyPolicyId'] | null {
  const { isJustAccepted, privacyPolicyId } = readAcceptance();
  return (isJustAccepted === true && privacyPolicyId) || null;
}

export function resetPrivacyPolicyJustAccepted() {
  if (deviceStorage.getItem(STORAGE_KEY)) writeAcceptance({ ...readAcceptance(), isJustAccepted: false });
}

/** Whether the banner shows again, given the hours for which an acceptance holds. */
export function isPrivacyBannerDue(hours?: number): boolean {
  const { lastAccept, isJustAccepted } = readAcceptance();
  if (!lastAccept || !hours || isJustAccepted) return true;
  // A date that cannot be read compares as false, and the banner shows.
  return !(new Date(lastAccept).getTime() + hours * HOUR_MS > Date.now());
}
