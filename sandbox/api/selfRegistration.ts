/*
 * Serves the page for registration and for activation links, to visitors who may have no session.
 * The page reads e-mail domains, groups, environments and attribute fields, and saves attribute
 * values for a person. An activation token first shows the person's data and is then used up by a
 * PUT, which lets that person complete the data. Attribute values are guarded in both directions
 * by `mayEdit`.
 */
import { sortBy } from 'es-toolkit';
import { Created, type Family, type VisitorCall } from '../kit/family';
import { listOf, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import type { AttributeValue } from '../world/attributes';
import { accountOf, findPerson, letComplete, mayEdit } from '../world/people';
import { reachOf } from '../world/reach';

/**
 * Used tokens are found as well, so each caller must test `is_used` itself.
 */
function findToken({ instance, param }: VisitorCall) {
  const activation = instance.activation_tokens.find(({ token }) => token === param('token'));
  if (!activation) throw nothingFound();
  return activation;
}

/**
 * Merges the sent values into the stored ones by `attribute_id`. With 1 and 2 stored and 2 and 3
 * sent, the account ends with the old 1 and the new 2 and 3. Attributes that the request doesn't
 * name stay as they are.
 */
function saveAttributes(call: VisitorCall) {
  const person = findPerson(call.instance, call.param('userId'));
  if (!mayEdit(call, person)) throw refuse(403, 'Entre para alterar estes dados.');
  const account = accountOf(call.instance, person);
  const sent = call.body<AttributeValue[]>();
  const isNamed = ({ attribute_id }: AttributeValue) => sent.some((one) => one.attribute_id === attribute_id);
  account.attributes = [...account.attributes.filter((value) => !isNamed(value)), ...sent];
  return new Created();
}

/** Data for the page where people register, or confirm the data that their company has entered. */
export const selfRegistration: Family = {
  visitors: {
    'GET /api/:customerId/infos/domainEmails': ({ instance }) =>
      listOf(instance.email_domains.map((domain_email) => ({ domain_email }))),

    /** Administrators only get the groups that they manage. */
    'GET /api/:customerId/groups': ({ instance, person, query }) => {
      // A group counts as a parent if some group of the whole instance names it, even one that the
      // person doesn't reach.
      const hasChildren = (id: number) =>
        instance.groups.some(({ parent_group_id }) => parent_group_id === id);
      const leavesOnly = query.get('getOnlyGroupsWithoutChildren') === 'true';
      // Visitors without a session have no `person` and see all groups, because they need them to
      // register.
      const reaches = person?.profile_adm_id === 1 ? reachOf(instance, person) : () => true;
      return pageOf(
        instance.groups.filter((group) => reaches([group]) && (!leavesOnly || !hasChildren(group.group_id))),
        query,
        ['name'],
      );
    },

    'GET /api/:customerId/groups/:groupId/competitions': ({ instance, param }) =>
      listOf(
        instance.environments
          .filter(({ group_ids }) => group_ids.includes(Number(param('groupId'))))
          .map(({ record }) => ({ competition_id: record.competition_id })),
      ),

    'GET /api/:customerId/attributeGroups': ({ instance, query }) =>
      pageOf(sortBy(instance.attribute_groups, ['order']), query, ['name']),

    'GET /api/:customerId/entityAttributes': (call) => {
      // Without `entityId` the query gives null, which equals no string, so nobody is found. An
      // unknown person and one that the caller may not edit both give an empty list, which doesn't
      // tell the two apart.
      const person = call.instance.people.find(
        ({ user_id }) => String(user_id) === call.query.get('entityId'),
      );
      return listOf(person && mayEdit(call, person) ? accountOf(call.instance, person).attributes : []);
    },
    'POST /api/:customerId/entityAttributes/US/:userId': saveAttributes,

    'GET /api/:customerId/users/activationToken/:token': (call) => {
      // A used token still gets a normal answer, with `is_token_valid` false and no personal data,
      // so the page can tell it from an unknown token, which gives "not found".
      const { user_id, is_used } = findToken(call);
      const { name, email, document, gender, language_id, groups } = findPerson(call.instance, user_id);
      const user = { user_id, name, email, document, gender, language_id, groups };
      return { result: { is_token_valid: !is_used, user: is_used ? null : user } };
    },

    /**
     * Accepts the token from an activation link, which works only once. For a short time afterwards, the
     * person can save data without a session.
     */
    'PUT /api/:customerId/users/activationToken/:token': (call) => {
      const activation = findToken(call);
      if (activation.is_used) throw refuse(400, 'Esta chave já foi usada.');
      // Marked before the account is opened for completion, so a second PUT with the same token
      // meets the refusal above. The activation itself stands in for the person in `accountOf`, as
      // it carries the `user_id`.
      activation.is_used = true;
      letComplete(accountOf(call.instance, activation), call.clock);
    },
  },
};
