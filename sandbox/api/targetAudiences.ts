/*
 * Manages target audiences, which give tracks to the people who match their criteria, and finds
 * people by criteria. Creating and changing an audience both go through `save`, which rewrites the
 * record from the form and then applies it to people. The people search serves two kinds of
 * request with one handler, registered under two rights, and limits its matches to those that the
 * caller reaches.
 */
import { pick } from 'es-toolkit';
import type { AudienceCriteriaSet, AudienceCriterion } from '../../src/admin/audience/criteria';
import type { TargetAudience } from '../../src/admin/audience/targetAudiences';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, listOf, pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { peopleMatching } from '../world/criteria';
import { inReach } from '../world/reach';
import { applyAudience, peopleOf } from '../world/targetAudiences';
import { nextId } from '../world/world';

/** Fields of a person that lists show. */
const LISTED = [
  ...(['user_id', 'name', 'email', 'login', 'status', 'is_default', 'profile_adm_id'] as const),
  ...(['created_by', 'registration_date', 'updated_by', 'last_update_date'] as const),
];

/**
 * Lists the people who match the criteria. Without criteria, a request about an audience, which contains
 * `exception`, finds nobody; other requests find everybody.
 */
function findPeople({ instance, person, query, body }: Call) {
  // The presence of `exception` tells the two kinds of request apart. An empty list is truthy, so
  // an audience that has no exceptions yet still takes the `peopleOf` branch.
  const { add, exception } = body<{ targetAudienceCriterias: AudienceCriteriaSet }>().targetAudienceCriterias;
  const people = exception
    ? peopleOf(instance, {
        criterion_target_audience: add,
        criterion_target_audience_exception: exception,
      })
    : peopleMatching(instance, { add });
  // Reach is applied before paging, so `count` doesn't include matching people whom the caller
  // can't reach. The two rights named here are those under which this handler is registered.
  const { count, results } = pageOf(
    inReach(instance, person, people, 'user/all', 'targetAudience/edit'),
    query,
    ['user_id', 'name', 'login', 'email'],
  );
  // Cuts each person down to the listed fields, so other data in the record stays out of the
  // answer.
  return { count, results: results.map((person) => pick(person, LISTED)) };
}

/**
 * The form's names differ from those of the stored record; `save` translates them.
 */
interface SentAudience {
  name: string;
  status: boolean;
  CriterionTargetAudience: AudienceCriterion[];
  CriterionTargetAudienceException: AudienceCriterion[];
  TargetAudienceTrackProfile: TargetAudience['target_audience_track_profile'];
}

function named({ instance, param }: Call): TargetAudience {
  const audience = instance.target_audiences.find(
    ({ target_audience_id }) => String(target_audience_id) === param('audienceId'),
  );
  if (!audience) throw nothingFound();
  return audience;
}

/**
 * Changes the given audience in place. It needs a `target_audience_id` before the call, because
 * the criteria rows are marked with it.
 */
function save({ instance, clock, body }: Call, audience: TargetAudience) {
  const sent = body<SentAudience>();
  const { target_audience_id } = audience;
  // The id comes last in the spread, so rows copied from another audience, which may carry its id,
  // end up belonging to this one.
  const own = (criteria: AudienceCriterion[]) => criteria.map((row) => ({ ...row, target_audience_id }));
  Object.assign(audience, {
    name: sent.name,
    status: sent.status,
    criterion_target_audience: own(sent.CriterionTargetAudience),
    criterion_target_audience_exception: own(sent.CriterionTargetAudienceException),
    target_audience_track_profile: sent.TargetAudienceTrackProfile.map(
      ({ competition_id, track_id, profile_id }) => ({ competition_id, track_id, profile_id }),
    ),
  });
  // Must follow the assignment, because it receives the audience itself and has to see the new
  // criteria and tracks.
  applyAudience(instance, audience, clock.now());
  return audience;
}

/**
 * Shared, because the same route is registered under two rights below.
 */
const FIND_PEOPLE = 'POST /api/:customerId/targetAudience/users';

export const targetAudiences: Family = {
  administrators: {
    // The form for people shows which audience has given a person a track, so it needs all audiences.
    'GET /api/:customerId/targetAudience/all': ({ instance, query }) =>
      pageOf(instance.target_audiences, query, ['name']),
    'GET /api/:customerId/targetAudience/entity/:trackId/entityType/TR': ({ instance, param }) =>
      listOf(
        instance.target_audiences.filter(({ target_audience_track_profile: tracks }) =>
          tracks.some(({ track_id }) => String(track_id) === param('trackId')),
        ),
      ),
  },

  editors: {
    'user/all': { [FIND_PEOPLE]: findPeople },
    'targetAudience/all': {
      'DELETE /api/:customerId/targetAudience': ({ instance, query }) => {
        // The ids are compared as text, and those that match no audience have no effect.
        const ids = idsIn(query, 'targetAudienceIds');
        // People keep the tracks of a deleted audience; from then on, administrators can change them by hand.
        instance.target_audiences = instance.target_audiences.filter(
          ({ target_audience_id }) => !ids.includes(String(target_audience_id)),
        );
      },
    },
    'targetAudience/edit': {
      [FIND_PEOPLE]: findPeople,
      'GET /api/:customerId/targetAudience/:audienceId': (call) => ({ result: named(call) }),
      'PUT /api/:customerId/targetAudience/:audienceId': (call) => ({ result: save(call, named(call)) }),
      'POST /api/:customerId/targetAudience': (call) => {
        // The cast covers a record that has nothing but an id until `save` fills in the rest.
        const audience = { target_audience_id: nextId(call.world) } as TargetAudience;
        save(call, audience);
        // Added last, so if `save` throws, for example because the form lacks a list of criteria,
        // no half-filled audience is left in the list.
        call.instance.target_audiences.push(audience);
        return new Created({ target_audience_id: audience.target_audience_id });
      },
    },
  },
};
