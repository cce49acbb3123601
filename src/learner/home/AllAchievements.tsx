/*
 * Shows the learner's achievements without a limit, with the switch for locked ones.
 */
import { BlockAchievements } from './blocks/BlockAchievements';

export const AllAchievements = () => <BlockAchievements hasSwitch />;
