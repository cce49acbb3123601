/*
 * Turns facts about a person into one address, without side effects. The order of the checks is
 * the precedence: a missing e-mail address comes before the profile, and both come before an
 * environment or the home.
 */
import type { UserCompetition } from '~/core/environment/userCompetitions';
import type { InstanceSetting } from '~/core/settings';

interface LandingFacts {
  competitions: Pick<UserCompetition, 'competitionId' | 'initialCompetition'>[];
  /** undefined if the person's data could not be loaded */
  user?: { email?: string; isEmailConfirmed?: boolean };
  isFirstAccess: boolean;
  mustConfirmEmail?: InstanceSetting | null;
  firstLoginSetting?: InstanceSetting | null;
}

/** Address of the first page after the sign-in. */
export function landingAddress(facts: LandingFacts): string {
  const { competitions, user, isFirstAccess, mustConfirmEmail, firstLoginSetting } = facts;
  const [first] = competitions;
  const onlyId = competitions.length === 1 ? first?.competitionId : undefined;
  // With 12 as the only environment this gives `redirect=/competition/12`. With none or several it
  // stays empty, and the addresses below then end in `?` or `&`.
  const redirect = onlyId ? `redirect=/competition/${onlyId}` : '';

  const mustConfirm = mustConfirmEmail?.enabled && user && !user.isEmailConfirmed && !user.email;
  if (mustConfirm) return `/home/confirmEmail?${redirect}`;
  const mustSeeProfile = firstLoginSetting?.enabled && firstLoginSetting.value && isFirstAccess;
  if (mustSeeProfile) return `/home/profile?firstAccess=1&${redirect}`;
  const landing = onlyId ?? competitions.find(({ initialCompetition }) => initialCompetition)?.competitionId;
  return landing ? `/competition/${landing}` : '/home';
}
