/*
 * Turns spreadsheet rows into changes to people, groups, additional profile fields and roles in
 * tracks. A `save` method resolves what the row names, such as a login or a group's id, before it
 * sends or writes anything, so a row refused there changes nothing. Imports that set a person's
 * groups go through `saveInGroups`, which compares the groups before and after the request. The
 * choices of a field are written straight into the instance, while the other imports send requests
 * through `ask`.
 */
import { isValidCpf } from '../../src/core/texts/cpf';
import { SEVERAL_CHOICES, withEntered } from '../../src/core/user/additionalValues';
import type { AdditionalField, UserAttributeValue } from '../../src/core/user/attributes';
import { refuse } from '../kit/refusal';
import type { AttributeItem } from '../world/attributes';
import { joinEnvironments } from '../world/environmentGroups';
import type { Instance } from '../world/instance';
import { accountOf, findByLogin, findPerson, type Person } from '../world/people';
import { inReach } from '../world/reach';
import { findEnvironment } from '../world/standings';
import { MANAGER, OBLIGED, PLAYER, profilesIn } from '../world/trackProfiles';
import { nextId } from '../world/world';
import { dayIn, given, type ImportCall, importType, isYes, listIn } from './importType';

/** Number that marks a track as assigned by an import, in the field `last_update_origin`. */
const BY_IMPORT = 4;

export function personCalled(instance: Instance, login: string): Person {
  const person = findByLogin(instance, login);
  if (!person) throw refuse(400, `Ninguém tem o login ${login}.`);
  return person;
}

/** Spreadsheets store a document as a number, without its leading zeros. */
function documentIn(cell: string): string {
  // Puts the zeros back only if the result is a valid CPF, so a cell with 10 digits may get one
  // zero in front. Other documents stay as written, and an empty cell stays empty.
  const whole = cell.padStart(11, '0');
  return /^\d+$/.test(cell) && isValidCpf(whole) ? whole : cell;
}

/**
 * Sends a request that sets a person's groups, and adds the person to the environments of the new ones. Other
 * environments stay as they are, because an administrator may have taken the person out of them.
 */
async function saveInGroups({ instance, ask }: ImportCall, request: string, body: unknown, known?: Person) {
  // This is the person's own array and not a copy, so the comparison below relies on the request
  // assigning a new one. With groups 1 and 2 before and 2 and 3 after, only 3 counts as added. For
  // a new person, each group does.
  const before = known?.groups ?? [];
  const answer = await ask(request, body);
  const person = known ?? findPerson(instance, (answer as { user_id: number }).user_id);
  const added = person.groups
    .map(({ group_id }) => group_id)
    .filter((id) => !before.some(({ group_id }) => group_id === id));
  joinEnvironments(instance, person, added);
}

export const users = importType({
  columns: {
    user_id: 'UserId (ID do Usuário)',
    name: 'Nome*',
    login: 'Login*',
    password: 'Senha',
    email: 'E-mail',
    document: 'Documento',
    gender: 'Gênero (M ou F)',
    external_code: 'Código externo',
    groups: 'IDs dos grupos (separados por ;)',
    status: 'Ativo (S ou N)',
  },
  save({ user_id, groups, status, ...texts }, call) {
    const { instance } = call;
    if (texts.gender && !/^[mf]$/i.test(texts.gender)) {
      throw refuse(400, `Escreva M ou F, e não ${texts.gender}.`);
    }
    // An empty groups or status cell adds no field here, so an update doesn't mention these
    // values. The group ids are resolved first, so one unknown id refuses the row before a request
    // is sent.
    const form = {
      ...given({ ...texts, document: documentIn(texts.document) }),
      ...(groups && { groups: listIn(groups).map((id) => groupWithId(instance, id).group_id) }),
      ...(status && { status: isYes(status) }),
    };
    // New people are active unless the status cell says otherwise, because `form` overrides the
    // default. An update gets no such default.
    if (!user_id) return saveInGroups(call, 'POST users/one', { status: true, ...form });
    return saveInGroups(call, `PUT users/one/${user_id}`, form, findPerson(instance, user_id));
  },
});

function fieldCalled({ attribute_groups }: Instance, code: string): AttributeItem['attribute'] {
  const items = attribute_groups.flatMap((group) => group.items);
  const found = items.find(({ attribute }) => attribute.name.toLowerCase() === code.toLowerCase());
  if (!found) throw refuse(400, `Não há campo adicional com o código ${code}.`);
  return found.attribute;
}

export const userAttributes = importType({
  columns: {
    login: 'Login*',
    code: 'Código externo do campo*',
    value: 'Valor* (separe várias opções por ;)',
  },
  save({ login, code, value }, { instance, ask }) {
    const person = personCalled(instance, login);
    const { attribute_id, attribute_type, values } = fieldCalled(instance, code);
    const type = attribute_type.attribute_type_id;
    const field = { attributeId: attribute_id, attributeType: { attributeTypeId: type } } as AdditionalField;
    const optionCalled = (text: string) => {
      const option = values.find((one) => one.value.toLowerCase() === text.toLowerCase());
      if (!option) throw refuse(400, `${text} não é uma opção do campo ${code}.`);
      return option.attribute_value_id;
    };
    // Fields with options send the option's id as text, dates become "2026-12-31", and other
    // values are taken as written.
    const single = () => {
      if (values.length) return String(optionCalled(value));
      return attribute_type.name === 'DATE' ? dayIn(value) : value;
    };
    // For several choices, the reduction starts from these stored values and ticks one listed
    // option after the other. No step unticks an option that the cell leaves out.
    const before = accountOf(instance, person).attributes as UserAttributeValue[];
    const after =
      type === SEVERAL_CHOICES
        ? listIn(value).reduce(
            (own, text) => withEntered(own, field, '', { id: optionCalled(text), isTicked: true }),
            before,
          )
        : withEntered(before, field, single());
    return ask(
      `POST entityAttributes/US/${person.user_id}`,
      after.filter((one) => one.attribute_id === attribute_id),
    );
  },
});

/** Import of the choices that a company's additional profile fields offer. */
export const attributeValues = importType({
  columns: {
    code: 'Código externo do campo*',
    value: 'Opção*',
    en: 'Opção em inglês',
    es: 'Opção em espanhol',
    group_filter: 'Oferecida só com o valor',
    status: 'Ativa (S ou N)',
  },
  save({ code, value, en, es, group_filter, status }, { world, instance }) {
    const { attribute_id, attribute_type, values } = fieldCalled(instance, code);
    if (!['SELECT', 'MULTIPLE'].includes(attribute_type.name)) {
      throw refuse(400, `O campo ${code} não é uma lista.`);
    }
    // These fields overwrite a known option as a whole, so empty cells reset it: it becomes
    // active, loses its filter and takes `value` as its English and Spanish texts.
    const own = {
      value,
      status: !status || isYes(status),
      group_filter: group_filter || null,
      languages: [
        { language_id: 'pt-BR' as const, text: value },
        { language_id: 'en-US' as const, text: en || value },
        { language_id: 'es-ES' as const, text: es || value },
      ],
    };
    // Ignores case, so "azul" updates an existing "Azul", including its spelling, and the option
    // keeps its id.
    const known = values.find((one) => one.value.toLowerCase() === value.toLowerCase());
    if (known) Object.assign(known, own);
    else values.push({ attribute_value_id: nextId(world), attribute_id, ...own });
  },
});

function groupWithId({ groups }: Instance, id: string) {
  // Compares as text, so "7" finds group 7 but "07" doesn't. Callers can thus put the cell into a
  // path or convert it with `Number` afterwards.
  const group = groups.find(({ group_id }) => String(group_id) === id);
  if (!group) throw refuse(400, `Não há grupo com o ID ${id}.`);
  return group;
}

export const groups = importType({
  columns: {
    group_id: 'ID do grupo',
    name: 'Nome*',
    description: 'Descrição',
    external_code: 'Código externo',
    parent: 'ID do grupo acima',
    status: 'Ativo (S ou N)',
  },
  save({ group_id, parent, status, ...texts }, { instance, ask }) {
    const known = group_id ? groupWithId(instance, group_id) : undefined;
    if (parent) groupWithId(instance, parent);
    // Starts from the stored group, so that the request also carries the fields that the row
    // leaves empty. An empty status keeps the stored one, even if it is false, and makes a new
    // group active.
    const form = {
      ...(known ?? { description: '', external_code: '', parent_group_id: null }),
      ...given(texts),
      ...(parent && { parent_group_id: Number(parent) }),
      status: status ? isYes(status) : (known?.status ?? true),
    };
    return ask(known ? `PUT groups/${group_id}` : 'POST groups/new', form);
  },
});

export const userGroups = importType({
  columns: { login: 'Login*', group_id: 'ID do grupo*' },
  save({ login, group_id }, call) {
    const person = personCalled(call.instance, login);
    groupWithId(call.instance, group_id);
    // The request carries the full list of groups, including the existing ones. The set needs a
    // number: with groups 3 and 5, the cell "5" adds nothing, while the text "5" would count as a
    // third entry.
    const ids = new Set([...person.groups.map((group) => group.group_id), Number(group_id)]);
    const chosen = [...ids].map((id) => ({ group_id: id }));
    return saveInGroups(call, `PUT users/${person.user_id}/groups`, chosen, person);
  },
});

const PROFILES = { obrigatório: OBLIGED, jogador: PLAYER, gestor: MANAGER, nenhum: null };

/** Import of people's roles in tracks. */
export const gameProfiles = importType({
  columns: {
    login: 'Login*',
    track_id: 'ID da trilha*',
    profile: 'Perfil* (obrigatório, jogador, gestor ou nenhum)',
  },
  save({ login, track_id, profile }, { instance, ask }) {
    const person = personCalled(instance, login);
    const name = profile.toLowerCase() as keyof typeof PROFILES;
    // `Object.hasOwn` refuses inherited names such as "constructor", which the `in` operator would
    // accept.
    if (!Object.hasOwn(PROFILES, name)) throw refuse(400, `Não há perfil com o nome ${profile}.`);
    const tracks = instance.environments.flatMap((environment) => environment.tracks);
    if (!tracks.some(({ record }) => String(record.track_id) === track_id)) {
      throw refuse(400, `Não há trilha com o ID ${track_id}.`);
    }
    // Collects the person's profiles in the other tracks of all environments, because the request
    // below sends them together with the new one. For "nenhum", the list holds just these others.
    const others = instance.environments
      .flatMap((environment) => profilesIn(environment, person.user_id))
      .filter((own) => String(own.track_id) !== track_id)
      .map((own) => ({ track_id: own.track_id, profile_id: own.game_profile_id }));
    const profile_id = PROFILES[name];
    return ask(`PUT users/${person.user_id}/tracks?origin=${BY_IMPORT}`, [
      ...others,
      ...(profile_id ? [{ track_id: Number(track_id), profile_id }] : []),
    ]);
  },
  fill({ instance, person }, { competitionId, trackId }) {
    const environment = findEnvironment(instance, competitionId);
    const people = environment.members.map(({ user_id }) => findPerson(instance, user_id));
    // A member with two matching roles gets two rows, and one without roles gets none. The search
    // in `PROFILES` turns the id back into the name that `save` accepts, or into an empty text if
    // the id isn't there.
    return inReach(instance, person, people).flatMap(({ user_id, login }) =>
      profilesIn(environment, user_id)
        .filter(({ track_id }) => !trackId || String(track_id) === trackId)
        .map(({ track_id, game_profile_id }) => ({
          login,
          track_id,
          profile: Object.entries(PROFILES).find(([, id]) => id === game_profile_id)?.[0] ?? '',
        })),
    );
  },
});
