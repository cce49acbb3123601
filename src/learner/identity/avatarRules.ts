import { AVATAR_TYPE_LUDIC } from '~/core/avatar/savedAvatar';
import type { InstanceSetting } from '~/core/settings';
import type { Place } from '../places';

interface AvatarFacts {
  /** the setting "avatar_type" of the environment and of the company: "foto", "ludico", "mascote" or "nenhum" */
  ofEnvironment?: InstanceSetting | null;
  ofInstance?: InstanceSetting | null;
  /** the environment is open to its people */
  isEnvironmentAvailable?: boolean;
}

/** The one that decides, in the environment when it says anything at all. */
const typeShown = ({ ofEnvironment, ofInstance }: AvatarFacts) => ofEnvironment?.value || ofInstance?.value;

/** The kind of picture that people can make for themselves here; a composed one where nothing is said. */
export const avatarTypeInForce = ({ ofEnvironment, ofInstance }: AvatarFacts): string =>
  [ofEnvironment, ofInstance].find((setting) => setting?.enabled)?.value || AVATAR_TYPE_LUDIC;

/** A composed avatar is shown whole. */
export const isAvatarContained = (facts: AvatarFacts) => typeShown(facts) === 'ludico';

export const isMascot = ({ isEnvironmentAvailable, ofEnvironment, ofInstance }: AvatarFacts) =>
  typeShown({ ofEnvironment: isEnvironmentAvailable ? ofEnvironment : null, ofInstance }) === 'mascote';

/** Without avatars everybody has the same neutral picture. */
export function hasOwnPicture({ ofEnvironment, ofInstance }: AvatarFacts): boolean {
  if (ofEnvironment?.enabled) return ofEnvironment.value !== 'nenhum';
  return ofInstance?.enabled === true;
}

/** The page on which the learner changes the picture; nothing where that is not allowed. */
export function avatarPage(facts: AvatarFacts): Place | undefined {
  const { ofEnvironment, ofInstance } = facts;
  const deciding = ofEnvironment?.enabled ? ofEnvironment : ofInstance;
  if (!deciding?.enabled || deciding.value === 'nenhum') return;
  if (isMascot(facts)) return 'avatar';
  // Here the environment's own type holds even while it is switched off.
  return (ofEnvironment ?? ofInstance)?.value === 'foto' ? 'avatarPhoto' : 'avatar';
}
