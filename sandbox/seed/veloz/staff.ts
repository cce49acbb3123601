/*
 * Generates 290 people by arithmetic on a running index, so each load yields the same ones. Each
 * group is repeated as often as HEADCOUNT says, in the order of VELOZ_GROUPS, and employee turns
 * each copy into a person. The index runs on across groups: 25 gets ids 3001 to 3038 and 26 gets
 * 3039 to 3069. Changing a headcount shifts the group of people further on, which touches ids
 * fixed elsewhere. staffOf then picks people from the finished list by group.
 */
import type { DemoPerson } from '../people';
import { VELOZ_GROUPS } from './groups';

const WOMEN =
  'Adriana Bianca Cecília Débora Elisa Fernanda Gabriela Heloísa Isadora Juliana Kátia Larissa Mônica Natália Olívia Patrícia Regina Simone Tatiana Viviane'.split(
    ' ',
  );
const MEN =
  'Alexandre Breno César Diego Eduardo Fábio Gustavo Henrique Ivan Jorge Leandro Marcelo Nelson Orlando Pedro Renato Sérgio Thiago Valter Wagner'.split(
    ' ',
  );
const FAMILIES =
  'Almeida Barros Cardoso Dantas Esteves Farias Gonçalves Hilário Junqueira Lacerda Macedo Novaes Oliveira Peixoto Quintela Rezende Sampaio Toledo Uchoa Vilela Xavier Zanetti Brandão'.split(
    ' ',
  );

/** Number of people in each group, keyed by group id. */
const HEADCOUNT: Record<number, number> = {
  25: 38,
  26: 31,
  29: 42,
  30: 27,
  31: 24,
  33: 29,
  34: 22,
  35: 26,
  36: 30,
  38: 9,
  39: 12,
};

const FIRST_ID = 3001;
/** Codes for away, on holiday, on leave, and dismissed. */
const REASONS = ['AF', 'FE', 'LI', 'DS'];
/**
 * These ids fall in groups 26 and 33. Both people stay in VELOZ_STAFF with an in_bin record in
 * their account, so staffOf still returns them.
 */
const IN_BIN = [3040, 3175];

/**
 * Splits accented letters into base and mark, then drops the marks, so 'Alexandre Hilário' becomes
 * 'alexandre.hilario'. Only the first space is replaced, which is enough for one first name and
 * one family name.
 */
const loginOf = (name: string) =>
  name.normalize('NFD').replaceAll(/\p{M}/gu, '').toLowerCase().replace(' ', '.');

/**
 * Reads SHOWS, which is declared further down. This works because the first call comes from
 * VELOZ_STAFF, after SHOWS has been set; building the staff earlier would throw.
 */
function employee(index: number, group: (typeof VELOZ_GROUPS)[number]): DemoPerson {
  const user_id = FIRST_ID + index;
  const gender = index % 2 ? 'M' : 'F';
  const round = Math.floor(index / 2);
  // Expects at least 20 names in each list, as a shorter one would put 'undefined' into names. A
  // woman and a man share each round, so first names repeat after 40 people.
  const first = (gender === 'F' ? WOMEN : MEN)[round % 20];
  // Steps of 7 visit all 23 family names before repeating, as the two numbers share no factor.
  // Together with the 40 first names this gives 920 different names, so logins stay unique for the
  // 290 people. Index 1 takes family 7, 'Hilário'.
  const name = `${first} ${FAMILIES[(index * 7) % FAMILIES.length]}`;
  // Picks indexes 7, 26, 45 and so on. The same index then chooses the reason: 7 % 4 = 3 gives
  // 'DS' and 26 % 4 = 2 gives 'LI'. Everyone else has an active status and no reason.
  const isAway = index % 19 === 7;
  return {
    user_id,
    name,
    login: loginOf(name),
    shows: SHOWS[loginOf(name)],
    // A third of the people have no picture.
    thumb: index % 3 ? `{origin}/files/veloz/avatares/equipe-${gender.toLowerCase()}${round % 10}.jpg` : '',
    gender,
    language_id: index % 41 === 5 ? 'es-ES' : 'pt-BR',
    status: !isAway,
    employee_status_id: isAway ? (REASONS[index % REASONS.length] ?? null) : null,
    external_code: `VL${String(user_id).padStart(5, '0')}`,
    groups: [{ group_id: group.group_id, description: group.name }],
    registration_date: new Date(Date.UTC(2018 + (index % 8), index % 12, 1 + (index % 28), 12)).toISOString(),
    account: {
      sign_ins: (index + 1) % 30,
      coins: (index * 35) % 400,
      ...(IN_BIN.includes(user_id) && {
        in_bin: { deleted_by: 'Camila Teixeira', deleted_date: '2026-01-19T17:20:00.000Z' },
      }),
    },
  };
}

const SHOWS: Record<string, string> = {
  'adriana.almeida': 'learner among forty, three groups below the company',
};

/** Hundreds of generated people, who fill groups and rankings. */
export const VELOZ_STAFF: DemoPerson[] = VELOZ_GROUPS.flatMap((group) =>
  Array.from({ length: HEADCOUNT[group.group_id] ?? 0 }, () => group),
).map((group, index) => employee(index, group));

/** All people of these groups, as members of an environment. */
export const staffOf = (groupIds: number[]) =>
  Object.fromEntries(
    VELOZ_STAFF.filter(({ groups }) => groups?.some(({ group_id }) => groupIds.includes(group_id))).map(
      ({ user_id }) => [user_id, {}],
    ),
  );
