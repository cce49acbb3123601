/*
 * Describes one environment with two tracks, the first of which is shown through an HTML page.
 * That page's json_data is a JSON string, not an object, and refers to track '41602' as text.
 * Progress is keyed by user id, and each string has at most as many characters as its track has
 * rounds. A member can be left out of a track's steps, as NOAH is in the second.
 */
import type { DemoEnvironment } from '../environments';

/**
 * Used as a computed key in both steps and members, so progress and membership stay with the same
 * user_id from people.ts.
 */
const NOAH = 305;
const BEATRIZ = 306;

/** An environment whose track is displayed as a map. */
export const ROUTE_MAP: DemoEnvironment = {
  competition_id: 416,
  group_ids: [],
  name: 'Rota completa',
  description: 'Da doca à porta do cliente, parada por parada.',
  competition_thumbnail_url: '{origin}/files/veloz/mapas/rota.svg',
  tracks: [
    {
      description: 'Mapa da rota',
      type_id: 'customhtml',
      file: '{origin}/files/veloz/trilhas/trilha41601/index.html',
      json_data: JSON.stringify([{ competitionId: '', trackId: '41602' }]),
      steps: { [BEATRIZ]: 'A', [NOAH]: 'AA' },
      rounds: [
        { name: 'Saída da doca', activities: ['Doca limpa'] },
        { name: 'Primeira parada', activities: ['Roteiro'] },
        { name: 'Subida da serra', activities: ['Serra abaixo'] },
      ],
    },
    {
      description: 'Na porta',
      steps: { [BEATRIZ]: 'A' },
      rounds: [
        { name: 'Tocar a campainha', activities: ['Ninguém em casa'] },
        { name: 'Entregar sorrindo', activities: ['Falar com quem recebe'] },
      ],
    },
  ],
  members: { 302: { competition_profile: 'gestor' }, [NOAH]: {}, [BEATRIZ]: {} },
};
