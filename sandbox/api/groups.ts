import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type Group, groupsBelow } from '../world/groups';
import { presentPeople } from '../world/people';
import { removeGroups } from '../world/removeGroups';
import { nextId } from '../world/world';

/** What an administrator decides about a group. */
const FIELDS = [
  'parent_group_id',
  'name',
  'description',
  'external_code',
  'status',
  'color',
  'color2',
  'allow_access_only_for_managers',
] as const;

function named({ instance, param }: Call): Group {
  const group = instance.groups.find(({ group_id }) => String(group_id) === param('groupId'));
  if (!group) throw nothingFound();
  return group;
}

const changeBy = ({ person, clock }: Call) => ({
  updated_by: String(person.user_id),
  last_update: clock.now().toISOString(),
});

function sentFields({ instance, body }: Call, group?: Group) {
  const form = pick(body<Group>(), [...FIELDS]);
  const { name, parent_group_id: parent } = form;
  if (!name?.trim()) throw refuse(400, 'Informe o nome do grupo.');
  if (parent && !instance.groups.some(({ group_id }) => group_id === parent)) throw nothingFound();
  const isBelowItself =
    group &&
    [group, ...groupsBelow(instance.groups, group.group_id)].some(({ group_id }) => group_id === parent);
  if (isBelowItself) throw refuse(400, 'Um grupo não pode ficar dentro de si mesmo.');
  return form;
}

/** The branches of the company, as administrators arrange them. */
export const groups: Family = {
  editors: {
    'group/edit': {
      'GET /api/:customerId/groups/:groupId': (call) => ({ result: named(call) }),

      /** Without a wish only the active ones. */
      'GET /api/:customerId/groups/:groupId/users': (call) => {
        const { group_id } = named(call);
        const wantsAll = call.query.get('userStatus') === 'all';
        const people = presentPeople(call.instance).filter(
          ({ groups: own, status }) => (wantsAll || status) && own.some((one) => one.group_id === group_id),
        );
        const rows = people.map(({ user_id, name, login, email, status }) => ({
          user_id,
          name,
          login,
          email,
          status,
        }));
        return pageOf(rows, call.query, ['name', 'login', 'email']);
      },

      'POST /api/:customerId/groups/new': (call) => {
        const change = changeBy(call);
        const group: Group = {
          ...sentFields(call),
          group_id: nextId(call.world),
          is_default: false,
          created_by: change.updated_by,
          registration_date: change.last_update,
          ...change,
        };
        call.instance.groups.push(group);
        return new Created({ group_id: group.group_id });
      },

      'PUT /api/:customerId/groups/:groupId': (call) => {
        const group = named(call);
        Object.assign(group, sentFields(call, group), changeBy(call));
        for (const { groups: own } of call.instance.people) {
          const place = own.find(({ group_id }) => group_id === group.group_id);
          if (place) place.description = group.name;
        }
      },

      'DELETE /api/:customerId/groups/deleteGroups': (call) => {
        const ids = idsIn(call.query, 'groupIds').map(Number);
        if (call.instance.groups.some(({ group_id, is_default }) => is_default && ids.includes(group_id))) {
          throw refuse(400, 'O grupo padrão não pode ser excluído.');
        }
        removeGroups(call.instance, ids, { person: call.person, now: call.clock.now() });
      },
    },
  },
};
