import { AVATAR_TYPE_LUDIC } from '~/core/avatar/savedAvatar';
import type { InstanceSetting } from '~/core/settings';
import type { Place } from '../places';

interface AvatarFacts {
  /** The setting "avatar_type": "foto", "ludico", "mascote" or "nenhum". */
  ofEnvironment?: InstanceSetting | null;
  ofInstance?: InstanceSetting | null;
  /** Whether the environment is open to learners. */
  isEnvironmentAvailable?: boolean;
}

/** The kind of picture that the environment sets or, if it sets none, the company. */
const typeShown = ({ ofEnvironment, ofInstance }: AvatarFacts) => ofEnvironment?.value || ofInstance?.value;

/**
 * The kind of picture that people can have here. By default, they make an avatar from separate items, such as
 * hair and clothes.
 */
export const avatarTypeInForce = ({ ofEnvironment, ofInstance }: AvatarFacts): string =>
  [ofEnvironment, ofInstance].find((setting) => setting?.enabled)?.value || AVATAR_TYPE_LUDIC;

/**
 * Whether the whole picture must show, as for avatars made of separate items. Photos fill the circle instead.
 */
export const isAvatarContained = (facts: AvatarFacts) => typeShown(facts) === 'ludico';

export const isMascot = ({ isEnvironmentAvailable, ofEnvironment, ofInstance }: AvatarFacts) =>
  typeShown({ ofEnvironment: isEnvironmentAvailable ? ofEnvironment : null, ofInstance }) === 'mascote';

/** Whether people can have a picture of their own. Otherwise everybody has a neutral one. */
export function hasOwnPicture({ ofEnvironment, ofInstance }: AvatarFacts): boolean {
  if (ofEnvironment?.enabled) return ofEnvironment.value !== 'nenhum';
  return ofInstance?.enabled === true;
}

/** The page on which learners change their picture; undefined if they may not. */
export function avatarPage(facts: AvatarFacts): Place | undefined {
  const { ofEnvironment, ofInstance } = facts;
  const deciding = ofEnvironment?.enabled ? ofEnvironment : ofInstance;
  if (!deciding?.enabled || deciding.value === 'nenhum') return;
  if (isMascot(facts)) return 'avatar';
  // The environment's setting decides between photo and avatar even while it is disabled.
  return (ofEnvironment ?? ofInstance)?.value === 'foto' ? 'avatarPhoto' : 'avatar';
}
