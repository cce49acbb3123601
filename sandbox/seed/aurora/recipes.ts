/*
 * Generates a large environment instead of listing it: each of 10 endings is combined with each of
 * 12 drinks, and `recipe` turns the 120 names into tracks with the same five steps. The position
 * of a name decides its pictures and whether it has a certificate.
 */
import type { DemoEnvironment, DemoTrack } from '../environments';

/**
 * Wraps any whole number from 0 up onto pictures 01 to 10: 8 gives `thumbnail09`, 9 gives
 * `thumbnail10`, and 17 gives `thumbnail08`.
 */
const thumbnail = (number: number) =>
  `{origin}/files/_base/thumbnails/thumbnail${String((number % 10) + 1).padStart(2, '0')}.png`;

/**
 * Drinks vary fastest, so index 12 is the first drink again with the second ending. The first
 * three drinks with the first ending get the certificates.
 */
const DRINKS = [
  ...['Coado no pano', 'Prensa francesa', 'Cafeteira italiana', 'Espresso curto', 'Cappuccino', 'Macchiato'],
  ...['Café com tônica', 'Extração a frio', 'Mocha', 'Afogado', 'Café turco', 'Carioca'],
];
/**
 * The number of tracks is this length times that of `DRINKS`; the environment's description states
 * the total in words and has to follow.
 */
const SEASONS = [
  ...['da casa', 'de verão', 'de inverno', 'da colheita', 'de domingo'],
  ...['para dois', 'para levar', 'sem leite', 'com especiarias', 'do barista'],
];

/**
 * Activities are named by title. The five-letter step records in `CERTIFIED` match these five
 * entries and do not grow with them.
 */
const STEPS: [name: string, activity: string][] = [
  ['O que separar', 'Proporção'],
  ['Moer na hora', 'Moagem'],
  ['Água no ponto', 'Água do coado'],
  ['Preparar com calma', 'Pré-infusão'],
  ['Servir e provar', 'Mesa de prova'],
];

const ANA = 101;

/** In these tracks, Ana has a valid certificate, an expired one, and one that she hasn't earned yet. */
const CERTIFIED: Partial<DemoTrack>[] = [
  { steps: { [ANA]: 'AAAAA' } },
  { steps: { [ANA]: 'AAAAA' }, certificate_valid_days: 1, enable_linkedin_button: false },
  { steps: { [ANA]: 'AA' }, certificate_view_rule: 'all_rounds_approved' },
];

/**
 * Spreading `CERTIFIED[index]` after `steps` matters: it replaces the empty record for indexes 0
 * to 2. From index 3 on the lookup is undefined, and spreading that adds nothing.
 */
const recipe = (name: string, index: number): DemoTrack => ({
  description: name,
  allow_thumbnail: true,
  enable_line_wrapping_of_modules: false,
  show_competition_name_on_track_title: true,
  steps: { [ANA]: '' },
  ...(CERTIFIED[index] && { enable_track_certificate: true, certificate_id: 1, ...CERTIFIED[index] }),
  rounds: STEPS.map(([step, activity], place) => ({
    name: step,
    activities: [activity],
    points: 10,
    // Gives each module a picture address of its own, as uploaded pictures have.
    thumbnail: `${thumbnail(index + place)}?module=${index}-${place}`,
  })),
});

/** An environment with 120 short tracks on a page. */
export const RECIPES: DemoEnvironment = {
  competition_id: 213,
  group_ids: [],
  name: 'Caderno de receitas',
  description: 'Cento e vinte cafés, cada um em cinco passos curtos.',
  competition_thumbnail_url: thumbnail(8),
  switched: { show_grouped_tracks: true },
  tracks: SEASONS.flatMap((season) => DRINKS.map((drink) => `${drink} ${season}`)).map(recipe),
  members: { [ANA]: {}, 102: { competition_profile: 'gestor' } },
};
