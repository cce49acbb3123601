/*
 * Defines the V2 editor for a track, with tabs for general data, appearance, modules and
 * audiences. Besides the track it loads the competition, the modules and the audiences into the
 * store, where the name field and the tab counters get their data. read and start fill the form;
 * send cleans the values and adds who changed them. Two rules shape the code: a library track is
 * handled as a customhtml track, and the display switches depend on whether the track is or
 * becomes a gallery.
 */
import type { UseFormReturn } from 'react-hook-form';
import { selectCertificates } from '~/core/certificates/certificates';
import { loadCompetition, selectCompetition } from '~/core/environment/environment';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectResult, selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { TRACK_TYPES } from '~/data/trackTypes';
import { loadTargetAudiencesOfTrack } from '../audience/targetAudiences';
import { recordEditor } from '../kit/editors/recordEditor';
import type { SideLoad } from '../kit/editors/useRecordLoads';
import { type Around, type FormElement, type FormPrerequisite, SMALL_SWITCH } from '../kit/form/elements';
import { writeInto } from '../kit/form/writeInto';
import { isScreenOffered } from '../rights';
import { RoundsOfTrack } from '../rounds/RoundList';
import { loadAllRounds } from '../rounds/rounds';
import { ALL_SHOWN, sanitizeTrack } from './cleaning';
import { TrackAudiences } from './TrackAudiences';
import { TrackFormV2TypeCustomHtml } from './TrackFormTypeCustomHtml';
import { TrackRecertification } from './TrackRecertification';
import { nameAndPlace, trackRow } from './trackRecord';
import type { TrackValues } from './tracks';
import { changeType, PAGE_NAMES, pictureField } from './trackTypeFields';

type Tab = 'general' | 'appearance' | 'modules' | 'links';
type Element = FormElement<TrackValues, Tab>;
/**
 * The names of the track's boolean fields. -? keeps undefined out of the resulting union, and
 * NonNullable lets in booleans that may also be null or undefined. status qualifies, while
 * description resolves to never and drops out, so toggle can't be given a text field.
 */
type SwitchName = {
  [Name in keyof TrackValues]-?: NonNullable<TrackValues[Name]> extends boolean ? Name : never;
}[keyof TrackValues];

const GALLERY: FormPrerequisite<TrackValues> = { field: 'type_id', value: TRACK_TYPES.TRACK_TYPE_GALLERY };
/**
 * Unlike the classic form, this one has a switch for the certificate, and the certificate fields
 * depend on it. Those that describe a chosen certificate ask for certificate_id as well.
 */
const CERTIFICATE: FormPrerequisite<TrackValues> = { field: 'enable_track_certificate', value: true };

/**
 * Builds a small switch for one boolean field. Without further arguments prerequisites is an empty
 * list, so the switch has no condition, as with status; the gallery options pass GALLERY as
 * theirs.
 */
const toggle = (
  tab: Tab,
  name: SwitchName,
  label: string,
  help: string,
  ...prerequisites: FormPrerequisite<TrackValues>[]
): Element => ({
  tab,
  ...SMALL_SWITCH,
  name,
  label,
  help,
  prerequisites,
});

/**
 * The competition of the track, loaded into an entry for editors. The same flag goes to
 * loadCompetition here and to selectCompetition below, so the name is read from the copy that was
 * loaded here.
 */
const environmentOfTrack: SideLoad = {
  entity: 'competition__inEditor',
  // Without a competitionId in the address there is nothing to ask for, so undefined is returned
  // and no request is made.
  load: (customerId, { competitionId }) =>
    competitionId ? loadCompetition(customerId, competitionId, true) : undefined,
};
/**
 * The name belongs to the competition and not to the track. Both read and start add it, so the
 * disabled field at the top of the form has a value for stored and new tracks alike.
 */
const environmentName = (state: StoreState) => ({ environment_name: selectCompetition(state, true).name });

/**
 * The certificate section opens in two steps: the switch brings up the select, and a chosen
 * certificate brings up the viewing rule, the program content and the additional text. The
 * LinkedIn and notification switches depend on the first step alone.
 */
const general: Element[] = [
  {
    tab: 'general',
    type: 'InputText',
    name: 'environment_name',
    label: 'vyx.admin.TrackFormV2.Environment',
    help: 'vyx.admin.TrackFormV2.EnvironmentHelp',
    disabled: true,
  },
  {
    tab: 'general',
    type: 'InputText',
    name: 'description',
    label: 'vyx.admin.TrackFormV2.TrackName',
    help: 'vyx.admin.TrackFormV2.TrackNameHelp',
    placeholder: 'vyx.admin.TrackFormV2.TrackNamePlaceholder',
    required: true,
    maxLength: 100,
  },
  {
    tab: 'general',
    type: 'InputNumber',
    name: 'order',
    label: 'vyx.admin.TrackFormV2.Order',
    help: 'vyx.admin.TrackFormV2.OrderHelp',
    gridSize: 60,
  },
  toggle('general', 'status', 'vyx.admin.TrackFormV2.Status', 'vyx.admin.TrackFormV2.StatusHelp'),
  toggle('general', 'is_visible', 'vyx.admin.TrackFormV2.IsVisible', 'vyx.admin.TrackFormV2.IsVisibleHelp'),
  toggle('general', 'is_main', 'vyx.admin.TrackFormV2.MainTrack', 'vyx.admin.TrackFormV2.MainTrackHelp'),
  { tab: 'general', heading: 'vyx.admin.TrackFormV2.CertificateSection' },
  toggle(
    'general',
    'enable_track_certificate',
    'vyx.admin.TrackFormV2.EnableTrackCertificate',
    'vyx.admin.TrackFormV2.EnableTrackCertificateHelp',
  ),
  {
    tab: 'general',
    type: 'RecordSelect',
    name: 'certificate_id',
    of: 'certificateId',
    customClass: 'TrackFormV2--TrackFormCertificate',
    label: 'vyx.admin.TrackFormV2.SelectCertificate',
    help: 'vyx.admin.TrackFormV2.SelectCertificateHelp',
    prerequisites: [CERTIFICATE],
  },
  {
    tab: 'general',
    type: 'Select',
    name: 'certificate_view_rule',
    label: 'vyx.admin.TrackFormV2.CertificateViewRule',
    help: 'vyx.admin.TrackFormV2.CertificateViewRuleHelper',
    options: [
      { value: 'all_rounds_completed', label: 'vyx.admin.TrackForm.CertificateViewRuleAllRoundsCompleted' },
      { value: 'all_rounds_approved', label: 'vyx.admin.TrackForm.CertificateViewRuleAllRoundsApproved' },
    ],
    prerequisites: [CERTIFICATE, { field: 'certificate_id' }],
  },
  {
    tab: 'general',
    type: 'RichText',
    name: 'certificate_content',
    label: 'vyx.admin.TrackFormV2.ProgramContent',
    maxLength: 100,
    prerequisites: [CERTIFICATE, { field: 'certificate_id' }],
  },
  {
    tab: 'general',
    type: 'InputText',
    name: 'certificate_additional_field_text',
    label: 'vyx.admin.TrackFormV2.AdditionalFieldText',
    maxLength: 100,
    prerequisites: [CERTIFICATE, { field: 'certificate_id' }],
  },
  toggle(
    'general',
    'enable_linkedin_button',
    'vyx.admin.TrackFormV2.EnableLinkedinButton',
    'vyx.admin.TrackFormV2.EnableLinkedinButtonHelp',
    CERTIFICATE,
  ),
  toggle(
    'general',
    'enable_send_notification_certificate_available',
    'vyx.admin.TrackFormV2.EnableSendingEmailNotificationWhenReceivingCertificate',
    'vyx.admin.TrackFormV2.EnableSendingEmailNotificationWhenReceivingCertificateHelp',
    CERTIFICATE,
  ),
];

/**
 * Has no entry for library tracks. Without the translation in typeOf, the select would hold a
 * value that none of its options has.
 */
const TYPES = [
  { value: TRACK_TYPES.TRACK_TYPE_ICONS, label: 'vyx.admin.TrackFormV2.TypeIcons' },
  { value: TRACK_TYPES.TRACK_TYPE_LIST, label: 'vyx.admin.TrackFormV2.ListaTopics' },
  { value: TRACK_TYPES.TRACK_TYPE_GALLERY, label: 'vyx.admin.TrackFormV2.GalleryList' },
  { value: TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML, label: 'vyx.admin.TrackFormV2.TypeCustom' },
];

/**
 * Tracks of the type "library" show a page from the platform's library. This form doesn't offer that type, so
 * it shows them as "customhtml", the type for a company's own pages.
 */
const typeOf = ({ type_id }: TrackValues) =>
  type_id === TRACK_TYPES.TRACK_TYPE_LIBRARY ? TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML : type_id;

/**
 * Takes the names from ALL_SHOWN, so an option added there is also covered by changeToType.
 * Object.keys is typed as string[], hence the cast.
 */
const DISPLAY = Object.keys(ALL_SHOWN) as (keyof typeof ALL_SHOWN)[];

/**
 * A track that becomes a gallery starts with all display options on, whatever was stored for its other type.
 */
function changeToType(type: unknown, form: UseFormReturn<TrackValues>, around: Around) {
  // The shared handling of a type change comes first, so that the display values written below
  // have the last word.
  changeType(type, form, around);
  // A stored gallery already has display choices of its own. The loop below must not replace them
  // with ALL_SHOWN when the administrator leaves the type and comes back to it.
  if (around.stored.type_id === TRACK_TYPES.TRACK_TYPE_GALLERY) return;
  // Take a track stored as a list with show_mission_name false: choosing gallery writes true, and
  // choosing list again writes the stored false back. Merely trying out the gallery thus leaves no
  // trace in these switches.
  const display = type === TRACK_TYPES.TRACK_TYPE_GALLERY ? ALL_SHOWN : around.stored;
  for (const name of DISPLAY) writeInto(form, name, display[name]);
}

/**
 * pictureField stands here twice, with different labels and with conditions that exclude each
 * other: lists and icons get the first, galleries the second, and a customhtml track gets neither.
 * The display switches further down carry the GALLERY condition.
 */
const appearance: Element[] = [
  {
    tab: 'appearance',
    type: 'Select',
    name: 'type_id',
    label: 'vyx.admin.TrackFormV2.TrackType',
    help: 'vyx.admin.TrackFormV2.TrackTypeHelp',
    required: true,
    options: TYPES,
    onChange: changeToType,
  },
  {
    tab: 'appearance',
    component: TrackFormV2TypeCustomHtml,
    checks: 'UploadedImage',
    names: PAGE_NAMES,
    prerequisites: [{ field: 'type_id', value: TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML }],
  },
  {
    ...pictureField,
    tab: 'appearance',
    label: 'vyx.admin.TrackFormV2.BackgroundImageTrackList',
    prerequisites: [
      { field: 'type_id', multipleValues: [TRACK_TYPES.TRACK_TYPE_LIST, TRACK_TYPES.TRACK_TYPE_ICONS] },
    ],
  },
  {
    ...pictureField,
    tab: 'appearance',
    label: 'vyx.admin.TrackFormV2.backgroundImageTrackGallery',
    prerequisites: [GALLERY],
  },
  toggle(
    'appearance',
    'allow_back_button',
    'vyx.admin.TrackFormV2.backButton',
    'vyx.admin.TrackFormV2.ShowDisplayBackButton',
  ),
  {
    tab: 'appearance',
    type: 'InputAddress',
    name: 'back_button_url',
    takesRoutes: true,
    label: 'vyx.admin.TrackFormV2.customLinkBack',
    help: 'vyx.admin.TrackFormV2.customLinkBackHelp',
    placeholder: 'vyx.admin.TrackFormV2.InsertTheDesiredLink',
    prerequisites: [{ field: 'allow_back_button', value: true }],
  },
  toggle(
    'appearance',
    'show_competition_name_on_track_title',
    'vyx.admin.TrackFormV2.ShowCompetitionNameOnTrackTitleLabel',
    'vyx.admin.TrackFormV2.ShowCompetitionNameOnTrackTitleHelp',
    GALLERY,
  ),
  toggle(
    'appearance',
    'show_mission_name',
    'vyx.admin.TrackFormV2.ShowMissionName',
    'vyx.admin.TrackForm.ShowMissionNameHelp',
    GALLERY,
  ),
  toggle(
    'appearance',
    'show_mission_date',
    'vyx.admin.TrackFormV2.ShowMissionDate',
    'vyx.admin.TrackFormV2.ShowMissionDateHelp',
    GALLERY,
  ),
  toggle(
    'appearance',
    'show_mission_status',
    'vyx.admin.TrackFormV2.ShowMissionStatus',
    'vyx.admin.TrackFormV2.ShowMissionStatusHelp',
    GALLERY,
  ),
  toggle(
    'appearance',
    'enable_line_wrapping_of_modules',
    'vyx.admin.TrackFormV2.EnableLineWrappingModules',
    'vyx.admin.TrackFormV2.EnableLineWrappingModulesHelper',
    GALLERY,
  ),
  toggle(
    'appearance',
    'allow_dark_mode',
    'vyx.admin.TrackFormV2.AllowDarkMode',
    'vyx.admin.TrackFormV2.AllowDarkModeHelp',
    GALLERY,
  ),
];

/**
 * Tells a stored track from a new one by whether the store holds a record for the editor. Modules,
 * audiences and recertification need a stored track that they can belong to.
 */
const isStored = (state: StoreState) => !!selectResult(state, 'track__inEditor');
/**
 * Recertification has a screen of its own, so its section also depends on whether that screen is
 * offered. The heading and the component share this test, so neither appears without the other.
 */
const isRenewable = (state: StoreState) =>
  isStored(state) && isScreenOffered(state, 'manageRecertification/edit');

/** Sections of the form that only a stored track has. */
const ofStored: Element[] = [
  { tab: 'general', heading: 'vyx.admin.TrackFormV2.Recertification', isOffered: isRenewable },
  { tab: 'general', component: TrackRecertification, isOffered: isRenewable },
  { tab: 'modules', component: RoundsOfTrack, isOffered: isStored },
  { tab: 'links', component: TrackAudiences, isOffered: isStored },
];

/** Shows in the tabs how many modules and audiences the track has. */
function useTabs() {
  // Reads the entries that needs fills below, so the counters follow the store and change when a
  // module or an audience is added to or removed from it.
  const modules = useAppSelector((state) => selectResults(state, 'roundsAll').length);
  const links = useAppSelector((state) => selectResults(state, 'targetAudiences').length);
  return { modules: { count: modules }, links: { count: links } };
}

/**
 * needs extends the list of trackRow. Setting it after the spread without repeating trackRow.needs
 * would drop the loads that the track's own values depend on.
 */
export default recordEditor({
  ...trackRow,
  needs: [
    ...trackRow.needs,
    environmentOfTrack,
    {
      entity: 'roundsAll',
      // A new track has no trackId and so no modules to fetch; undefined skips the request. The
      // audiences below follow the same rule.
      load: (customerId, { trackId }) => (trackId ? loadAllRounds(customerId, { trackId }) : undefined),
    },
    {
      entity: 'targetAudiences',
      load: (customerId, { trackId }) =>
        trackId ? loadTargetAudiencesOfTrack(customerId, trackId) : undefined,
    },
  ],
  elements: [...general, ...appearance, ...ofStored],
  tabs: {
    general: { label: 'vyx.admin.TrackFormV2.TabGeneral' },
    appearance: { label: 'vyx.admin.TrackFormV2.TabAppearance' },
    modules: { label: 'vyx.admin.TrackFormV2.TabModule' },
    links: { label: 'vyx.admin.TrackFormV2.TabLinks' },
  },
  useTabs,
  // The order matters: type_id comes last so that it replaces the stored type, and a library track
  // opens as customhtml, which the select can show.
  read: (track, state): TrackValues => ({
    ...trackRow.read(track),
    ...environmentName(state),
    type_id: typeOf(track),
  }),
  // A new track begins as a gallery, so ALL_SHOWN is added to match, just as changeToType does for
  // a track that becomes one. If the starting type is changed, the display values need another
  // look too. competitionId is text from the address, so '201' becomes 201.
  start: ({ competitionId }, state) => ({
    ...nameAndPlace(state),
    ...environmentName(state),
    competition_id: Number(competitionId),
    type_id: TRACK_TYPES.TRACK_TYPE_GALLERY,
    status: true,
    is_visible: true,
    certificate_view_rule: 'all_rounds_completed',
    enable_linkedin_button: true,
    enable_send_notification_certificate_available: true,
    ...ALL_SHOWN,
  }),
  send(track, { state, userId: modifiedBy }) {
    const stored = selectResult(state, 'track__inEditor');
    // The stored type passes through typeOf as well, so that it is given in the same terms as the
    // form's type. A stored library track is customhtml on both sides, and saving it untouched
    // doesn't look like a change of type. For a new track this argument is undefined.
    return { ...sanitizeTrack(track, selectCertificates(state), stored && typeOf(stored)), modifiedBy };
  },
  // Reports new tracks to the analytics with their type, for example 'Trilha do tipo: gallery'.
  // For a track that already exists the list is empty, so an edit adds no further step.
  also: ({ type_id }, { isNew, once }) =>
    isNew
      ? [
          once('told', async (dispatch) =>
            dispatch(trackAnalyticsEvent('Trilhas', `Trilha do tipo: ${type_id}`)),
          ),
        ]
      : [],
  opens: 'trackV2/edit',
});
