/*
 * Builds the ordered list of fields on the general tab of the module form, and offers two
 * predicates on the open track that decide about pictures. The fields are plain data:
 * prerequisites tie them to values in the form, such as is_link_module_type, and isOffered ties
 * them to the store state. Whatever passes through ofPlain is limited to ordinary modules, while
 * the name, the order and the switches for status and visible carry no such condition. The order
 * of the array matters, as linkElements and scoringElements are spread into it at their places.
 */
import { selectResult } from '~/core/store/entities';
import type { StoreState } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { TRACK_TYPES } from '~/data/trackTypes';
import { type FormElement, SMALL_SWITCH } from '../kit/form/elements';
import { IS_LINK, IS_PLAIN, linkElements } from './linkElements';
import { ModuleLinkWarning } from './ModuleLinkWarning';
import { endFault, moveEnd } from './period';
import { hasRoundInEditor } from './roundRow';
import type { RoundElement, RoundValues } from './roundValues';
import { scoringElements } from './scoringElements';

/**
 * Counts from 1 and pads to two digits: a count of 10 with the name thumbnail and the ending png
 * gives thumbnail01.png to thumbnail10.png. The names are only put together here, so the count has
 * to match the pictures that exist.
 */
const numbered = (path: string, name: string, count: number, ending: string) =>
  Array.from({ length: count }, (_, place) => ({
    path,
    filename: `${name}${String(place + 1).padStart(2, '0')}.${ending}`,
  }));

/** The platform's own pictures for the cards of modules. */
const ROUND_PICTURES = [
  ...numbered('_base/thumbnails', 'thumbnail', 10, 'png'),
  ...numbered('_system/rounds', 'round-background-', 8, 'jpg'),
];

/** Whether the module's track is a gallery. Galleries always show pictures of their modules. */
export const isInGallery = (state: StoreState) =>
  selectResult(state, 'track__inEditor')?.type_id === TRACK_TYPES.TRACK_TYPE_GALLERY;

/** Whether the module's track is a list that shows pictures of its modules. */
export function isInPicturedList(state: StoreState) {
  const track = selectResult(state, 'track__inEditor');
  // The strict comparison with true also covers a missing track and a track without this setting,
  // both of which give false. Only after it has held is type_id read, which is why that needs no
  // optional chaining. A gallery gives false here even if it allows thumbnails, since isInGallery
  // answers for those.
  return track?.allow_thumbnail === true && track.type_id === TRACK_TYPES.TRACK_TYPE_LIST;
}

/**
 * Returns a copy with the condition for ordinary modules placed before the element's own
 * prerequisites, which all stay in force. The element that was passed in is left unchanged, so
 * scoringElements can also be used without this condition.
 */
const ofPlain = (element: RoundElement): RoundElement => ({
  ...element,
  prerequisites: [IS_PLAIN, ...(element.prerequisites ?? [])],
});

/** Fields for a module's name and, if the module is only a link, for the place to which it leads. */
const nameElements: FormElement<RoundValues, 'general'>[] = [
  {
    tab: 'general',
    type: 'RadioGroup',
    name: 'is_link_module_type',
    label: 'vyx.admin.RoundFormV2.ModuleType',
    help: 'vyx.admin.RoundFormV2.ModuleTypeHelp',
    options: [
      { value: false, label: 'vyx.admin.RoundFormV2.ModuleTraditional' },
      { value: true, label: 'vyx.admin.RoundFormV2.ModuleLink' },
    ],
    // Offered only while no module is in the editor, so this field can't turn an existing module
    // into a link or back.
    isOffered: (state) => !hasRoundInEditor(state),
  },
  { tab: 'general', component: ModuleLinkWarning, prerequisites: [IS_LINK] },
  {
    tab: 'general',
    type: 'InputText',
    name: 'name',
    label: 'vyx.admin.RoundFormV2.ModuleName',
    help: 'vyx.admin.RoundFormV2.ModuleNameHelp',
    placeholder: 'vyx.admin.RoundFormV2.PlaceholderModuleName',
    required: true,
    maxLength: 200,
  },
  ...linkElements,
];

/** The picture on the module's card. */
export const pictureElement: FormElement<RoundValues, 'general'> = {
  tab: 'general',
  type: 'InputMediaLibrary',
  name: 'thumbnail',
  customClass: 'RoundFormV2__MediaLibrary',
  label: 'vyx.admin.RoundFormV2.Thumbnail',
  help: 'vyx.admin.RoundFormV2.ThumbnailHelp',
  path: 'rodada',
  called: 'rodada_thumb',
  extensions: FILE_EXTENSIONS.images.extensions,
  templateLibraryFiles: ROUND_PICTURES,
  showMediaLibrary: true,
  showFullUrl: true,
  hideInput: true,
  previewWidth: 55,
  previewHeight: 55,
};

/**
 * Fields of the general tab. Modules that are only links to another place have just a name, a target and a
 * picture.
 */
export const generalElements: RoundElement[] = [
  ...nameElements,
  { ...pictureElement, isOffered: isInGallery },
  ...(
    [
      {
        tab: 'general',
        type: 'InputDateTime',
        name: 'start_date',
        label: 'vyx.admin.RoundFormV2.StartDate',
        help: 'vyx.admin.RoundFormV2.StartDateHelp',
        onChange: moveEnd,
        showTimeSelect: true,
        gridSize: 50,
      },
      {
        tab: 'general',
        type: 'InputDateTime',
        name: 'end_date',
        label: 'vyx.admin.RoundFormV2.EndDate',
        help: 'vyx.admin.RoundFormV2.EndDateHelp',
        check: endFault,
        showTimeSelect: true,
        gridSize: 50,
      },
      {
        tab: 'general',
        type: 'InputNumber',
        name: 'workload',
        label: 'vyx.admin.RoundFormV2.Workload',
        help: 'vyx.admin.RoundFormV2.WorkloadHelp',
        min: 0,
        maxLength: 9,
        gridSize: 50,
      },
    ] satisfies RoundElement[]
  ).map(ofPlain),
  {
    tab: 'general',
    type: 'InputNumber',
    name: 'order',
    label: 'vyx.admin.RoundFormV2.Order',
    help: 'vyx.admin.RoundFormV2.OrderHelp',
    min: 0,
    gridSize: 50,
  },
  ofPlain({
    tab: 'general',
    type: 'InputText',
    name: 'external_code',
    label: 'vyx.admin.RoundFormV2.ExternalCode',
    help: 'vyx.admin.RoundFormV2.ExternalCodeHelp',
  }),
  {
    tab: 'general',
    ...SMALL_SWITCH,
    name: 'status',
    label: 'vyx.admin.RoundFormV2.Active',
    help: 'vyx.admin.RoundFormV2.ActiveHelp',
  },
  {
    tab: 'general',
    ...SMALL_SWITCH,
    name: 'visible',
    label: 'vyx.admin.RoundFormV2.Visible',
    help: 'vyx.admin.RoundFormV2.VisibleHelp',
  },
  ...scoringElements.map(ofPlain),
];
