/*
 * Describes the classic company settings editor and hands the description to `companyEditor`.
 * `ELEMENTS` contributes what needs its own component or extra conditions, such as approvers,
 * mascots, pictures and custom code, each assigned to one of four tabs. `parts` adds the ranking
 * cache and the custom style sheet and script to what the editor handles. `followProfile` keeps
 * the profile settings consistent with the switch for the profile page.
 */
import type { FieldValues } from 'react-hook-form';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useTranslate } from '~/core/translation/translate';
import { customCssPart, customJsPart } from '../customCode/customCode';
import { InstanceFormCSS } from '../customCode/InstanceFormCSS';
import { InstanceFormJS } from '../customCode/InstanceFormJS';
import { approversElement } from './Approvers';
import { companyEditor } from './companyEditor';
import './InstanceForm.css';
import { Mascots } from './Mascots';
import { pictureElement } from './pictureElements';
import type { Place, PlacedElement } from './placed';
import { rankingCache } from './rankingCache';
import { CLASSIC } from './settingElements';

/** Settings that have no effect while people's profile page is switched off. */
const OF_PROFILE = [
  'enable_profile_update',
  'enable_achievements_view',
  'enable_blog_preview',
  'enable_coins_view',
  'enable_points_view',
  'enable_ranking_view',
  'enable_skills_view',
].map((id) => `${id}__enabled`);

/**
 * Switches the dependent settings off together with the profile page. It works in that direction
 * only: switching the page on again doesn't bring them back.
 */
function followProfile(values: FieldValues): FieldValues {
  // Only an explicit `false` counts. While the value is undefined, for instance because it isn't
  // loaded, the dependent settings stay untouched.
  if (values.enable_my_profile_view__enabled !== false) return values;
  // Picks just the settings that are on. With the page off, coins on and the blog preview off, the
  // result is a single pair that sets `enable_coins_view__enabled` to false; a setting missing
  // from the values isn't added.
  const off = OF_PROFILE.filter((field) => values[field]).map((field) => [field, false]);
  // Returns a new object and leaves the one passed in unchanged.
  return { ...values, ...Object.fromEntries(off) };
}

function TabsMessage() {
  const t = useTranslate();
  return (
    <p className="FormEngine__Field Tabs_Message">{t('vyx.admin.InstanceForm.EnableTabsOnMyProfile')}</p>
  );
}

/**
 * These two wrappers take no properties, so nothing that the form passes to an element's component
 * reaches the code editors.
 */
const StyleSheet = () => <InstanceFormCSS />;
const Script = () => <InstanceFormJS />;

/**
 * Shared by the four pictures below, which therefore appear on the same tab.
 */
const logo: Place = { tab: 'logo', at: [] };

/**
 * `at` and `group` place an element, while `element` describes what is shown there. An element
 * with a `component` has no `name` or `label` of its own, so `names` links the fields it edits to
 * a text, as with `customCss` and `CSS`. The mascots depend on another field: they need
 * `avatar_type__value` to be `mascote`. Pictures save themselves as soon as they are chosen,
 * unlike the checkbox for the ranking cache, which is an ordinary form field.
 */
const ELEMENTS: PlacedElement[] = [
  approversElement(
    { tab: 'general', at: [1], group: 'vyx.admin.settings.group.platformAccess' },
    {
      title: 'vyx.admin.InstanceForm.AuthorizedEmails',
      placeHolder: 'e-mails',
      help: 'vyx.admin.InstanceForm.AuthorizedEmailsHelper',
      helperTitle: 'vyx.admin.InstanceForm.AuthorizedEmailsHelperTitle',
    },
  ),
  {
    at: [4],
    group: 'vyx.admin.settings.group.avatar',
    element: {
      tab: 'general',
      component: Mascots,
      prerequisites: [{ field: 'avatar_type__value', value: 'mascote' }],
    },
  },
  {
    at: [10],
    group: 'vyx.admin.settings.group.ranking',
    element: {
      tab: 'general',
      type: 'Checkbox',
      name: 'enableRankingCache',
      label: 'vyx.admin.instanceSettings.EnableGroupRankingCache',
      help: 'vyx.admin.instanceSettings.EnableGroupRankingCacheHelp',
    },
  },
  {
    at: [11, 9],
    group: 'vyx.admin.settings.group.myprofile',
    element: { tab: 'general', component: TabsMessage },
  },
  pictureElement('profileLogo', logo, {
    label: 'vyx.admin.InstanceForm.ProfileLogo',
    help: 'vyx.admin.InstanceForm.ProfileLogoInstanceHelp',
  }),
  pictureElement('logoInstance', logo, {
    label: 'vyx.admin.InstanceForm.LogoInstance',
    help: 'vyx.admin.InstanceForm.LogoInstanceHelp',
  }),
  pictureElement('backgroundInstance', logo, {
    label: 'vyx.admin.InstanceForm.InstanceBackground',
    help: 'vyx.admin.instanceForm.backgroundSize',
    templateLibraryFiles: undefined,
  }),
  pictureElement('faviconInstance', logo, {
    label: 'vyx.admin.InstanceForm.InstanceFavicon',
    help: 'vyx.admin.InstanceForm.FaviconSize',
    convertToFormat: 'jpg',
    previewWidth: 96,
    previewHeight: 96,
  }),
  { at: [], element: { tab: 'appearance', component: StyleSheet, names: { customCss: 'CSS' } } },
  {
    at: [],
    element: {
      tab: 'plugins',
      component: Script,
      names: { customJs: 'JavaScript' },
      // The comparison with `true` means that the script editor is also withheld when the setting
      // is undefined, not only when it is switched off.
      isOffered: (state) => selectInstanceSettingEnabled(state, 'enable_plugin_tab') === true,
    },
  },
];

/**
 * The classic settings editor. Companies with the setting `enable_new_settings_screen` use `InstanceFormV2`
 * instead.
 */
export default companyEditor({
  command: 'instance/edit',
  block: 'InstanceForm',
  generation: CLASSIC,
  tabs: {
    general: { label: 'vyx.admin.InstanceForm.General' },
    logo: { label: 'vyx.admin.InstanceForm.Logo' },
    appearance: { label: 'vyx.admin.InstanceForm.Appearance' },
    plugins: { label: 'vyx.admin.InstanceForm.Plugins' },
  },
  parts: [rankingCache, customCssPart, customJsPart],
  elements: ELEMENTS,
  follow: followProfile,
});
