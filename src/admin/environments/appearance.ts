import type { PlacedRow } from './arrangement';
import { menuLink, pictureElements } from './pictures';
import { headingRow, switchRow } from './rows';

/** Fields for the pictures and structure of an environment. */
export const appearanceRows: PlacedRow[] = [
  headingRow('appearance', [1, 0], 'vyx.admin.CompetitionFormV2.ImagesSection'),
  ...pictureElements.map((element, place): PlacedRow => ({ at: [1, place + 1], element })),
  headingRow('appearance', [2, 0], 'vyx.admin.CompetitionFormV2.AppearanceAndStructureSection'),
  switchRow('appearance', [2, 1], {
    name: 'show_side_menu__enabled',
    label: 'vyx.admin.CompetitionFormV2.ShowSideMenuLabel',
    help: 'vyx.admin.CompetitionFormV2.ShowSideMenuHelp',
  }),
  switchRow('appearance', [2, 2], {
    name: 'enable_competition_menu_management__enabled',
    customClass: 'CompetitionFormV2__InputWithButton',
    label: 'vyx.admin.CompetitionFormV2.MenuManagementLabel',
    help: 'vyx.admin.CompetitionFormV2.MenuManagementHelp',
  }),
  { at: [2, 3], element: menuLink('vyx.admin.CompetitionFormV2.ManageMenuLabel') },
  switchRow('appearance', [3, 2], {
    name: 'allow_title_in_activity__enabled',
    label: 'vyx.admin.CompetitionFormV2.AllowTitleInActivityEnabled',
    help: 'vyx.admin.CompetitionFormV2.AllowTitleInActivityEnabledHelp',
  }),
  switchRow('appearance', [], {
    name: 'show_grouped_tracks__enabled',
    label: 'vyx.admin.CompetitionFormV2.ShowGroupedTracks',
    help: 'vyx.admin.CompetitionFormV2.ShowGroupedTracksHelp',
  }),
  switchRow('appearance', [], {
    name: 'display_full_screen_height__enabled',
    label: 'vyx.admin.CompetitionFormV2.DisplayFullScreenHeight',
    help: 'vyx.admin.CompetitionFormV2.DisplayFullScreenHeightHelp',
  }),
  switchRow('appearance', [], {
    name: 'display_full_screen_width__enabled',
    label: 'vyx.admin.CompetitionFormV2.DisplayFullScreenWidth',
    help: 'vyx.admin.CompetitionFormV2.DisplayFullScreenWidthHelp',
  }),
];
