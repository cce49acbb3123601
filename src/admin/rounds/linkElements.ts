/*
 * Lists the fields that pick a link's target as a chain: the kind of target, then the competition,
 * the track and the round. A field appears once its prerequisites hold, and a change clears the
 * choices that depend on it, so that no track or round of another competition stays behind. The
 * two exported prerequisites divide modules by is_link_module_type.
 */
import { useWatch } from 'react-hook-form';
import type { FormElement, FormPrerequisite } from '../kit/form/elements';
import type { RoundValues } from './roundValues';

export const IS_LINK: FormPrerequisite<RoundValues> = { field: 'is_link_module_type', value: true };
/**
 * A value that was never set counts as an ordinary module, so undefined must be listed beside
 * false.
 */
export const IS_PLAIN: FormPrerequisite<RoundValues> = {
  field: 'is_link_module_type',
  multipleValues: [false, undefined],
};

/**
 * A hook, since it watches the form: the selects for track and round get the ids chosen so far,
 * and get new ones when either changes.
 */
const useTarget = () => {
  const [competitionId, trackId] = useWatch<RoundValues, ['competition_url_id', 'track_url_id']>({
    name: ['competition_url_id', 'track_url_id'],
  });
  return { within: { competitionId, trackId } };
};

/** Fields for choosing the place to which a module leads, if the module is only a link. */
export const linkElements: FormElement<RoundValues, 'general'>[] = [
  {
    tab: 'general',
    type: 'Select',
    name: 'link_type_selected',
    customClass: 'RoundFormV2_Link_Type_Select',
    label: 'vyx.admin.RoundForm.LinkTo',
    required: true,
    // Another kind of target clears all three ids. Otherwise a round chosen earlier would stay in
    // the form after a switch to track, although its field is no longer shown.
    onChange(_, form) {
      for (const target of ['competition_url_id', 'track_url_id', 'round_url_id'] as const)
        form.setValue(target, null);
    },
    options: [
      { value: '', label: 'vyx.admin.RoundForm.SelectLinkType' },
      { value: 'competition', label: 'vyx.admin.RoundForm.Competition' },
      { value: 'track', label: 'vyx.admin.RoundForm.Track' },
      { value: 'round', label: 'vyx.admin.RoundForm.Round' },
    ],
    prerequisites: [IS_LINK],
  },
  {
    tab: 'general',
    type: 'RecordSelect',
    name: 'competition_url_id',
    customClass: 'RoundFormV2_RoundLink_Filter',
    of: 'competitionId',
    label: 'vyx.admin.RoundForm.SelectCompetition',
    required: true,
    // Both are cleared here, because a track and a round belong to the competition chosen before.
    onChange(_, form) {
      form.setValue('track_url_id', null);
      form.setValue('round_url_id', null);
    },
    prerequisites: [IS_LINK, { field: 'link_type_selected' }],
  },
  {
    tab: 'general',
    type: 'RecordSelect',
    name: 'track_url_id',
    customClass: 'RoundFormV2_RoundLink_Filter',
    of: 'trackId',
    label: 'vyx.admin.RoundForm.SelectTrack',
    required: true,
    useProps: useTarget,
    onChange: (_, form) => form.setValue('round_url_id', null),
    prerequisites: [
      IS_LINK,
      { field: 'link_type_selected', multipleValues: ['track', 'round'] },
      { field: 'competition_url_id' },
    ],
  },
  {
    tab: 'general',
    type: 'RecordSelect',
    name: 'round_url_id',
    customClass: 'RoundFormV2_RoundLink_Filter',
    of: 'roundId',
    label: 'vyx.admin.RoundForm.SelectRound',
    required: true,
    useProps: useTarget,
    prerequisites: [IS_LINK, { field: 'link_type_selected', value: 'round' }, { field: 'track_url_id' }],
  },
];
