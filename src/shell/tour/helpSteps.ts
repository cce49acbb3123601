/*
 * Chooses the steps of the page help. A fixed list pairs selectors with text keys and, where
 * necessary, with features that must be on. `helpSteps` keeps the entries whose element is shown
 * and whose features are all enabled in the given state, in the order of the list, which is thus
 * the order of the tour. The result holds for that moment only, as it depends on the elements then
 * on the page.
 */
import { selectCompetitionSettingEnabled, selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { isShown } from './isShown';

/**
 * The keys are the names allowed in `needs`, so a misspelt feature fails the type check. The
 * functions take the state when the steps are chosen, and only for elements that are shown.
 */
const FEATURES = {
  gamification: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_gamification_itens'),
  // Needed together with `gamification` for the first column of the rating: if either is off, that
  // step is left out.
  position: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_user_ranking_position'),
  points: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_user_points'),
  // Both settings must be on. With `enable_coins` on and `enable_user_coins` off, the step for the
  // coins is left out.
  coins: (state: StoreState) =>
    selectCompetitionSettingEnabled(state, 'enable_coins') &&
    selectCompetitionSettingEnabled(state, 'enable_user_coins'),
  // Looks at the environment's setting alone, for the store button in the footer bar. The button
  // in the side menu uses `store`, which has other conditions.
  environmentStore: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_orvane_store'),
  // The company's new environment screen is a precondition: without it the result is false, even
  // if both store settings are on. With it, one store setting is enough, the environment's or the
  // company's. The comparison with `true` counts a missing company setting as off.
  store: (state: StoreState) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen') === true &&
    (selectCompetitionSettingEnabled(state, 'enable_orvane_store') ||
      selectInstanceSettingEnabled(state, 'enable_orvane_store') === true),
  achievements: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_achievements'),
  // Used for two buttons, in the header and in the footer bar, which are separate steps with their
  // own texts.
  ranking: (state: StoreState) => selectCompetitionSettingEnabled(state, 'enable_user_ranking'),
};

/**
 * An entry of the help. Several entries may share a text, as the desktop and mobile badges do,
 * because only those whose element is shown become steps.
 */
interface HelpStep {
  /**
   * Selector of the explained element. If several elements match, the first one in the document
   * decides whether the step appears, even if it is hidden and a later one isn't.
   */
  target: string;
  /**
   * Translation key, not the text itself; `TourHelp` translates it when it draws the tour.
   */
  text: string;
  /** features of the environment without which the step is left out */
  needs?: (keyof typeof FEATURES)[];
}

/** Elements that the help explains, on any page. */
const HELP_STEPS: HelpStep[] = [
  { target: '.UserAvatar', text: 'vyx.help.comp1' },
  { target: '.UserRating__body__col1', text: 'vyx.help.comp2', needs: ['gamification', 'position'] },
  { target: '.UserRating__body__col2', text: 'vyx.help.comp3', needs: ['points'] },
  { target: '.UserRating__body__col3', text: 'vyx.help.comp4', needs: ['coins'] },
  { target: '#SideMenu__footer__btn-store', text: 'vyx.help.comp5', needs: ['store'] },
  { target: '#SideMenu__footer__btn-achievement', text: 'vyx.help.comp6', needs: ['achievements'] },
  { target: '#Header__btn-mission', text: 'vyx.help.comp7' },
  { target: '#Header__btn-leaderboard', text: 'vyx.help.comp8', needs: ['ranking'] },
  { target: '.Track', text: 'vyx.help.comp9' },
  { target: '.TrackMenu__button', text: 'vyx.help.comp10' },
  { target: '#NavbarFooter__home', text: 'vyx.help.navbar1' },
  { target: '#NavbarFooter__track', text: 'vyx.help.navbar2' },
  { target: '#NavbarFooter__leaderboard', text: 'vyx.help.navbar3', needs: ['ranking'] },
  { target: '#NavbarFooter__achievements', text: 'vyx.help.navbar4', needs: ['achievements'] },
  { target: '#NavbarFooter__store', text: 'vyx.help.navbar5', needs: ['environmentStore'] },
  { target: '.Leaderboard', text: 'vyx.help.leaderboard1' },
  { target: '.ItemStore', text: 'vyx.help.store1' },
  { target: '.ItemStore__body__tab', text: 'vyx.help.store2' },
  { target: '.ItemStore__body', text: 'vyx.help.store3' },
  { target: '.ItemStore__body__preview', text: 'vyx.help.store4' },
  { target: '.Achievements', text: 'vyx.help.achievements1' },
  { target: '.HomeHeader__profilepicture__h1', text: 'vyx.help.home1' },
  { target: '.HomeHeader__badge-leaderboard-desktop', text: 'vyx.help.home2' },
  { target: '.HomeHeader__badge-leaderboard-mobile', text: 'vyx.help.home2' },
  { target: '.HomeHeader__badge-score', text: 'vyx.help.home3' },
  { target: '.HomeHeader__badge-coins', text: 'vyx.help.home4' },
  { target: '.BlockCompetition', text: 'vyx.help.home5' },
  { target: '.BlockSkill', text: 'vyx.help.home6' },
  { target: '.BlockLeaderboard', text: 'vyx.help.home7' },
  { target: '.BlockAchievements', text: 'vyx.help.home8' },
  { target: '.ActivityHeader__title', text: 'vyx.help.round1' },
  { target: '.ActivityHeader__col1', text: 'vyx.help.round2' },
  { target: '.Activity__main__body', text: 'vyx.help.round3' },
  { target: '.Activity__main__footer__col2', text: 'vyx.help.round4' },
  { target: '.ProgressRing', text: 'vyx.help.round5' },
  { target: '.ActivitySideMenu__progress', text: 'vyx.help.round6' },
  { target: '.ActivitySideMenu__list__body', text: 'vyx.help.round7' },
  { target: '.ActivitySideMenu__list__footer', text: 'vyx.help.round8' },
];

/** Finds the steps of the help whose elements are on the current page. */
export const helpSteps = (state: StoreState) =>
  HELP_STEPS.filter(
    ({ target, needs = [] }) => isShown(target) && needs.every((feature) => FEATURES[feature](state)),
  );
