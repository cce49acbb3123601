import type { UserCompetition } from '~/core/environment/userCompetitions';
import type { InstanceSetting } from '~/core/settings';

interface LandingFacts {
  competitions: Pick<UserCompetition, 'competitionId' | 'initialCompetition'>[];
  user: { email?: string; isEmailConfirmed?: boolean };
  isFirstAccess: boolean;
  mustConfirmEmail?: InstanceSetting | null;
  firstLoginSetting?: InstanceSetting | null;
}

/** The first page after signing in. */
export function landingAddress(facts: LandingFacts): string {
  const { competitions, user, isFirstAccess, mustConfirmEmail, firstLoginSetting } = facts;
  const [first] = competitions;
  const onlyId = competitions.length === 1 ? first?.competitionId : undefined;
  const redirect = onlyId ? `redirect=/competition/${onlyId}` : '';

  if (mustConfirmEmail?.enabled && !user.isEmailConfirmed && !user.email) {
    return `/home/confirmEmail?${redirect}`;
  }
  if (firstLoginSetting?.enabled && firstLoginSetting.value && isFirstAccess) {
    return `/home/profile?firstAccess=1&${redirect}`;
  }
  const landing = onlyId ?? competitions.find(({ initialCompetition }) => initialCompetition)?.competitionId;
  return landing ? `/competition/${landing}` : '/home';
}
