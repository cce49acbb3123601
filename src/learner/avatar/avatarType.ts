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

/** Which kind of picture stands for people in the environment that is open. */
export const selectAvatarType = (state: StoreState) =>
  avatarTypeInForce({
    ofEnvironment: selectCompetitionSetting(state, 'avatar_type'),
    ofInstance: selectInstanceSetting(state, 'avatar_type'),
  });

/** The environment wants a picture before anything else, and the learner has none. Without avatars it can't want one. */
export const selectIsAvatarDemanded = (state: StoreState) =>
  selectCompetitionSettingEnabled(state, 'force_avatar') &&
  selectUserRelated(state).hasAvatar === false &&
  selectAvatarType(state) !== AVATAR_TYPE_NONE;

/** Where links to the store lead: its items are for the avatar, which has to be made first where there can be one. */
export const selectStorePlace = (state: StoreState): Place =>
  selectUserRelated(state).hasAvatar || selectAvatarType(state) === AVATAR_TYPE_NONE ? 'store' : 'avatar';
