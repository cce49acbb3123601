/*
 * Configures the record editor for audiences. A stored audience passes through `valuesOf` into
 * form values, the name field and `Rule` edit these, `losses` compares them with the stored record
 * to warn of consequences, and `send` builds the body to save. Reading and sending mirror each
 * other: `profile_id` is called `game_profile_id` within the form, and missing lists become empty
 * ones.
 */
import { difference } from 'es-toolkit';
import { selectResult, selectResults } from '~/core/store/entities';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import type { Message } from '../kit/editors/askFirst';
import { recordEditor } from '../kit/editors/recordEditor';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { loadGroups } from '../people/groups';
import type { UserTrackProfile } from '../people/trackProfiles/trackProfiles';
import { type AudienceCriterion, areEqualCriteria } from './criteria';
import { TargetAudienceCriteria } from './TargetAudienceCriteria';
import { TargetAudienceTrackProfiles } from './TargetAudienceTrackProfiles';
import { loadTargetAudiences, type TargetAudience } from './targetAudiences';

export interface AudienceValues {
  /**
   * Missing for an audience that has not been saved yet; `losses` and `send` tell new from
   * existing by it.
   */
  target_audience_id?: number;
  name: string;
  criterion_target_audience: AudienceCriterion[];
  criterion_target_audience_exception: AudienceCriterion[];
  /**
   * A row may lack a profile while it is being edited. Such rows count neither as given tracks nor
   * as part of a save.
   */
  target_audience_track_profile: (UserTrackProfile & { competition_id?: number })[];
}

function Notice() {
  const t = useTranslate();
  return (
    <div className="FormEngine__Field">
      <MessageAlert type="info">
        {t('vyx.admin.TargetAudienceForm.Warning')}
        <br />
        {t('vyx.admin.TargetAudienceForm.WarningJobTimeFirst')}{' '}
        <b>{t('vyx.admin.TargetAudienceForm.WarningJobTimeMinutes')}</b>{' '}
        {t('vyx.admin.TargetAudienceForm.WarningJobTimeLast')}
      </MessageAlert>
    </div>
  );
}

/**
 * Takes no props, because the criteria are read from and written to the surrounding form. Its
 * entry in `elements` therefore lists the names of the values it covers.
 */
function Rule() {
  return (
    <div className="FormEngine__Field TargetAudienceFormWrapped__container">
      <TargetAudienceCriteria />
      <TargetAudienceTrackProfiles />
    </div>
  );
}

/** Picks the fields of a criterion that a save sends; the service returns further ones. */
const keptOf = (criterion: AudienceCriterion, target_audience_id?: number): AudienceCriterion => {
  // A property that isn't listed here is not sent. A new one that must be saved has to be added
  // both here and to the result.
  const { entity_id, entity_type_id, filter_key, attribute_id, start_value, end_value, label } = criterion;
  const { target_audience_criteria_type_id } = criterion;
  return {
    target_audience_id,
    entity_id,
    entity_type_id,
    filter_key,
    attribute_id,
    target_audience_criteria_type_id,
    start_value,
    end_value,
    label,
  };
};

/**
 * The lists are filled in because the form's components read their length and map over them
 * without a check. `send` turns `game_profile_id` back into `profile_id`.
 */
const valuesOf = (audience: TargetAudience): AudienceValues => ({
  ...audience,
  criterion_target_audience: audience.criterion_target_audience ?? [],
  criterion_target_audience_exception: audience.criterion_target_audience_exception ?? [],
  target_audience_track_profile: (audience.target_audience_track_profile ?? []).map(
    ({ profile_id, ...track }) => ({ ...track, game_profile_id: profile_id }),
  ),
});

/**
 * Uses the same condition as `send`, so that the warning counts just the tracks that a save would
 * contain.
 */
const tracksOf = ({ target_audience_track_profile }: AudienceValues) =>
  target_audience_track_profile
    .filter(({ game_profile_id }) => game_profile_id)
    .map(({ track_id }) => track_id);

/**
 * Tells that people lose tracks by other criteria, or because the audience no longer gives these tracks.
 */
function losses(values: AudienceValues, { state }: SaveContext): Message[] {
  // A new audience has no stored record, so nobody can lose anything and no warning is given.
  const record = values.target_audience_id && selectResult(state, 'targetAudience');
  if (!record) return [];
  const stored = valuesOf(record);
  // Counts stored tracks that are gone from the form; added ones don't matter. With tracks 3, 5
  // and 8 stored and 5 and 9 in the form, the count is 2.
  const count = difference(tracksOf(stored), tracksOf(values)).length;
  // Each list is compared with its own stored counterpart, so moving a criterion from inclusions
  // to exceptions counts as a change.
  const areSame = (['criterion_target_audience', 'criterion_target_audience_exception'] as const).every(
    (list) => areEqualCriteria(stored[list], values[list]),
  );
  // Both warnings can appear together. Changed criteria matter only if the stored audience gives
  // tracks; the second message carries the count for its text.
  return [
    ...(!areSame && tracksOf(stored).length > 0 ? ['vyx.admin.TargetAudienceForm.CriteriaLoss'] : []),
    ...(count ? [['vyx.admin.TargetAudienceForm.TrackLoss', { count }] satisfies Message] : []),
  ];
}

/**
 * Ties the functions above to the editor. Groups are declared as needed data, and `start` gives a
 * new audience empty lists, so the form's components never meet a missing one.
 */
const AudienceEditor = recordEditor({
  form: 'editorTargetAudienceForm',
  block: 'TargetAudienceForm__main',
  entity: 'targetAudience',
  param: 'targetAudienceId',
  path: 'targetAudience',
  id: 'target_audience_id',
  findNew: { by: 'name', list: (customerId) => loadTargetAudiences(customerId) },
  needs: [{ entity: 'groups', load: (customerId) => loadGroups(customerId, { status: true }) }],
  read: valuesOf,
  start: {
    name: '',
    criterion_target_audience: [],
    criterion_target_audience_exception: [],
    target_audience_track_profile: [],
  },
  elements: [
    { component: Notice },
    {
      type: 'InputText',
      name: 'name',
      label: 'vyx.admin.TargetAudienceForm.Name',
      placeholder: 'vyx.admin.TargetAudienceForm.Placeholder',
      maxLength: 120,
      required: true,
    },
    {
      component: Rule,
      names: {
        criterion_target_audience: 'vyx.admin.TargetAudienceFormWrapped.Criterias',
        criterion_target_audience_exception: 'vyx.admin.TargetAudienceFormWrapped.Criterias',
        target_audience_track_profile: 'vyx.admin.TargetAudienceFormWrapped.ProfilesAndTracks',
      },
    },
  ],
  losses,
  send(values: AudienceValues, { state }) {
    // A new audience is sent with the id 0.
    const { target_audience_id = 0, name } = values;
    // Maps each track to the `competition_id` of its first `competition_tracks` entry. It is a
    // fallback for rows without a `competition_id` of their own; if the track isn't in the store
    // either, the value stays undefined.
    const environments = new Map(
      selectResults(state, 'groupTracks').map(({ track_id, competition_tracks: [environment] }) => [
        track_id,
        environment?.competition_id,
      ]),
    );
    // Turns the 0 of a new audience into undefined, so its criteria carry no audience id, while
    // the audience and its track rows carry 0.
    const keep = (criteria: AudienceCriterion[]) =>
      criteria.map((criterion) => keptOf(criterion, target_audience_id || undefined));
    // The lists go out under other names than they have in the form, and rows without a profile
    // are left out.
    return {
      target_audience_id,
      name,
      status: true,
      CriterionTargetAudience: keep(values.criterion_target_audience),
      CriterionTargetAudienceException: keep(values.criterion_target_audience_exception),
      TargetAudienceTrackProfile: values.target_audience_track_profile
        .filter(({ game_profile_id }) => game_profile_id)
        .map(({ track_id, game_profile_id, competition_id }) => ({
          competition_id: competition_id ?? environments.get(track_id),
          track_id,
          target_audience_id,
          profile_id: game_profile_id,
        })),
    };
  },
});

/** The editor for an audience: people who meet its criteria are added to tracks. */
export default function TargetAudienceForm() {
  return (
    <div className="TargetAudienceForm">
      <AudienceEditor />
    </div>
  );
}
