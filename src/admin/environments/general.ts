import type { PlacedRow } from './arrangement';
import { headingRow, switchRow, usePartOfGame } from './rows';

/** Fields for an environment's name and its position among others. */
export const nameRows: PlacedRow[] = [
  {
    at: [1, 1],
    element: {
      tab: 'general',
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.CompetitionFormV2.EnvironmentName',
      help: 'vyx.admin.CompetitionFormV2.EnvironmentNameHelp',
      helpCustomClass: 'Help--bottom',
      placeholder: 'vyx.admin.CompetitionFormV2.PlaceholderEnvironmentName',
      required: true,
      maxLength: 100,
      testId: 'CompetitionFormV2__Name',
    },
  },
  {
    at: [1, 2],
    element: {
      tab: 'general',
      type: 'TextArea',
      name: 'description',
      label: 'vyx.admin.CompetitionFormV2.EnvironmentDescription',
      help: 'vyx.admin.CompetitionFormV2.EnvironmentDescriptionHelp',
      placeholder: 'vyx.admin.CompetitionFormV2.PlaceholderEnvironmentDescription',
      rows: 2,
      testId: 'CompetitionFormV2__Description',
    },
  },
  switchRow('general', [1, 4], {
    name: 'initial_competition',
    label: 'vyx.admin.CompetitionFormV2.InitialCompetition',
    help: 'vyx.admin.CompetitionFormV2.InitialCompetitionHelp',
  }),
  {
    at: [1, 6],
    element: {
      tab: 'general',
      type: 'InputNumber',
      name: 'order',
      customClass: 'CompetitionFormV2__InputWithMargin',
      label: 'vyx.admin.CompetitionFormV2.EnvironmentOrder',
      help: 'vyx.admin.CompetitionFormV2.EnvironmentOrderHelp',
      gridSize: 60,
    },
  },
];

/** Fields for who sees an environment and who may use it. */
export const accessRows: PlacedRow[] = [
  switchRow('general', [1, 3], {
    name: 'available',
    label: 'vyx.admin.CompetitionFormV2.EnvironmentActive',
    help: 'vyx.admin.CompetitionFormV2.EnvironmentActiveHelp',
  }),
  switchRow('general', [1, 5], {
    name: 'is_visible',
    label: 'vyx.admin.CompetitionFormV2.EnvironmentVisible',
    help: 'vyx.admin.CompetitionFormV2.EnvironmentVisibleHelp',
  }),
  headingRow('general', [2, 0], 'vyx.admin.CompetitionFormV2.AccessSection'),
  switchRow('general', [2, 1], {
    name: 'allow_late_answer__enabled',
    customClass: 'FormEngine__Field--fixSize',
    label: 'vyx.admin.CompetitionFormV2.PointsTaskOverdueAccess',
    help: 'vyx.admin.CompetitionFormV2.PointsTaskOverdueAccessHelp',
  }),
  switchRow('general', [2, 1], {
    name: 'allow_score_for_late_answer__enabled',
    customClass: 'FormEngine__Field--fixSize',
    label: 'vyx.admin.CompetitionFormV2.AllowScoreForLateAnswer',
    help: 'vyx.admin.CompetitionFormV2.AllowScoreForLateAnswerHelp',
    within: ['allow_late_answer__enabled'],
    useProps: usePartOfGame,
  }),
  switchRow('general', [2, 2], {
    name: 'enable_alert_go_track__enabled',
    customClass: 'FormEngine__Field--fixSize',
    label: 'vyx.admin.CompetitionFormV2.EnableAlertGoTrack',
    help: 'vyx.admin.CompetitionFormV2.EnableAlertGoTrackHelp',
  }),
  switchRow('general', [2, 3], {
    name: 'allow_exempt_users_access_activities__enabled',
    customClass: 'FormEngine__Field--fixSize',
    label: 'vyx.admin.CompetitionFormV2.PointsTaskUserDispensed',
    help: 'vyx.admin.CompetitionFormV2.PointsTaskUserDispensedHelp',
  }),
];
