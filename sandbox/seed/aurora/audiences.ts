/*
 * Defines the demo target audience, which pairs a group criterion and an environment criterion
 * with one track, given under the `OBLIGED` profile. Both criteria repeat the audience's own id,
 * so the three values must change together.
 */
import type { TargetAudience } from '../../../src/admin/audience/targetAudiences';
import { OBLIGED } from '../../world/trackProfiles';

/**
 * Id of a group, used by the criterion of type `group`; the environment "Do grão à xícara" lists
 * the same number in its `group_ids`.
 */
const SHOPS = 12;
/**
 * Must equal the `competition_id` of "Do grão à xícara". It serves twice: as a criterion and as
 * the environment that holds the assigned track.
 */
const BEAN_TO_CUP = 201;
/**
 * The number is the environment's id followed by the track's two-digit place: 201 and 01 give
 * 20101, the track "Origem e colheita". If another track moves to first place, check this value.
 */
const ORIGIN = 20101;

/** People of the shops who take part in "Do grão à xícara" get its first track. */
export const AURORA_AUDIENCES: TargetAudience[] = [
  {
    target_audience_id: 1,
    name: 'Quem atende nas cafeterias',
    status: true,
    criterion_target_audience: [
      {
        target_audience_id: 1,
        entity_type_id: 'GR',
        entity_id: SHOPS,
        target_audience_criteria_type_id: 'group',
      },
      {
        target_audience_id: 1,
        entity_type_id: 'CP',
        entity_id: BEAN_TO_CUP,
        target_audience_criteria_type_id: 'competition',
      },
    ],
    criterion_target_audience_exception: [],
    target_audience_track_profile: [{ competition_id: BEAN_TO_CUP, track_id: ORIGIN, profile_id: OBLIGED }],
  },
];
