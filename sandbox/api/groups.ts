/*
 * Lets editors read, create, change and delete groups, and list the people in one. Handlers for a
 * single existing group start with `named`, which finds it and checks that the caller reaches it.
 * Creating and changing pass the body through `sentFields`, which validates it. Group data is
 * repeated elsewhere, so creating also extends admin profiles and changing also updates people's
 * entries. These checks come before the first change, so a request they refuse leaves the groups
 * as they were.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { idsIn, pageOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { branchOf, type Group } from '../world/groups';
import { presentPeople } from '../world/people';
import { reachOf } from '../world/reach';
import { removeGroups } from '../world/removeGroups';
import { nextId } from '../world/world';

/** Fields that administrators can change. */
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

/** Used as the parent of top-level groups. No group has this id. */
const TOP = 0;

function checkReach({ instance, person }: Call, groups: Pick<Group, 'group_id'>[]) {
  const reaches = reachOf(instance, person, 'group/edit');
  // Asks about each group on its own, so a group within reach can't cover for another. An empty
  // list passes.
  if (!groups.every((group) => reaches([group])))
    throw refuse(403, 'Escolha entre os grupos que você administra.');
}

function named(call: Call): Group {
  const group = call.instance.groups.find(({ group_id }) => String(group_id) === call.param('groupId'));
  if (!group) throw nothingFound();
  checkReach(call, [group]);
  return group;
}

const changeBy = ({ person, clock }: Call) => ({
  updated_by: String(person.user_id),
  last_update: clock.now().toISOString(),
});

function sentFields(call: Call, group?: Group) {
  const { instance } = call;
  // Drops the rest of the body, so callers can't set fields such as `group_id` or `is_default`.
  const form = pick(call.body<Group>(), [...FIELDS]);
  const { name, parent_group_id: parent } = form;
  if (!name?.trim()) throw refuse(400, 'Informe o nome do grupo.');
  if (parent && !instance.groups.some(({ group_id }) => group_id === parent)) throw nothingFound();
  // Only administrators of all groups may create or move a group at the top level.
  if (!group || parent !== group.parent_group_id) checkReach(call, [{ group_id: parent || TOP }]);
  // Prevents a loop: if group 9 is in the branch of group 5, making 9 the parent of 5 would cut
  // both off from the top.
  if (group && parent && branchOf(instance.groups, group.group_id).includes(parent))
    throw refuse(400, 'Um grupo não pode ficar dentro de si mesmo.');
  return form;
}

export const groups: Family = {
  editors: {
    'group/edit': {
      'GET /api/:customerId/groups/:groupId': (call) => ({ result: named(call) }),

      /** Sends only active people, unless `userStatus` is "all". */
      'GET /api/:customerId/groups/:groupId/users': (call) => {
        const { group_id } = named(call);
        const wantsAll = call.query.get('userStatus') === 'all';
        // Matches the group's own id, so a person whose entries name just a child group isn't
        // listed.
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
        // `sentFields` runs before `nextId`, so a refused body uses up no id. `created_by` and
        // `updated_by` begin equal.
        const group: Group = {
          ...sentFields(call),
          group_id: nextId(call.world),
          is_default: false,
          created_by: change.updated_by,
          registration_date: change.last_update,
          ...change,
        };
        call.instance.groups.push(group);
        // Administrators of the parent group can also manage the new group.
        for (const { groups } of call.instance.admin_profiles) {
          // Compares with the direct parent: a profile that lists group 5 gains group 12 when 12
          // is created under 5.
          if (groups.some(({ group_id }) => group_id === group.parent_group_id))
            groups.push({ group_id: group.group_id });
        }
        return new Created({ group_id: group.group_id });
      },

      'PUT /api/:customerId/groups/:groupId': (call) => {
        const group = named(call);
        // Arguments are evaluated before the assignment, so `sentFields` compares the new parent
        // with the old one, and a refusal changes nothing.
        Object.assign(group, sentFields(call, group), changeBy(call));
        for (const { groups: own } of call.instance.people) {
          const place = own.find(({ group_id }) => group_id === group.group_id);
          // People's entries carry a copy of the group's name as `description`, which would go
          // stale after a rename.
          if (place) place.description = group.name;
        }
      },

      'DELETE /api/:customerId/groups/deleteGroups': (call) => {
        const ids = idsIn(call.query, 'groupIds').map(Number);
        if (call.instance.groups.some(({ group_id, is_default }) => is_default && ids.includes(group_id))) {
          throw refuse(400, 'O grupo padrão não pode ser excluído.');
        }
        // Each id has to be within reach before any group is removed; one refusal stops the whole
        // deletion.
        checkReach(
          call,
          ids.map((group_id) => ({ group_id })),
        );
        removeGroups(call.instance, ids, { person: call.person, now: call.clock.now() });
      },
    },
  },
};
