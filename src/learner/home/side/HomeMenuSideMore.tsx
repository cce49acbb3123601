/*
 * Fills one section of the home page's side menu with up to three blocks: ranking, achievements
 * and skills. The company's settings from the store decide which of them appear, and the ranking
 * also depends on the device. A block that is switched off is not rendered at all, so the requests
 * it would start on mounting are not sent either.
 */
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { firstOf, useOwnEnvironments } from '~/core/environment/ownEnvironments';
import { type SettingsMap, selectInstanceSettings } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { InstanceSettingId } from '~/data/settingIds';
import { PageParts } from '~/shell/loading/PageParts';
import { addressOf } from '../../places';
import { BlockAchievements } from '../blocks/BlockAchievements';
import { BlockSkill } from '../blocks/BlockSkill';
import { SideRanking } from './SideRanking';

/**
 * Whether the company shows skills. Companies with `enable_new_environment_screen` have a separate setting
 * for this.
 */
function hasSkills(settings: SettingsMap<InstanceSettingId>) {
  // With the new environment screen, `enable_skills` decides alone, even if the profile view is
  // off. Without it, both the profile view and the skills view must be on.
  if (settings.enable_new_environment_screen?.enabled) return settings.enable_skills?.enabled;
  return settings.enable_my_profile_view?.enabled && settings.enable_skills_view?.enabled;
}

/** The company's ranking, and the learner's achievements and skills. */
export function HomeMenuSideMore() {
  const t = useTranslate();
  const settings = useAppSelector(selectInstanceSettings);
  // The profile view acts as a main switch: while it is off, ranking and achievements stay hidden
  // whatever their own settings say. Skills do not go through this check, because `hasSkills` has
  // a case that ignores the profile view.
  const isOn = (id: InstanceSettingId) => settings.enable_my_profile_view?.enabled && settings[id]?.enabled;
  const hasRanking = isOn('enable_flag_to_show_ranking_on_my_profile') && isOn('enable_general_ranking');
  // Without an environment there is no id to build an address from, so the achievements block gets
  // no `seeAllAt`.
  const competitionId = firstOf(useOwnEnvironments());
  return (
    <div className="MenuSide__Container MenuSide__More">
      <PageParts>
        {hasRanking && !isNativeApp() && !isTouchDevice() && <SideRanking />}
        {isOn('enable_achievements_view') && (
          <div className="MenuSide__Achievements">
            <BlockAchievements
              title={t('vyx.admin.HomeMenuSideMain.Achievements')}
              numOfAchievements={5}
              hasSwitch
              seeAllAt={competitionId ? addressOf('achievements', { competitionId }) : undefined}
            />
          </div>
        )}
        {hasSkills(settings) && (
          <div className="MenuSide__Skills">
            <BlockSkill title={t('vyx.admin.HomeMenuSideMain.Skills')} />
          </div>
        )}
      </PageParts>
    </div>
  );
}
