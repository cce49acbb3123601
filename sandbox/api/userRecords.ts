/*
 * Creates and changes the records of people, both for administrators and for visitors who register
 * themselves. `createUser` stores a person and an account, `updateUser` finds an existing person,
 * and both pass the form to `applyForm`, which decides field by field what the asking person may
 * set. A sign-up by a visitor stays inactive and awaits approval until an update makes the person
 * active, at which point `welcome` runs. The avatar calls keep the picture on the person and the
 * avatar on the account in step.
 */
import { randomUUID } from 'node:crypto';
import { pick } from 'es-toolkit';
import { Created, type Family, type VisitorCall } from '../kit/family';
import { refuse } from '../kit/refusal';
import { joinEnvironments } from '../world/environmentGroups';
import { groupsOfPerson } from '../world/groups';
import type { Instance } from '../world/instance';
import { changeData, sendAutomatic, tellAdministrators } from '../world/messages';
import { newAccount, newPerson } from '../world/newPerson';
import { keepOwnAccess } from '../world/ownAccess';
import { checkPasswordRules, setPassword } from '../world/passwords';
import {
  accountOf,
  findByLogin,
  findPerson,
  letComplete,
  mayEdit,
  ownRecord,
  type Person,
} from '../world/people';
import { chosenGroups } from '../world/reach';
import { hasRight, mayManageAdmins } from '../world/rights';
import { isEnabled } from '../world/settings';
import { chooseTracks } from '../world/trackChoice';
import { profilesIn, type TrackProfile } from '../world/trackProfiles';
import { nextId } from '../world/world';

/** Number that marks a track as chosen by an administrator, in the field `last_update_origin`. */
const BY_HAND = 1;

/** Fields of a user form. Administrators' forms send all of them, profile pages only some. */
interface UserForm extends Partial<Omit<Person, 'groups' | 'status'>> {
  /**
   * These fields are declared anew because forms send them in other shapes than a person stores:
   * groups as ids, and the status also as a text.
   */
  groups?: (number | string)[] | null;
  status?: boolean | 'true' | 'false';
  password?: string;
  /** Tracks for a new person, chosen by an administrator. */
  userTracks?: { track_id: number; profile_id: TrackProfile['game_profile_id'] }[];
}

/** Fields that people may change about themselves. */
const OWN_FIELDS = [
  'name',
  'email',
  'document',
  'gender',
  'language_id',
  'thumb',
  'acceptance_term',
] as const;
/** Fields that people can't change about themselves, but administrators can. */
const ADMINISTERED_FIELDS = [
  'login',
  'blocked',
  'employee_status_id',
  'external_code',
  'is_email_confirmed',
] as const;

/** Forms send the gender in either letter case, or an empty text for no answer. */
function genderOf(sent: string | null): Person['gender'] {
  // "m" becomes "M". An empty text, `null` or any other value becomes `null`.
  const gender = sent?.toUpperCase();
  return gender === 'M' || gender === 'F' ? gender : null;
}

function checkLogin(instance: Instance, person: Person, login: string) {
  // The holder may be the person being changed, since forms often send the present login again.
  const holder = findByLogin(instance, login);
  if (holder && holder !== person) throw refuse(400, `O login ${login} já está em uso.`);
}

/** Whether a form deactivates or blocks a person, or removes administrator rights. */
const endsAccess = ({ status = true, blocked = false, profile_adm_id = 1 }: UserForm) =>
  String(status) !== 'true' || String(blocked) === 'true' || Number(profile_adm_id) !== 1;

/**
 * Writes a form onto a person. The checks of access, login, groups and password come before the
 * first change to the person, so a refusal there leaves the record as it was. Fields that the
 * asking person may not set are ignored without a refusal.
 */
function applyForm({ world, instance, clock, person: asking }: VisitorCall, person: Person, form: UserForm) {
  const isAdministrator = asking && hasRight(instance, asking, 'user/edit');
  if (isAdministrator) keepOwnAccess(asking, person, endsAccess(form));
  const allowed = isAdministrator ? [...OWN_FIELDS, ...ADMINISTERED_FIELDS] : OWN_FIELDS;
  // Only administrators and visitors who register or confirm their data can set a login.
  const login = !asking || isAdministrator ? form.login : undefined;
  if (login) checkLogin(instance, person, login);
  const groups =
    isAdministrator && form.groups ? chosenGroups(instance, asking, person.groups, form.groups) : undefined;
  // Set the password before any other change, because the password may be refused.
  if (form.password) setPassword(instance, accountOf(instance, person), form.password);
  if (login) person.login = login;
  // Copies only fields that the form contains, so a form from a profile page leaves the others
  // alone. Status, groups and administrator rights are in neither list because they need the
  // separate handling below.
  Object.assign(person, pick(form, [...allowed]));
  // Has to follow the copy above, which has just stored the gender as it was sent.
  if (form.gender !== undefined) person.gender = genderOf(form.gender);
  // The comparison is made on texts because the text "false" would count as true.
  if (isAdministrator && form.status !== undefined) person.status = String(form.status) === 'true';
  // Administrator rights need a right of their own. Being allowed to edit people isn't enough, and
  // a visitor's form can't set them.
  if (form.profile_adm_id !== undefined && asking && mayManageAdmins(instance, asking)) {
    const wasAdministrator = person.profile_adm_id === 1;
    person.profile_adm_id = Number(form.profile_adm_id);
    // The invitation is sent only when the person becomes an administrator. Saving the form again,
    // with 1 before and after, sends nothing.
    if (person.profile_adm_id === 1 && !wasAdministrator) {
      const moment = { world, instance, now: clock.now() };
      sendAutomatic(moment, 'convite_admin', person, { '[AUTOR]': asking.name });
    }
  }
  if (groups) person.groups = groups;
  // A visitor has no id to record as the author of the change.
  if (!asking) return;
  person.updated_by = String(asking.user_id);
  person.last_update_date = clock.now().toISOString();
}

/** Visitors can register if the company allows it. An administrator must then activate them. */
function createUser(call: VisitorCall) {
  const { world, instance, clock, person: asking } = call;
  const form = call.body<UserForm>();
  const isAdministrator = asking && hasRight(instance, asking, 'user/edit');
  if (!isAdministrator && !isEnabled(instance.settings, 'enable_auto_register_on_login_page')) {
    throw refuse(403, 'Esta instância não oferece cadastro.');
  }
  // People added without a password choose one through "forgot my password".
  const { name = '', login = '', password = isAdministrator ? randomUUID() : '' } = form;
  // The defaults replace only missing fields. An empty password text is therefore refused, even
  // from an administrator.
  if (!name || !login || !password) throw refuse(400, 'Informe nome, login e senha.');
  if (findByLogin(instance, login)) throw refuse(400, `O login ${login} já está em uso.`);
  // Checks only a password that was sent, as a generated one need not follow the company's rules.
  if (form.password) checkPasswordRules(instance, password);

  // The groups are worked out before anything is stored, so a refusal here leaves no half-made
  // person behind.
  const groups = isAdministrator
    ? chosenGroups(instance, asking, undefined, form.groups ?? [])
    : groupsOfPerson(instance, form.groups ?? []);

  const user_id = nextId(world);
  // Everyone starts inactive. `applyForm` activates the person if an administrator's form says so,
  // while a visitor's own `status` has no effect.
  const person = newPerson({ user_id, name, login, status: false }, clock.now());
  person.groups = groups;
  instance.people.push(person);
  // Without an asking person, `isAdministrator` is `undefined`. The comparison turns that into
  // `false`.
  const isFirstPassword = isAdministrator === true && isEnabled(instance.settings, 'force_password_change');
  const account = newAccount({ user_id, password, must_change_password: isFirstPassword });
  instance.accounts.push(account);
  if (asking) person.created_by = String(asking.user_id);
  if (isAdministrator && form.userTracks) {
    // The form calls the role `profile_id`, whereas track profiles store it as `game_profile_id`.
    const chosen = form.userTracks.map(({ track_id, profile_id }) => ({
      track_id,
      game_profile_id: profile_id,
    }));
    const last_update_date = clock.now().toISOString();
    chooseTracks(instance, person, chosen, {
      last_update_origin: BY_HAND,
      last_update_date,
      updated_by: asking.user_id,
    });
  }
  if (!isAdministrator) {
    account.awaits_approval = true;
    letComplete(account, clock);
  }
  // The account already has its password, so it is taken out of the form to keep it from being set
  // a second time. The login passes its check because its holder is now this same person.
  applyForm(call, person, { ...form, password: undefined });
  const moment = { world, instance, now: clock.now() };
  sendAutomatic(moment, 'welcome_mail', person);
  if (!isAdministrator) tellAdministrators(moment, 'user/edit', 'auto_register_awaiting_approval', person);
  return new Created({ user_id });
}

/**
 * Welcomes a person whose sign-up has been approved. Unless an administrator has chosen their tracks, they
 * get those of their groups.
 */
function welcome({ world, instance, clock }: VisitorCall, person: Person, { userTracks }: UserForm) {
  // Clearing the mark makes this happen once, because `updateUser` tests it before calling.
  accountOf(instance, person).awaits_approval = false;
  const isChosen = ({ last_update_origin }: TrackProfile) => last_update_origin === BY_HAND;
  // Tracks chosen by hand when the person was created or later count here, even if the present
  // form doesn't mention any.
  const hasOwn = instance.environments.some((environment) =>
    profilesIn(environment, person.user_id).some(isChosen),
  );
  if (!userTracks?.length && !hasOwn) {
    const ids = person.groups.map(({ group_id }) => group_id);
    joinEnvironments(instance, person, ids);
  }
  sendAutomatic({ world, instance, now: clock.now() }, 'welcome_mail', person);
}

function updateUser(call: VisitorCall) {
  const person = findPerson(call.instance, call.param('userId'));
  if (!mayEdit(call, person)) {
    const why = call.person
      ? 'Você não tem permissão para alterar este usuário.'
      : 'Entre para alterar estes dados.';
    throw refuse(403, why);
  }
  const { world, instance, clock } = call;
  const form = call.body<UserForm>();
  // The form is applied inside `changeData`, which is given the person as well as the function
  // that makes the change.
  changeData({ world, instance, now: clock.now() }, person, () => applyForm(call, person, form));
  // Has to come after the form is applied, because approval consists of the form making a waiting
  // person active. Later updates find the mark cleared and send no second welcome.
  if (person.status && accountOf(instance, person).awaits_approval) welcome(call, person, form);
}

export const userRecords: Family = {
  visitors: {
    'POST /api/:customerId/users/one': createUser,
    'POST /api/:customerId/users/one/': createUser,
    'PUT /api/:customerId/users/one/:userId': updateUser,
  },

  people: {
    'PUT /api/:customerId/users/:userId/resetAvatar': (call) => {
      const person = ownRecord(call);
      person.thumb = '';
      // The avatar goes together with the picture, since other answers read the gender from the
      // avatar first.
      accountOf(call.instance, person).avatar = undefined;
    },
    'PUT /api/:customerId/users/:userId/updateAvatarMascot/': (call) => {
      const person = ownRecord(call);
      const gender = call.query.get('gender');
      const picture = `{origin}/files/${call.instance.customer_id}/avatares/mascotes/${gender}.png`;
      // The address must be exactly the one built from the gender. `f` is accepted only with the
      // picture that ends in `mascotes/f.png`, so no other picture can be stored through this
      // call.
      if ((gender !== 'f' && gender !== 'm') || call.query.get('urlAvatarMascot') !== picture)
        throw refuse(400, 'Escolha um dos mascotes.');
      person.thumb = picture;
      accountOf(call.instance, person).avatar = { gender, gender_description: '', items: [] };
    },
  },
};
