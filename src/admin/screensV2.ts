/*
 * Swaps a screen command for its V2 counterpart when the company has enabled the matching setting,
 * and otherwise leaves it as it is.
 */
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import type { InstanceSettingId } from '~/data/settingIds';

/** V2 versions of screens, by the company setting that enables them. */
const V2_SCREENS: Partial<Record<InstanceSettingId, Partial<Record<EditorCommand, EditorCommand>>>> = {
  enable_new_environment_screen: {
    'competition/all': 'competitionV2/all',
    'competition/add': 'competitionV2/add',
    'competition/edit': 'competitionV2/edit',
    'competition/menu': 'competitionV2/menu',
    'competition/addTemplate': 'competitionV2/addTemplate',
    'track/all': 'trackV2/all',
    'track/add': 'trackV2/add',
    'track/edit': 'trackV2/edit',
    'round/add': 'roundV2/add',
    'round/edit': 'roundV2/edit',
  },
  enable_new_settings_screen: { 'instance/edit': 'instancev2/edit' },
};

/** The version of a screen that the signed-in person's company uses. */
export function screenInUse(state: StoreState, command: EditorCommand): EditorCommand {
  // No command is listed under two settings, so the order of the settings doesn't affect the
  // result.
  for (const [setting, v2Commands] of Object.entries(V2_SCREENS)) {
    const other = v2Commands[command];
    // With enable_new_environment_screen on, 'track/all' becomes 'trackV2/all'. Object.entries
    // types keys as plain strings, hence the cast.
    if (other && selectInstanceSettingEnabled(state, setting as InstanceSettingId)) return other;
  }
  // Also reached by 'round/all', which has no counterpart, and by V2 commands themselves.
  return command;
}
