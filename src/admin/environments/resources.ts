import type { PlacedRow } from './arrangement';
import { editorLink } from './EditorLinkButton';
import { gamificationRows } from './gamification';
import { headingRow, partRow, sectionRow, switchRow, usePartOfGame } from './rows';

/** Fields for the resources that learners have besides tracks, such as help. */
export const resourceRows: PlacedRow[] = [
  sectionRow([0, 0], 'vyx.admin.CompetitionFormV2.ResourcesSection'),
  partRow('resources', [1, 1], 'vyx.ui.help'),
  switchRow('resources', [1, 1], {
    name: 'show_help_on_first_access__enabled',
    label: 'vyx.admin.CompetitionFormV2.ShowHelpOnFirstAccess',
    help: 'vyx.admin.CompetitionFormV2.ShowHelpOnFirstAccessHelp',
  }),
  partRow('resources', [2, 1], 'vyx.admin.CompetitionFormV2.BlogSection'),
  switchRow('resources', [2, 2], {
    name: 'enable_blog__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.EnableBlogEnabled',
    help: 'vyx.admin.CompetitionFormV2.EnableBlogEnabledHelp',
  }),
  {
    at: [2, 3],
    element: {
      tab: 'resources',
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageBlog',
        command: 'blog/all',
        event: 'Recursos - Gerenciar Blog',
        needs: 'enable_blog__enabled',
      }),
    },
  },
  partRow('resources', [3, 1], 'vyx.admin.CompetitionFormV2.DirectChannelSection'),
  switchRow('resources', [3, 2], {
    name: 'enable_direct_channel__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.EnableDirectChannelEnabled',
    help: 'vyx.admin.CompetitionFormV2.EnableDirectChannelEnabledHelp',
  }),
  {
    at: [3, 3],
    element: {
      tab: 'resources',
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageDirectChannel',
        command: 'wiki/edit',
        event: 'Recursos - Gerenciar Canal direto',
        needs: 'enable_direct_channel__enabled',
      }),
    },
  },
  partRow('resources', [4, 0], 'vyx.admin.CompetitionFormV2.ComplementaryMaterialSection'),
  switchRow('resources', [4, 1], {
    name: 'show_custom_menu__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.EnableComplementaryMaterialEnabled',
    help: 'vyx.admin.CompetitionFormV2.EnableComplementaryMaterialEnabledHelp',
  }),
  {
    at: [4, 2],
    element: {
      tab: 'resources',
      ...editorLink({
        label: 'vyx.admin.CompetitionFormV2.ManageComplementaryMaterial',
        command: 'matcomp/all',
        event: 'Recursos - Gerenciar Material complementar',
        needs: 'show_custom_menu__enabled',
      }),
    },
  },
  partRow('resources', [5, 0], 'vyx.admin.CompetitionFormV2.ScoreSection'),
  switchRow('resources', [5, 1], {
    name: 'enable_user_points__enabled',
    label: 'vyx.admin.CompetitionFormV2.EnableUserPoints',
    help: 'vyx.admin.CompetitionFormV2.EnableUserScoresHelp',
    useProps: usePartOfGame,
  }),
  switchRow('resources', [5, 2], {
    name: 'allow_partial_score__enabled',
    label: 'vyx.admin.CompetitionFormV2.AllowPartialScore',
    help: 'vyx.admin.CompetitionFormV2.AllowPartialScoreHelp',
    useProps: usePartOfGame,
  }),
  ...gamificationRows,
];

/** Fields for the best-practice channel, shown only to companies with such posts. */
export const bestPracticesRows: PlacedRow[] = [
  headingRow('resources', [12, 1], 'vyx.admin.CompetitionFormV2.BestPracticesSection'),
  switchRow('resources', [12, 2], {
    name: 'enable_best_practices_channel__enabled',
    label: 'vyx.admin.CompetitionFormV2.EnableBestPracticesChannelEnabled',
  }),
];
