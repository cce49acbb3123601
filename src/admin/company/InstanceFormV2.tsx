/*
 * Puts together the V2 settings editor from three lists of placed elements, one for each tab.
 * `companyEditor` mixes these lists with the elements it makes from the stored settings, so a
 * position in `at` counts among the positions of those settings. The elements only show and edit
 * values; data stored apart from the settings is loaded and saved by the entries in `parts`, which
 * must therefore stay in step with the lists. The rows of a separate editor come from `managed`,
 * which returns a label and a button as two elements.
 */
import { useTranslate } from '~/core/translation/translate';
import { ToggleSwitch } from '~/shell/ui/inputs/ToggleSwitch';
import { customCssPart } from '../customCode/customCode';
import { InstanceFormCSS } from '../customCode/InstanceFormCSS';
import { SMALL_SWITCH } from '../kit/form/elements';
import { approversElement } from './Approvers';
import { CustomizeWithZenu } from './CustomizeWithZenu';
import { companyEditor } from './companyEditor';
import './InstanceForm.css';
import { languagePart } from './languages';
import { legalElements, legalParts, missingText } from './legalTexts';
import { managed } from './ManageButton';
import { Mascots } from './Mascots';
import { pictureElement } from './pictureElements';
import type { Place, PlacedElement } from './placed';
import { V2 } from './settingElements';

/** A locked switch: Portuguese is always offered. */
function NativeLanguage() {
  // `checked` and `disabled` are constants, so the switch looks the same whatever the company has
  // stored.
  const t = useTranslate();
  return (
    <ToggleSwitch
      name="language_pt_br"
      customClass="FormEngine__Field"
      size="xs"
      orientation="left"
      label={t('vyx.admin.instanceFormV2.Portuguese')}
      help={t('vyx.admin.instanceFormV2.NativeLanguage')}
      checked
      disabled
    />
  );
}

/**
 * Position and group that the language rows share: `languages(3)` gives `at: [2, 3]`. The return
 * type leaves out `element`, so the compiler makes each row supply its own.
 */
const languages = (place: number): Omit<PlacedElement, 'element'> => ({
  at: [2, place],
  group: 'vyx.admin.instanceFormV2.Languages',
});
/**
 * `as const` keeps the type of `tab` at the literal 'general'. Widened to a plain string, it would
 * no longer fit an element's tab when spread into a row.
 */
const toggle = { tab: 'general', ...SMALL_SWITCH } as const;

/**
 * The mascot pictures depend on two form fields of one setting, `avatar_type`: its value must be
 * 'mascote' and it must be enabled. The language switches use the same field names as the
 * checkboxes in the separate language editor.
 */
const GENERAL: PlacedElement[] = [
  {
    at: [1],
    group: 'vyx.admin.settings.group.avatar',
    element: {
      tab: 'general',
      component: Mascots,
      prerequisites: [
        { field: 'avatar_type__value', value: 'mascote' },
        { field: 'avatar_type__enabled', value: true },
      ],
    },
  },
  { ...languages(1), element: { tab: 'general', component: NativeLanguage } },
  {
    ...languages(2),
    element: {
      ...toggle,
      name: 'language_es_es',
      label: 'vyx.admin.instanceFormV2.Spanish',
      help: 'vyx.admin.instanceFormV2.SpanishHelp',
    },
  },
  {
    ...languages(3),
    element: {
      ...toggle,
      name: 'language_en_us',
      label: 'vyx.admin.instanceFormV2.English',
      help: 'vyx.admin.instanceFormV2.EnglishHelp',
    },
  },
];

/**
 * An element takes a component but no props for it, so the flag is bound in this wrapper. It is
 * made once, outside any render, because React would mount the style editor anew for a component
 * made during a render.
 */
const StyleSheet = () => <InstanceFormCSS newIntanceSettingsScreen />;

/**
 * The four pictures and both rows for the colours get this same position, so only their order in
 * the list tells them apart.
 */
const images: Place = {
  tab: 'appearance',
  at: [1],
  group: 'vyx.admin.settings.group.InstanceImages',
};

/**
 * `managed` is spread because it returns two rows, and both are hidden from people who may not
 * open the colour editor. The style sheet row has a component instead of a field name and a label,
 * so `names` links its field `customCss` to a caption.
 */
const APPEARANCE: PlacedElement[] = [
  { at: [0], element: { tab: 'appearance', component: CustomizeWithZenu } },
  pictureElement('backgroundInstance', images, {
    label: 'vyx.admin.instanceFormV2.InstanceBackground',
    help: 'vyx.admin.instanceFormV2.BackgroundSizeHelp',
    hideInput: true,
  }),
  pictureElement('logoInstance', images, {
    label: 'vyx.admin.instanceFormV2.LogoInstance',
    help: 'vyx.admin.instanceFormV2.LogoInstanceHelp',
    hideInput: true,
  }),
  pictureElement('profileLogo', images, {
    label: 'vyx.admin.instanceFormV2.ProfileLogo',
    help: 'vyx.admin.instanceFormV2.ProfileLogoInstanceHelp',
    hideInput: true,
  }),
  pictureElement('faviconInstance', images, {
    label: 'vyx.admin.instanceFormV2.favicon',
    help: 'vyx.admin.instanceFormV2.FaviconSizeHelp',
    hideInput: true,
  }),
  ...managed(images, {
    label: 'vyx.admin.instanceFormV2.ManageInstanceColorsLabel',
    help: 'vyx.admin.instanceFormV2.ManageInstanceColorsHelp',
    button: 'vyx.admin.instanceFormV2.ManageInstanceColorsBtnText',
    command: 'instance/manageColors/edit',
  }),
  {
    at: [3],
    group: 'vyx.admin.instanceFormV2.CssPlugin',
    element: { tab: 'appearance', component: StyleSheet, names: { customCss: 'CSS' } },
  },
];

/**
 * The pairs in `at` place these rows between settings: [2, 6] puts the approvers in the second
 * group. `legalElements` already carry their own places. They belong with `legalParts` and
 * `missingText` below, so change the three together.
 */
const SECURITY: PlacedElement[] = [
  ...managed(
    { tab: 'security', at: [1, 2], group: 'vyx.admin.settings.group.platformAccess' },
    {
      label: 'vyx.admin.instanceFormV2.EnableAccessRestrictionForAuthorizedIps',
      help: 'vyx.admin.instanceFormV2.EnableAccessRestrictionForAuthorizedIpsHelp',
      button: 'vyx.admin.instanceFormV2.Whitelist',
      command: 'allowList/all',
    },
  ),
  approversElement(
    { tab: 'security', at: [2, 6], group: 'vyx.admin.settings.group.Authentication' },
    {
      title: 'vyx.admin.instanceFormV2.AuthorizedEmails',
      placeHolder: 'vyx.admin.instanceFormV2.Select',
      help: 'vyx.admin.instanceFormV2.AuthorizedEmailsHelp',
      helperTitle: 'vyx.admin.instanceFormV2.AuthorizedEmailsHelperTitle',
      customClass: 'InstanceFormV2__EnableTwoFactorAuthenticationAdmins',
    },
  ),
  ...legalElements,
];

/**
 * The V2 settings editor, for companies with the setting `enable_new_settings_screen`. People can also
 * change languages and pictures here, and open the legal texts.
 */
export default companyEditor({
  command: 'instancev2/edit',
  block: 'InstanceFormV2',
  generation: V2,
  tabs: {
    general: { label: 'vyx.admin.instanceFormV2.General' },
    appearance: { label: 'vyx.admin.instanceFormV2.Appearance' },
    security: { label: 'vyx.admin.instanceFormV2.Security' },
  },
  parts: [languagePart, customCssPart, ...legalParts],
  elements: [...GENERAL, ...APPEARANCE, ...SECURITY],
  // Runs only if `missingApprovers` has found nothing to refuse. It needs the state as well as the
  // values, because the form knows only whether a text is switched on, not whether it has been
  // written.
  check: (values, { state }) => missingText(values, state),
});
