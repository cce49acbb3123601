/*
 * Checks how an acceptance moves from just accepted to reported and then expires, and that
 * unreadable stored data counts as no acceptance.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import {
  getJustAcceptedPrivacyPolicyId,
  isPrivacyBannerDue,
  resetPrivacyPolicyJustAccepted,
  storePrivacyPolicyAcceptance,
} from './acceptance';

const HOUR = 3_600_000;

beforeEach(() => {
  localStorage.clear();
  // The clock stands still until a test advances it, so the hours since the acceptance are exact.
  vi.useFakeTimers({ now: new Date('2026-03-01T12:00:00Z') });
});
afterEach(() => vi.useRealTimers());

describe('the accepted privacy policy', () => {
  it('is reported by sign-ins until one has succeeded, and then rests for its hours', () => {
    expect(isPrivacyBannerDue(24)).toBe(true);

    storePrivacyPolicyAcceptance(7);
    expect(getJustAcceptedPrivacyPolicyId()).toBe(7);
    expect(isPrivacyBannerDue(24)).toBe(true);

    resetPrivacyPolicyJustAccepted();
    expect(getJustAcceptedPrivacyPolicyId()).toBeNull();
    // 23 hours are within the 24 that the acceptance lasts; the 2 added below make 25.
    vi.advanceTimersByTime(23 * HOUR);
    expect(isPrivacyBannerDue(24)).toBe(false);
    expect(isPrivacyBannerDue(0)).toBe(true);
    vi.advanceTimersByTime(2 * HOUR);
    expect(isPrivacyBannerDue(24)).toBe(true);
  });

  // The text "null" parses without an error, so it takes another path than "not json". The last
  // case has a date that can't be read.
  it.each(['not json', 'null', '{"lastAccept":"someday"}'])('shows the banner again after %s', (stored) => {
    localStorage.setItem('privacyPolicy', stored);
    expect(isPrivacyBannerDue(24)).toBe(true);
    expect(getJustAcceptedPrivacyPolicyId()).toBeNull();
    expect(resetPrivacyPolicyJustAccepted).not.toThrow();
  });
});
