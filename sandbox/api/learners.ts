/*
 * Answers what learners ask about themselves and their company: languages, permissions, their
 * profile in an environment, the files they open and the deletion of their account. Permissions
 * and profile take the person from `ownRecord`, while the deletion compares the id in the query
 * with the signed-in person. The editors' route replaces `instance.languages`, the same list that
 * decides which languages learners are offered.
 */
import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { findActivity } from '../world/activities';
import { memberOf } from '../world/environments';
import type { Instance } from '../world/instance';
import { materialPath } from '../world/materials';
import { ownRecord } from '../world/people';
import { removePeople } from '../world/removePeople';
import { permissionsOf } from '../world/rights';
import { isEnabled } from '../world/settings';
import { findEnvironment } from '../world/standings';

/**
 * All languages that can be offered, in the order of the answer. A company without a list of its
 * own gets all three; one with an empty list gets none.
 */
const LANGUAGES = [
  { language_id: 'pt-BR', description: 'Português' },
  { language_id: 'en-US', description: 'English' },
  { language_id: 'es-ES', description: 'Español' },
];

/** Deletes the signed-in person at once, without a way back. */
function deleteMyself(call: Call) {
  const { world, instance } = call;
  if (!isEnabled(instance.settings, 'allow_user_delete_their_account')) {
    throw refuse(403, 'Esta instância não permite excluir a própria conta.');
  }
  // The query has to hold exactly the person's own id. A missing id is refused, and so is a list
  // such as "7,8", even if the person is 7.
  if (call.query.get('userIds') !== String(call.person.user_id)) {
    throw refuse(403, 'Cada pessoa exclui só a própria conta.');
  }
  removePeople(world, instance, [call.person.user_id]);
}

/** Path of the file of an activity or a material. */
function hiddenFileOf(instance: Instance, query: URLSearchParams): string {
  const id = query.get('entityId') ?? '';
  // Every type other than "MC", also a missing one, is looked up as an activity. Its image stands
  // in when it has no file.
  if (query.get('entityTypeId') !== 'MC') {
    const { file, image } = findActivity(instance, id);
    return file || image;
  }
  return materialPath(instance, id);
}

export const learners: Family = {
  visitors: {
    /** Open to visitors, because the browser opens this address in a new tab without a token. */
    'GET /api/:customerId/filemanager/file': ({ instance, files, query }) => {
      // The file store uses paths without the address prefix: "{origin}/files/12/a.pdf" is read as
      // "12/a.pdf".
      const stored = files.read(hiddenFileOf(instance, query).replace('{origin}/files/', ''));
      if (!stored) throw nothingFound();
      return new Response(stored.bytes as BodyInit, { headers: { 'content-type': stored.type } });
    },
  },

  people: {
    'GET /api/:customerId/languages': ({ instance: { languages } }) =>
      listOf(LANGUAGES.filter(({ language_id }) => languages?.includes(language_id) ?? true)),

    'GET /api/:customerId/users/:userId/permissions': (call) =>
      listOf(permissionsOf(call.instance, ownRecord(call)).map((permission_id) => ({ permission_id }))),

    'GET /api/:customerId/users/:userId/competitions/:competitionId/profile': (call) => {
      const environment = findEnvironment(call.instance, call.param('competitionId'));
      const member = memberOf(environment, ownRecord(call));
      // Someone who isn't a member of the environment has no profile there.
      if (!member) throw nothingFound();
      const { user_id, competition_profile } = member;
      return { result: { user_id, competition_id: environment.record.competition_id, competition_profile } };
    },

    'DELETE /api/:customerId/users/selfDeleteUserPermanently': deleteMyself,
  },

  editors: {
    'language/all': {
      'POST /api/:customerId/changeLanguages': ({ instance, body }) => {
        const asked = body<({ languageId: string } | false)[]>();
        // Entries that are `false` drop out, since `flatMap` flattens the empty array to nothing:
        // `[{ languageId: 'pt-BR' }, false]` is stored as `['pt-BR']`. The result replaces the
        // earlier list.
        instance.languages = asked.flatMap((entry) => (entry ? entry.languageId : []));
      },
    },
  },
};
