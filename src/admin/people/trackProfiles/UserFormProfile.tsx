import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Treeview } from '~/shell/ui/tree/Treeview';
import { type GroupRecord, loadOfferedTracks } from '../groups';
import type { UserTrackProfile } from './trackProfiles';
import './UserFormProfile.css';
import { UserFormProfileTracks } from './UserFormProfileTracks';

export interface ProfileLook {
  /** shows who set each profile, and when; needs `targetAudiences` in the store */
  showUserProfileTrackHelper?: boolean;
  /** offers only whether the person takes part in a track, instead of all profiles */
  isPartOnly?: boolean;
}

interface UserFormProfileProps extends ProfileLook {
  userTracks: UserTrackProfile[];
  onUserTracksChange: (profiles: UserTrackProfile[]) => void;
}

interface GroupChoice {
  /** all groups of the company */
  groups: GroupRecord[];
  /** ids of the chosen groups; load their tracks into the store before the first render */
  userGroups: number[];
  onUserGroupsChange: (groupIds: number[]) => void;
  /**
   * true if the chosen groups break the rule that a group with a track is required; the hint about this rule
   * then looks like an error
   */
  isTooLittle?: boolean;
}

/**
 * Chooses groups, and the profile in each of their tracks. `usingAllTracks` shows all tracks in the store
 * instead, without a choice of groups.
 */
export function UserFormProfile(
  props: UserFormProfileProps & ((GroupChoice & { usingAllTracks?: false }) | { usingAllTracks: true }),
) {
  const { userTracks, onUserTracksChange, showUserProfileTrackHelper } = props;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const isLoading = useAppSelector((state) => selectIsFetching(state, 'groupTracks'));
  const tracks = {
    profiles: userTracks,
    onChange: onUserTracksChange,
    showsHistory: showUserProfileTrackHelper,
    isPartOnly: props.isPartOnly,
  };
  if (props.usingAllTracks) {
    return (
      <div className="UserFormProfile">
        <div className="UserFormProfile__Treeview UserFormProfile__Treeview--UsingAllTracks">
          <UserFormProfileTracks {...tracks} />
        </div>
      </div>
    );
  }

  const { groups, userGroups, onUserGroupsChange, isTooLittle } = props;
  const loadTracks = (groupIds: number[]) => dispatch(loadOfferedTracks(customerId, groupIds));
  return (
    <div className="UserFormProfile">
      <MessageAlert type="info">{t('vyx.admin.UserFormProfile.UserFormProfileMessageAlert')}</MessageAlert>
      <MessageAlert type={isTooLittle ? 'danger' : 'info'}>
        {t('vyx.admin.UserFormProfile.WarningGroupAndTrackRequired')}
      </MessageAlert>
      <div className="UserFormProfile__Treeview">
        <Treeview
          testId="UserFormProfileGroups"
          title={`${t('vyx.admin.UserFormProfileGroups.Groups')} (${userGroups.length})`}
          data={groups}
          keyField="group_id"
          parentKeyField="parent_group_id"
          labelField="name"
          hideIdColumn
          enableSearch
          tickedIds={userGroups}
          disabled={isLoading}
          checkAction={(_, { group_id }) => {
            const chosen = userGroups.includes(group_id)
              ? userGroups.filter((id) => id !== group_id)
              : [...userGroups, group_id];
            onUserGroupsChange(chosen);
            loadTracks(chosen);
          }}
        />
        <UserFormProfileTracks
          {...tracks}
          hasGroups={userGroups.length > 0}
          onRetry={() => loadTracks(userGroups)}
        />
      </div>
    </div>
  );
}
