import { AVATAR_TYPE_NONE } from '~/core/avatar/savedAvatar';
import { selectUserRelated } from '~/core/environment/userRelated';
import {
  selectCompetitionSetting,
  selectCompetitionSettingEnabled,
  selectInstanceSetting,
} from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { avatarTypeInForce } from '../identity/avatarRules';
import type { Place } from '../places';

/**
 * The kind of picture that represents people in the open environment, such as a photo, a mascot or an avatar.
 */
export const selectAvatarType = (state: StoreState) =>
  avatarTypeInForce({
    ofEnvironment: selectCompetitionSetting(state, 'avatar_type'),
    ofInstance: selectInstanceSetting(state, 'avatar_type'),
  });

/**
 * Whether the environment requires a picture that the learner does not have yet. Environments without avatars
 * can't require one.
 */
export const selectIsAvatarDemanded = (state: StoreState) =>
  selectCompetitionSettingEnabled(state, 'force_avatar') &&
  selectUserRelated(state).hasAvatar === false &&
  selectAvatarType(state) !== AVATAR_TYPE_NONE;

/**
 * Page to which links to the store lead. Learners without an avatar must make one first, because the store's
 * items are for it.
 */
export const selectStorePlace = (state: StoreState): Place =>
  selectUserRelated(state).hasAvatar || selectAvatarType(state) === AVATAR_TYPE_NONE ? 'store' : 'avatar';
