/*
 * Turns a fixed table of titles into tracks with their modules, built anew on each call.
 */
import { newRound, newTrack } from './newTrack';
import type { Track } from './tracks';

/**
 * Order matters: a track's position here sets its id and `order`, so put new tracks last to keep
 * existing ids.
 */
const TITLES: Record<string, string[]> = {
  'Primeiros passos na liderança': ['Ouvir a equipe', 'Dar retorno', 'Delegar'],
  'Proteção de dados no dia a dia': ['O que é um dado pessoal', 'Pedir só o necessário'],
  'Escrever para ser entendido': ['Uma ideia por frase', 'O assunto primeiro'],
};

/** Ready-made tracks that companies can copy. The modules of a copy are open from `now` on. */
export const catalogue = (now: Date): Track[] =>
  Object.entries(TITLES).map(([description, names], index) => {
    // The second track gets 900002, and its two modules 90000201 and 90000202.
    const track_id = 900_001 + index;
    return {
      record: newTrack({
        track_id,
        competition_id: 0,
        description,
        order: index + 1,
        type_id: 'gallery',
        allow_thumbnail: true,
      }),
      rounds: names.map((name, place) =>
        newRound({ round_id: track_id * 100 + place + 1, track_id, name, order: place + 1 }, now),
      ),
    };
  });
