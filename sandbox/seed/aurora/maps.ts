/*
 * Describes one environment as plain data: four tracks shown through map pages of their own, and a
 * fifth that takes its page from the library. `mapOf` supplies the fields the four map tracks
 * share, and each track spreads them in beside its own description and rounds. The first two maps
 * link to each other, so one can go back and forth between them.
 */
import type { DemoEnvironment, DemoTrack } from '../environments';

/**
 * Used as a computed key in `steps` and in `members`; the member list has to keep her as long as
 * tracks record steps for her.
 */
const NARA = 113;

/**
 * Only `${trackId}` is filled in here; `{origin}` has no dollar sign and stays in the text as a
 * placeholder. `mapOf(21501, [21502])` gives the folder `trilha21501` and the JSON text
 * `[{"competitionId":"","trackId":"21502"}]`, with the id as a string. Without links, `json_data`
 * is null rather than an empty JSON list.
 */
const mapOf = (trackId: number, links: number[] = []): Partial<DemoTrack> => ({
  type_id: 'customhtml',
  file: `{origin}/files/aurora/trilhas/trilha${trackId}/index.html`,
  json_data: links.length
    ? JSON.stringify(links.map((id) => ({ competitionId: '', trackId: String(id) })))
    : null,
});

/** An environment whose tracks are displayed as maps. */
export const MAPS: DemoEnvironment = {
  competition_id: 215,
  group_ids: [],
  name: 'Expedição do café',
  description: 'Um mapa, quatro paradas e muitos desvios: explore no seu ritmo.',
  competition_thumbnail_url: '{origin}/files/aurora/mapas/expedicao.svg',
  switched: { competition_theme: 'mata' },
  tracks: [
    {
      description: 'Volta ao mundo do café',
      ...mapOf(21501, [21502]),
      steps: { [NARA]: 'A' },
      rounds: [
        { name: 'Desembarque', activities: ['Primeiro olhar'] },
        { name: 'Trilha da moagem', activities: ['Moagem'] },
        { name: 'Mirante da torra', activities: ['Mesa de prova'] },
        { name: 'Festa da colheita', activities: ['Crema'], open: [5, 90] },
      ],
    },
    {
      description: 'Ilha dos métodos',
      ...mapOf(21502, [21501]),
      steps: { [NARA]: 'A' },
      rounds: [
        { name: 'Prensa e coador', activities: ['Proporção'] },
        { name: 'Água do coado', activities: ['Água do coado'] },
      ],
    },
    { description: 'Atlas da Aurora', ...mapOf(21503), rounds: [] },
    {
      description: 'Primeira colheita',
      ...mapOf(21504),
      steps: { [NARA]: 'A' },
      rounds: [
        { name: 'Peneira', activities: ['Peneira 17'] },
        { name: 'Umidade', activities: ['Umidade'] },
        { name: 'Extração', activities: ['Extração a frio'] },
      ],
    },
    {
      description: 'Métodos em família',
      type_id: 'library',
      library_track_id: 1,
      file: '{origin}/files/_system/tracks/1/index.html',
      rounds: [
        { name: 'Pré-infusão', activities: ['Pré-infusão'] },
        { name: 'Vaporização', activities: ['Vaporização'] },
        { name: 'Arte no leite', activities: ['Arte no leite'] },
      ],
    },
  ],
  members: { 102: { competition_profile: 'gestor' }, [NARA]: {} },
};
