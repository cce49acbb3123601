import { deviceStorage } from '../device/storage';

const STORAGE_KEY = 'privacyPolicy';
const HOUR_MS = 60 * 60 * 1000;

/** The privacy policy that was accepted on this device. */
interface Acceptance {
  privacyPolicyId: string | number;
  /** true until the service knows of the acceptance, which the next sign-in reports */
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

/** The policy whose acceptance the next sign-in must report; null if there is none. */
export function getJustAcceptedPrivacyPolicyId(): Acceptance['privacyPolicyId'] | null {
  const { isJustAccepted, privacyPolicyId } = readAcceptance();
  return (isJustAccepted === true && privacyPolicyId) || null;
}

export function resetPrivacyPolicyJustAccepted() {
  if (deviceStorage.getItem(STORAGE_KEY)) writeAcceptance({ ...readAcceptance(), isJustAccepted: false });
}

/**
 * Whether to show the banner about the privacy policy. People see the banner until a sign-in has told the
 * service that they accepted the policy, and again `hours` after they accepted.
 */
export function isPrivacyBannerDue(hours?: number): boolean {
  const { lastAccept, isJustAccepted } = readAcceptance();
  if (!lastAccept || !hours || isJustAccepted) return true;
  // Comparing an invalid date gives false, so the banner shows.
  return !(new Date(lastAccept).getTime() + hours * HOUR_MS > Date.now());
}
