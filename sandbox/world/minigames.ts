/*
 * Builds a fixed catalogue of three minigames, each with a JSON Schema for its content and a
 * sample that fills it. Small helpers produce the repeated schema parts, and `game` serializes
 * schema and sample into text when the module loads. Lookups by id then return those same shared
 * records, so a caller that changes one changes it for everybody.
 */
import type { MinigameRecord } from '../../src/admin/activities/types/minigame/minigames';

const text = (title: string, maxLength: number) => ({ type: 'string', title, maxLength });
/**
 * One object serves many schemas, which works because `game` only serializes it. None of the
 * `required` lists names an id field, so the samples below can leave ids out.
 */
const ID = { type: 'integer', hidden: true };

const LABELS = {
  type: 'object',
  title: 'Textos do jogo',
  properties: { end: text('No fim', 60), points: text('Pontos', 20) },
};

/** The game's own texts in every language. */
const labelsLanguage = {
  'pt-BR': { end: 'Muito bem', points: 'pontos' },
  'en-US': { end: 'Well done', points: 'points' },
  'es-ES': { end: 'Muy bien', points: 'puntos' },
};
/**
 * Each game's data carries the Portuguese texts as `labels` and all three languages as
 * `labelsLanguage`.
 */
const labels = labelsLanguage['pt-BR'];

/**
 * `properties` and `data` are plain objects, so the compiler can't notice when a sample no longer
 * fits its schema. Change both together: a game whose schema requires `question`, for example,
 * needs that key in every sample question.
 */
interface Game {
  name: string;
  properties: object;
  data: object;
}

/**
 * The two JSON fields are read differently: `json_schema` needs only `JSON.parse`, while
 * `json_data` must go through `decodeURIComponent` first. A sample that starts with `{"lives":3`
 * is stored as `%7B%22lives%22%3A3`. The shared labels are spread last, so they would replace a
 * `labels` key in a game's own properties or data.
 */
const game = (minigame_id: string, { name, properties, data }: Game): MinigameRecord => ({
  minigame_id,
  description: name,
  file: `{origin}/files/_system/minigames/${minigame_id}/index.html`,
  json_schema: JSON.stringify({ type: 'object', properties: { ...properties, labels: LABELS } }),
  // The service sends the data of some games URL-encoded.
  json_data: encodeURIComponent(JSON.stringify({ ...data, labels, labelsLanguage })),
});

/**
 * Schema of a word list with at least one entry. Words are objects instead of bare strings, so
 * that each can carry an id beside its `value`.
 */
const words = (title: string) => ({
  type: 'array',
  title,
  minItems: 1,
  items: { type: 'object', required: ['value'], properties: { id: ID, value: text('Palavra', 30) } },
});

/** Games for which companies write their own questions. */
export const MINIGAMES: MinigameRecord[] = [
  game('liguepontos', {
    name: 'Ligue os pontos',
    properties: {
      lives: { type: 'integer', title: 'Vidas', minimum: 1, maximum: 5 },
      questions: {
        type: 'array',
        title: 'Perguntas',
        minItems: 1,
        items: {
          type: 'object',
          required: ['question', 'choice1', 'choice2', 'correctChoice'],
          properties: {
            questionId: ID,
            question: text('Pergunta', 120),
            choice1Id: ID,
            choice1: text('Resposta A', 40),
            choice2Id: ID,
            choice2: text('Resposta B', 40),
            choice3Id: ID,
            choice3: text('Resposta C', 40),
            correctChoice: { type: 'string', title: 'Resposta certa', enum: ['A', 'B', 'C'] },
            feedback: {
              type: 'array',
              title: 'O que dizer de cada resposta',
              minItems: 1,
              maxItems: 1,
              items: {
                type: 'object',
                properties: {
                  feedback1: text('Da resposta A', 120),
                  feedback2: text('Da resposta B', 120),
                  feedback3: text('Da resposta C', 120),
                },
              },
            },
          },
        },
      },
    },
    data: {
      lives: 3,
      questions: [
        {
          question: 'Quantos minutos tem uma hora?',
          choice1: '60',
          choice2: '100',
          choice3: '24',
          correctChoice: 'A',
        },
      ],
    },
  }),
  game('palavras', {
    name: 'Palavras certas',
    properties: {
      questions: {
        type: 'array',
        title: 'Enunciado',
        minItems: 1,
        maxItems: 1,
        items: {
          type: 'object',
          required: ['question'],
          properties: { questionId: ID, question: text('O que as palavras certas têm em comum?', 120) },
        },
      },
      correctWords: words('Palavras certas'),
      incorrectWords: words('Palavras erradas'),
    },
    data: {
      questions: [{ question: 'O que é uma fruta?' }],
      correctWords: [{ value: 'Manga' }, { value: 'Caju' }],
      incorrectWords: [{ value: 'Cenoura' }],
    },
  }),
  game('descubra', {
    name: 'Descubra a palavra',
    properties: {
      tries: { type: 'integer', title: 'Tentativas', minimum: 3, maximum: 10 },
      param: {
        type: 'object',
        title: 'A palavra',
        required: ['sEnum', 'sWord'],
        properties: {
          questionId: ID,
          sEnum: text('Dica', 120),
          choice1Id: ID,
          sWord: text('Palavra', 20),
        },
      },
      hints: { type: 'array', title: 'Mais dicas, uma a cada erro', items: { type: 'string' } },
    },
    data: {
      tries: 6,
      param: { sEnum: 'Desperta de manhã', sWord: 'Café' },
      hints: ['Vem de um grão torrado.', 'Vai bem com pão de queijo.'],
    },
  }),
];

/**
 * The comparison is strict and accepts any input: a number, null or an unknown id gives undefined
 * instead of an error, and callers must handle that.
 */
export const findMinigame = (id: unknown) => MINIGAMES.find(({ minigame_id }) => minigame_id === id);
