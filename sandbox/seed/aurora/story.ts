/*
 * Builds a short branching simulation as data and exports it as one encoded text. Scenes and
 * questions take turns: a scene names its successor in `goSceneId`, while a question sends its
 * choices to one shared successor, so answers change the score but not the path. The last question
 * leads to the `END` node, whose conditions on the score name one of two closing scenes.
 */
import { encodeJsonParam } from '../../../src/core/addresses/addresses';
import type { SimulatorNode, SimulatorParameters } from '../../../src/player/players/simulator/script';

/**
 * The braces are plain text here, not interpolation. Encoding the story escapes them, and the last
 * statement of the file turns exactly this placeholder back, so both must keep the same spelling.
 */
const FOLDER = '{origin}/files/aurora/atividades';
/**
 * Used both as the id of the ending node and as the target of the last question, which keeps the
 * two equal. It is a number, unlike the ids of the other nodes, so `question` accepts numbers as a
 * target.
 */
const END = 2;

/**
 * `customer` is the name of an SVG file without its extension. The closing scenes omit
 * `goSceneId`, which leaves it undefined, so nothing follows them.
 */
function scene(id: string, customer: string, title: string, text: string, goSceneId?: string): SimulatorNode {
  return {
    id,
    type: 'scene',
    medias: {
      image: { url: `${FOLDER}/imagens/${customer}.svg`, absolute: true },
      text: { title, text },
    },
    config: { advanceScene: 'click-next', keepInBackgroundWhenShowingQuestionScene: true },
    goSceneId,
  };
}

/**
 * The pairs in `choices` hold a text and its score. For “pedido” they become three choices worth
 * 50, 100 and 0, all leading to “extracao”.
 */
function question(
  id: string,
  text: string,
  goSceneId: string | number,
  choices: [string, number][],
): SimulatorNode {
  return {
    id,
    type: 'question',
    question: {
      question: text,
      choices: choices.map(([choice, score]) => ({ choice, score, goSceneId })),
    },
  };
}

/**
 * Kept apart so that the story can add a sound and advance when it ends. The story spreads the
 * inner `medias` and `config` as well, because replacing them whole would drop the image, the text
 * and the other option.
 */
const arrival = scene(
  'chegada',
  'cliente-com-pressa',
  'Sete e meia da manhã',
  'O sino toca. Alguém entra já olhando o relógio.',
  'pedido',
);

/** A simulation about a customer in a hurry, with lives, a timer and two endings. */
const STORY: SimulatorParameters = {
  config: { enableLives: true, maxLives: 3, enableTimer: true, maxTimer: 180 },
  scenes: [
    {
      ...arrival,
      medias: { ...arrival.medias, audio: { url: `${FOLDER}/arquivos/sino-da-porta.wav` } },
      config: { ...arrival.config, advanceScene: 'when-media-ends' },
    },
    question(
      'pedido',
      '“Um espresso, rápido. Meu ônibus sai em cinco minutos.” O que você responde?',
      'extracao',
      [
        ['“Café bom não tem pressa.”', 50],
        ['“Fica pronto em um minuto. Pode pagar enquanto eu tiro.”', 100],
        ['“A fila é ali.”', 0],
      ],
    ),
    scene(
      'extracao',
      'cliente-com-pressa',
      'Quinze segundos',
      'A xícara encheu depressa demais. O café está claro e ralo, e o cliente estende a mão.',
      'xicara',
    ),
    question('xicara', 'O que você faz com essa xícara?', 'prova', [
      ['Jogo fora, fecho a moagem e tiro outra.', 100],
      ['Entrego. Ele está com pressa.', 0],
      ['Pergunto se ele aceita assim mesmo.', 50],
    ]),
    scene(
      'prova',
      'cliente-com-pressa',
      'O primeiro gole',
      '“Está mais ácido que o de ontem”, ele diz, já quase na porta.',
      'acidez',
    ),
    question('acidez', 'Faltam dois minutos para o ônibus. E agora?', END, [
      ['“É assim mesmo.”', 0],
      ['Peço desculpas e devolvo o dinheiro.', 50],
      ['“Hoje o lote é da Mantiqueira. Amanhã separo o de ontem para você.”', 100],
    ]),
    {
      id: END,
      type: 'conditional-end',
      conditionalPaths: [
        { id: 'volta', condition: 'biggerThan', score1: 200 },
        { id: 'some', condition: 'smallerThan', score1: 199 },
      ],
    },
    scene(
      'volta',
      'cliente-contente',
      'Quarta-feira, sete e meia',
      'Ele chega cinco minutos mais cedo, para tomar o café sentado. “O de ontem, por favor.”',
    ),
    scene(
      'some',
      'cliente-calado',
      'Quarta-feira, sete e meia',
      'O sino não toca. A xícara de ontem ficou cheia no balcão.',
    ),
  ],
};

/**
 * `STORY` in the form in which activities store it. `{origin}` stays readable, so that it can be replaced.
 */
export const CUSTOMER_STORY = encodeJsonParam(STORY).replaceAll('%7Borigin%7D', '{origin}');
