/*
 * Defines the classic editor for a track: a list of form fields, and the conversions between the
 * stored record and the form. Many fields depend on the chosen type, the thumbnail switch or the
 * certificate. A stored track passes through read into the form, a new one begins with start, and
 * send builds the record to save. read and send belong together: the form has no certificate
 * switch, so read hides a certificate that is switched off and send puts it back.
 */
import { selectResult } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { TRACK_TYPES } from '~/data/trackTypes';
import { recordEditor } from '../kit/editors/recordEditor';
import type { FormElement, FormPrerequisite } from '../kit/form/elements';
import { sanitizeClassicTrack } from './cleaning';
import { TrackFormTypeCustomHtml } from './TrackFormTypeCustomHtml';
import { TrackFormTypeLibrary } from './TrackFormTypeLibrary';
import { trackRow } from './trackRecord';
import type { TrackValues } from './tracks';
import { changeType, classicPictureField, PAGE_NAMES } from './trackTypeFields';

type Element = FormElement<TrackValues>;

const LIST: FormPrerequisite<TrackValues> = { field: 'type_id', value: TRACK_TYPES.TRACK_TYPE_LIST };
/**
 * For options that matter only to a list with its thumbnails switched on, so both conditions are
 * named.
 */
const PICTURES: FormPrerequisite<TrackValues>[] = [LIST, { field: 'allow_thumbnail', value: true }];
/**
 * A new track has no track_id yet, so a field with this condition stays out of its form. That is
 * why start sets status itself.
 */
const STORED: FormPrerequisite<TrackValues> = { field: 'track_id' };

const TYPES = [
  { value: TRACK_TYPES.TRACK_TYPE_LIBRARY, label: 'vyx.admin.TrackForm.TypeLibrary' },
  { value: TRACK_TYPES.TRACK_TYPE_LIST, label: 'vyx.admin.TrackForm.TypeList' },
  { value: TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML, label: 'vyx.admin.TrackForm.TypeCustom' },
];

/**
 * Types that only the V2 track form offers. This classic form lists such a type only if the track
 * already has it.
 */
const V2_TYPES = [
  { value: TRACK_TYPES.TRACK_TYPE_ICONS, label: 'vyx.admin.TrackFormV2.TypeIcons' },
  { value: TRACK_TYPES.TRACK_TYPE_GALLERY, label: 'vyx.admin.TrackFormV2.GalleryList' },
];

/**
 * Reads the type from the stored record and not from the form, so the extra option stays in the
 * list while the administrator tries other types. A stored gallery gets four options, the three of
 * TYPES and the gallery; a new track gets just the three.
 */
function useTypes() {
  const stored = useAppSelector((state) => selectResult(state, 'track__inEditor')?.type_id);
  return { options: [...TYPES, ...V2_TYPES.filter(({ value }) => value === stored)] };
}

/**
 * An element with a component draws its own inputs. Its checks entry has to be the name under
 * which that component registers its value with useController, as library_track_id and
 * UploadedImage are, since the validation rule hangs on that name.
 */
const elements: Element[] = [
  {
    type: 'InputText',
    name: 'description',
    label: 'vyx.admin.TrackForm.TrackName',
    required: true,
    maxLength: 100,
  },
  {
    type: 'Select',
    name: 'type_id',
    label: 'vyx.admin.TrackForm.TrackType',
    required: true,
    options: TYPES,
    useProps: useTypes,
    onChange: changeType,
    gridSize: 50,
  },
  {
    component: TrackFormTypeLibrary,
    checks: 'library_track_id',
    names: { library_track_id: 'vyx.admin.TrackFormTypeLibrary.SelectLibrary' },
    prerequisites: [{ field: 'type_id', value: TRACK_TYPES.TRACK_TYPE_LIBRARY }],
  },
  {
    component: TrackFormTypeCustomHtml,
    checks: 'UploadedImage',
    names: PAGE_NAMES,
    prerequisites: [{ field: 'type_id', value: TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML }],
  },
  { ...classicPictureField, prerequisites: [LIST] },
  {
    type: 'Checkbox',
    name: 'expand_list_width',
    label: 'vyx.admin.TrackForm.ExpandListWidth',
    help: 'vyx.admin.TrackForm.ExpandListWidthHelp',
    prerequisites: [LIST],
  },
  {
    type: 'Checkbox',
    name: 'expand_list_height',
    label: 'vyx.admin.TrackForm.ExpandListHeight',
    help: 'vyx.admin.TrackForm.ExpandListHeightHelp',
    prerequisites: [LIST],
  },
  {
    type: 'Checkbox',
    name: 'allow_back_button',
    label: 'vyx.admin.TrackFormV2.backButton',
    help: 'vyx.admin.TrackForm.ShowDisplayBackButton',
  },
  {
    type: 'InputAddress',
    name: 'back_button_url',
    takesRoutes: true,
    label: 'vyx.admin.TrackForm.BackButtonUrl',
    help: 'vyx.admin.TrackForm.BackButtonUrlHelp',
    prerequisites: [{ field: 'allow_back_button', value: true }],
  },
  {
    type: 'Checkbox',
    name: 'allow_thumbnail',
    label: 'vyx.admin.TrackForm.AllowThumbnail',
    help: 'vyx.admin.TrackForm.AllowThumbnailHelp',
    prerequisites: [LIST],
  },
  {
    type: 'Checkbox',
    name: 'show_competition_name_on_track_title',
    label: 'vyx.admin.TrackForm.ShowCompetitionNameOnTrackTitleLabel',
    help: 'vyx.admin.TrackForm.ShowCompetitionNameOnTrackTitleHelp',
    prerequisites: PICTURES,
  },
  {
    type: 'Checkbox',
    name: 'show_mission_name',
    label: 'vyx.admin.TrackForm.ShowMissionName',
    help: 'vyx.admin.TrackForm.ShowMissionNameHelp',
    prerequisites: PICTURES,
  },
  {
    type: 'Checkbox',
    name: 'show_mission_date',
    label: 'vyx.admin.TrackForm.ShowMissionDate',
    help: 'vyx.admin.TrackForm.ShowMissionDateHelp',
    prerequisites: PICTURES,
  },
  {
    type: 'Checkbox',
    name: 'show_mission_status',
    label: 'vyx.admin.TrackForm.ShowMissionStatus',
    help: 'vyx.admin.TrackForm.ShowMissionStatusHelp',
    prerequisites: PICTURES,
  },
  {
    type: 'Checkbox',
    name: 'allow_dark_mode',
    label: 'vyx.admin.TrackForm.AllowDarkMode',
    help: 'vyx.admin.TrackForm.AllowDarkModeHelp',
    prerequisites: PICTURES,
  },
  {
    type: 'Checkbox',
    name: 'enable_line_wrapping_of_modules',
    label: 'vyx.admin.TrackForm.EnableLineWrappingModules',
    help: 'vyx.admin.TrackForm.EnableLineWrappingModulesHelper',
    prerequisites: PICTURES,
  },
  {
    type: 'RecordSelect',
    name: 'certificate_id',
    of: 'certificateId',
    label: 'vyx.admin.TrackForm.Certificate',
    // This form has no separate switch for the certificate, so the choice sets it: choosing
    // certificate 1 turns enable_track_certificate on, and clearing the select turns it off. send
    // relies on this flag to tell a removed certificate from one that was hidden all along.
    onChange: (certificate, form) => form.setValue('enable_track_certificate', Boolean(certificate)),
  },
  {
    type: 'Checkbox',
    name: 'enable_linkedin_button',
    label: 'vyx.admin.TrackForm.EnableLinkedinButton',
  },
  {
    type: 'Select',
    name: 'certificate_view_rule',
    label: 'vyx.admin.TrackFormV2.CertificateViewRule',
    help: 'vyx.admin.TrackForm.CertificateViewRuleHelper',
    options: [
      { value: 'all_rounds_completed', label: 'vyx.admin.TrackForm.CertificateViewRuleAllRoundsCompleted' },
      { value: 'all_rounds_approved', label: 'vyx.admin.TrackForm.CertificateViewRuleAllRoundsApproved' },
    ],
    prerequisites: [{ field: 'certificate_id' }],
  },
  {
    type: 'RichText',
    name: 'certificate_content',
    label: 'vyx.admin.TrackForm.programContent',
    maxLength: 100,
    prerequisites: [{ field: 'certificate_id' }],
  },
  {
    type: 'Checkbox',
    name: 'is_visible',
    label: 'vyx.admin.TrackForm.IsVisible',
    help: 'vyx.admin.TrackForm.IsVisibleHelp',
    gridSize: 50,
  },
  {
    type: 'Checkbox',
    name: 'is_main',
    label: 'vyx.admin.TrackForm.MainTrack',
    help: 'vyx.admin.TrackForm.MainTrackHelp',
    gridSize: 50,
  },
  { type: 'InputNumber', name: 'order', label: 'vyx.admin.TrackForm.Order', gridSize: 50 },
  {
    type: 'Checkbox',
    name: 'status',
    label: 'vyx.admin.TrackForm.Status',
    gridSize: 50,
    prerequisites: [STORED],
  },
];

/**
 * trackRow is spread first so that the read below replaces its read, which is still called for the
 * other values.
 */
export default recordEditor({
  ...trackRow,
  block: 'TrackForm',
  elements,
  // Shows a certificate that is switched off as none. A record with certificate_id 1 and the
  // switch off opens with an empty select; the id isn't lost, because send takes it from the store
  // again.
  read: (track): TrackValues => ({
    ...trackRow.read(track),
    certificate_id: track.enable_track_certificate ? track.certificate_id : null,
  }),
  // The values a new track begins with. competitionId comes from the editor's address as text, so
  // '201' becomes 201. No type is set here; the type select is a required field.
  start: ({ competitionId }) => ({
    competition_id: Number(competitionId),
    status: true,
    is_visible: true,
    ranking_icon: 'default',
    show_mission_name: true,
    show_mission_date: true,
    show_mission_status: true,
    enable_line_wrapping_of_modules: true,
    enable_linkedin_button: true,
    enable_track_certificate: false,
    certificate_view_rule: 'all_rounds_completed',
  }),
  send(track, { state, userId: modifiedBy }) {
    const stored = selectResult(state, 'track__inEditor');
    // Most tracks have a stored certificate that is switched off. This form then hides the certificate, and
    // saving must not remove it.
    const isLeft = !track.enable_track_certificate && !stored?.enable_track_certificate;
    // The order of the spreads counts, because the stored id has to land on top of the null that
    // read put into the form. With a stored id of 1, the switch off and nothing chosen, isLeft is
    // true and 1 is sent. With the switch on and the select then cleared, isLeft is false and the
    // cleaned form values go out unchanged.
    return {
      ...sanitizeClassicTrack(track),
      ...(isLeft && { certificate_id: stored?.certificate_id }),
      modifiedBy,
    };
  },
});
