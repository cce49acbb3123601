import type { AudienceEntity } from '~/data/audienceEntityTypes';

type Id = string | number;

/** Kinds of records by which people can be filtered, such as "track" or "group". */
export type DimensionName = Exclude<AudienceEntity, 'additionalField'>;

/** A record to choose in the filter, such as a track. */
export interface DimensionOption {
  id: Id;
  name: string;
  email?: string | null;
  login?: string;
  parentId?: Id | null;
}

interface Relation {
  /** translation key of the relation's name, such as "Has finished the track" */
  label: string;
  /** translation key of a word such as "finished", which follows the filter's name in brackets */
  suffix?: string;
}

interface Dimension {
  /**
   * translation keys of the property's name: `label` in the dialog, `chip` on the page once people have
   * chosen something
   */
  label: string;
  chip: string;
  /** translation key of the column title above the records to choose from */
  column: string;
  /**
   * ways in which people can relate to a record, such as having finished a track; the first is taking part
   */
  relations?: Record<string, Relation>;
  /**
   * options that are the same for all companies, such as the statuses of an attempt; their names are
   * translation keys
   */
  fixed?: DimensionOption[];
  /**
   * people must first choose something under one of these `keys`; until then, the message `text` asks them to
   */
  needs?: { keys: string[]; text: string };
  isTree?: boolean;
}

/** Filters for environments in which people take part. Only their tracks and modules can be chosen. */
export const OPEN_ENVIRONMENTS = ['competition', 'competition_finished', 'competition_not_finished'];

/** The properties that people can be filtered by, in the order of the filter's dialog. */
export const dimensions: Record<DimensionName, Dimension> = {
  competition: {
    label: 'vyx.admin.AnalyticsFilterModal.LblCompetition',
    chip: 'vyx.admin.AnalyticsFilterItem.Competition',
    column: 'vyx.admin.AnalyticsFilterModal.Name',
    relations: {
      competition: { label: 'vyx.admin.AnalyticsFilterItem.ParticipateCompetition' },
      competition_not_participate: {
        label: 'vyx.admin.AnalyticsFilterItem.NotParticipateCompetition',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixNotParticipate',
      },
      competition_finished: {
        label: 'vyx.admin.AnalyticsFilterItem.FinishedCompetition',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixFinished',
      },
      competition_not_finished: {
        label: 'vyx.admin.AnalyticsFilterItem.NotFinishedCompetition',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixNotFinished',
      },
      competition_not_participate_any: {
        label: 'vyx.admin.AnalyticsFilterItem.NotParticipateAnyCompetition',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixNotParticipateAny',
      },
    },
  },
  track: {
    label: 'vyx.admin.AnalyticsFilterModal.LblTrack',
    chip: 'vyx.admin.AnalyticsFilterItem.Track',
    column: 'vyx.admin.AnalyticsFilterModal.Name',
    relations: {
      track: { label: 'vyx.admin.AnalyticsFilterItem.ParticipateTrack' },
      track_not_participate: {
        label: 'vyx.admin.AnalyticsFilterItem.NotParticipateTrack',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixNotParticipate',
      },
      track_finished: {
        label: 'vyx.admin.AnalyticsFilterItem.FinishedTrack',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixFinished',
      },
      track_not_finished: {
        label: 'vyx.admin.AnalyticsFilterItem.NotFinishedTrack',
        suffix: 'vyx.admin.AnalyticsFilterItem.SuffixNotFinished',
      },
    },
    needs: { keys: OPEN_ENVIRONMENTS, text: 'vyx.admin.AnalyticsFilterModal.MessageAlertSelectCompetition' },
  },
  round: {
    label: 'vyx.admin.AnalyticsFilterModal.LblMission',
    chip: 'vyx.admin.AnalyticsFilterItem.Mission',
    column: 'vyx.admin.AnalyticsFilterModal.Name',
    needs: { keys: OPEN_ENVIRONMENTS, text: 'vyx.admin.AnalyticsFilterModal.MessageAlertSelectCompetition' },
  },
  group: {
    label: 'vyx.admin.AnalyticsFilterModal.LblGroup',
    chip: 'vyx.admin.AnalyticsFilterItem.Group',
    column: 'vyx.admin.AnalyticsFilterModal.Name',
    isTree: true,
  },
  user: {
    label: 'vyx.admin.AchievementForm.TabUser',
    chip: 'vyx.admin.AchievementForm.TabUser',
    column: 'vyx.admin.AnalyticsFilterModal.Name',
  },
  attemptStatus: {
    label: 'vyx.admin.AnalyticsFilterModal.LblStatusAttempt',
    chip: 'vyx.admin.AnalyticsFilterItem.AttemptStatus',
    column: 'vyx.admin.AnalyticsFilterModal.LblUserStatusColumnName',
    needs: { keys: ['round'], text: 'vyx.admin.AnalyticsFilterModal.MessageAlertSelectMission' },
    // The service has no status with the id 3.
    fixed: [
      { id: 1, name: 'vyx.admin.RoundFormAttempts.Status.Waiting' },
      { id: 2, name: 'vyx.admin.RoundFormAttempts.Status.Approved' },
      { id: 4, name: 'vyx.trackProgress.completed' },
      { id: 5, name: 'vyx.admin.RoundFormAttempts.Status.Running' },
      { id: 6, name: 'vyx.rousta.textstatus.NotStarted' },
      { id: 7, name: 'vyx.admin.RoundFormAttempts.Status.DoneLate' },
      { id: 8, name: 'vyx.admin.RoundFormAttempts.Status.Failed' },
    ],
  },
  userProfile: {
    label: 'vyx.admin.AnalyticsFilterModal.LblUserProfile',
    chip: 'vyx.admin.AnalyticsFilterItem.UserProfile',
    column: 'vyx.admin.AnalyticsFilterModal.LblUserProfileColumnName',
    fixed: [
      { id: 1, name: 'vyx.admin.AnalyticsFilterModal.LblUserProfileMandatory' },
      { id: 2, name: 'vyx.admin.AnalyticsFilterModal.LblUserProfileParticipate' },
      { id: 3, name: 'vyx.admin.AnalyticsFilterModal.LblUserProfileManager' },
    ],
  },
  adminProfile: {
    label: 'vyx.admin.AnalyticsFilterModal.LblAdminProfile',
    chip: 'vyx.admin.AnalyticsFilterItem.AdminProfile',
    column: 'vyx.admin.AnalyticsFilterModal.LblAdminProfileColumnName',
  },
  userStatus: {
    label: 'vyx.admin.AnalyticsFilterModal.LblUserStatus',
    chip: 'vyx.admin.AnalyticsFilterItem.UserStatus',
    column: 'vyx.admin.AnalyticsFilterModal.LblUserStatusColumnName',
    fixed: [
      { id: '1', name: 'vyx.admin.AnalyticsFilterModal.LblUserStatusActive' },
      { id: '0', name: 'vyx.admin.AnalyticsFilterModal.LblUserStatusInactive' },
    ],
  },
};

const dimensionByKey = new Map(
  (Object.keys(dimensions) as DimensionName[]).flatMap((name) =>
    Object.keys(dimensions[name].relations ?? { [name]: name }).map((key) => [key, name] as const),
  ),
);

/**
 * Finds the dimension that a filter's key belongs to: "track_finished" belongs to "track". Returns undefined
 * for a company's own field.
 */
export const dimensionOfKey = (key: string) => dimensionByKey.get(key);
