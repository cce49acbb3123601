/*
 * Holds the questions of the demo board and hands them, with their types and subjects, to
 * demoBoard for a given moment. A question names its author, type and subject by number, and those
 * numbers follow the order of the lists in auroraBoard, so the constants and the lists have to
 * change together. Ages are in days before the given moment. The questions cover different states:
 * answered and open, public and private, with and without attachments, and with comments that nest
 * through replies.
 */
import { type DemoQuestion, demoBoard } from '../board';

/**
 * People are named by the same ids as in the blog and in the member lists of the environments, so
 * a person is the same one across the demo data. The ids have gaps, and a new constant needs the
 * id of an existing person, not simply the next number.
 */
const ANA = 101;
const MARINA = 102;
const DAVI = 103;
const EMILY = 104;
const LUCIA = 105;
const BRUNO = 109;
const SILVIA = 111;
const TOMAS = 112;
const NARA = 113;
/**
 * This person appears here only as the author of answers and asks nothing, like MARINA. The other
 * constants in this group each belong to at least one person who asks.
 */
const HELENA = 116;

/**
 * The type numbers count from one in the order of the types list in auroraBoard: DOUBT is 1 and
 * 'Dúvida' comes first, IDEA is 2 and 'Sugestão' comes second, PROBLEM is 3 and 'Problema' comes
 * third. Moving an entry in that list without changing the number here would put questions under
 * another label.
 */
const DOUBT = 1;
const IDEA = 2;
const PROBLEM = 3;

/**
 * Subjects are numbered by their place in the subjects list, again from one, and separately from
 * the types. A 1 in subject therefore means beans and roasting, while a 1 in type means a
 * question. BREWING is also 2 in the blog, but that is a blog category and the two numbers are not
 * tied together.
 */
const BEANS = 1;
const BREWING = 2;
const MACHINES = 3;
/**
 * The fourth subject is the one that belongs to a single environment. Each question with this
 * subject also sets environment to HOSPITALITY, and no other question sets an environment, so a
 * new shop question needs both fields to match the rest.
 */
const SHOP = 4;

/**
 * This is the competition_id of the environment 'Atendimento que acolhe' in environments.ts. It is
 * used in two places, on the questions and on the shop subject, and both have to name the same
 * environment.
 */
const HOSPITALITY = 202;

/**
 * Only the folder is shared here, without a file ending, because the attachments are of different
 * kinds: the answer about natural coffee has an .svg and the question about the fast espresso has
 * a .pdf. The text {origin} is a placeholder that is not filled in here, so the full address
 * starts with it.
 */
const files = '{origin}/files/aurora';

/**
 * The entries run from the oldest, 96 days, to the newest, 1 day, and a new one keeps that order
 * if it is placed by its age. An entry without answer is an open question; five are open, the
 * oldest of them from 18 days ago. Leaving out isPrivate or environment gives an ordinary public
 * question for the whole board. Comments and their replies carry no age of their own, only an
 * author and a text. The deepest example is the question about rainy days, where a comment has a
 * reply that itself has a reply.
 */
const QUESTIONS: DemoQuestion[] = [
  {
    by: SILVIA,
    daysAgo: 96,
    type: DOUBT,
    subject: BEANS,
    text: 'Por que o café do sul de Minas sai da torra um minuto antes?',
    answer: {
      by: MARINA,
      text: 'Ele chega mais úmido e mais denso. Torrado até o mesmo minuto, perderia a acidez que procuramos nele.',
    },
  },
  {
    by: BRUNO,
    daysAgo: 90,
    type: PROBLEM,
    subject: MACHINES,
    text: 'O resfriador do torrador 2 apita depois de cada batelada. Posso continuar?',
    answer: {
      by: HELENA,
      text: 'Pode terminar a batelada, depois pare e chame a manutenção: ramal 214. O apito é do filtro, que enche de película.',
    },
  },
  {
    by: TOMAS,
    daysAgo: 83,
    type: DOUBT,
    subject: BREWING,
    text: 'Quanto tempo o café coado aguenta na garrafa térmica?',
    answer: {
      by: MARINA,
      text: 'Quarenta minutos. Depois disso ele amarga, e ninguém volta por um café amargo.',
    },
    comments: [{ by: NARA, text: 'Aqui na loja anotamos a hora em uma etiqueta. Funciona.' }],
  },
  {
    by: LUCIA,
    daysAgo: 77,
    type: IDEA,
    subject: BEANS,
    text: '¿Podríamos tener las fichas de los granos también en español?',
    answer: {
      by: MARINA,
      text: 'Sim! As cinco primeiras já estão nos materiais do ambiente; as outras chegam este mês.',
    },
  },
  {
    by: EMILY,
    daysAgo: 71,
    type: DOUBT,
    subject: BREWING,
    text: 'A guest asked for oat milk in a cappuccino. Do we steam it the same way?',
    answer: { by: MARINA, text: 'Almost: stop at 55 °C. Above that it splits and tastes of porridge.' },
  },
  {
    by: DAVI,
    daysAgo: 66,
    type: DOUBT,
    subject: MACHINES,
    text: 'De quanto em quanto tempo trocamos as mós do moinho da prova?',
    answer: { by: HELENA, text: 'A cada 600 quilos. O contador fica atrás da tampa; zere depois da troca.' },
  },
  {
    by: NARA,
    daysAgo: 60,
    type: PROBLEM,
    subject: MACHINES,
    text: 'A balança da loja pesa dois gramas a mais. Alguém tem o peso de aferição?',
    answer: { by: TOMAS, text: 'Está comigo, na loja do Mercado. Levo amanhã cedo.' },
    comments: [{ by: NARA, text: 'Chegou, obrigada! Era sujeira embaixo do prato.' }],
  },
  {
    by: ANA,
    daysAgo: 55,
    type: DOUBT,
    subject: BEANS,
    text: 'Qual é a diferença entre um café natural e um cereja descascado?',
    answer: {
      by: MARINA,
      text: 'O natural seca com a casca e fica mais doce e encorpado. O cereja descascado seca sem ela: mais limpo, com a acidez à mostra. O mapa das origens diz qual é qual.',
      files: `${files}/atividades/arquivos/mapa-das-origens.svg`,
    },
  },
  {
    by: SILVIA,
    daysAgo: 50,
    type: IDEA,
    subject: BREWING,
    text: 'Que tal uma prova às cegas por mês, aberta às cafeterias?',
    answer: {
      by: HELENA,
      text: 'Começamos na primeira quinta-feira do mês que vem, às 15 horas, no galpão.',
    },
  },
  {
    by: TOMAS,
    daysAgo: 46,
    type: DOUBT,
    subject: SHOP,
    environment: HOSPITALITY,
    text: 'Cliente com cão-guia: a loja precisa oferecer água?',
    answer: {
      by: MARINA,
      text: 'Não precisa, mas oferecemos. As tigelas ficam embaixo do balcão de retirada.',
    },
  },
  {
    by: BRUNO,
    daysAgo: 41,
    type: DOUBT,
    subject: BEANS,
    text: 'Saca furada no transporte: recebo ou devolvo?',
    answer: {
      by: MARINA,
      text: 'Receba, separe e fotografe. Se o peso faltar mais de um quilo, a transportadora paga.',
    },
  },
  {
    by: EMILY,
    daysAgo: 37,
    type: DOUBT,
    subject: SHOP,
    environment: HOSPITALITY,
    text: 'What do we say when the pastry somebody wants is sold out?',
    answer: {
      by: NARA,
      text: 'I name the one that came out of the oven last. Most people take it and smile.',
    },
  },
  {
    by: ANA,
    daysAgo: 33,
    type: PROBLEM,
    subject: SHOP,
    environment: HOSPITALITY,
    isPrivate: true,
    text: 'Meu nome saiu errado no crachá novo. Com quem eu falo?',
    answer: { by: HELENA, text: 'Comigo mesma. O novo chega na sexta, no malote da loja.' },
  },
  {
    by: DAVI,
    daysAgo: 29,
    type: DOUBT,
    subject: BEANS,
    text: 'Posso levar para casa o café que sobra da mesa de prova?',
    answer: {
      by: MARINA,
      text: 'Pode, em pacote sem rótulo. O que passou de uma semana vai para a compostagem.',
    },
  },
  {
    by: NARA,
    daysAgo: 25,
    type: DOUBT,
    subject: BREWING,
    text: 'A moagem muda em dia de chuva?',
    answer: {
      by: MARINA,
      text: 'Muda. Com o ar úmido o pó incha e a água passa mais devagar: abra a moagem um ponto e prove de novo.',
    },
    comments: [
      {
        by: TOMAS,
        text: 'Um ponto inteiro? Aqui meio ponto já resolve.',
        replies: [
          {
            by: MARINA,
            text: 'Depende do moinho. O da loja do Mercado é mais novo: comece com meio.',
            replies: [{ by: TOMAS, text: 'Anotado na parede do moinho.' }],
          },
        ],
      },
      { by: ANA, text: 'Hoje choveu e foi exatamente assim. Obrigada!' },
    ],
  },
  {
    by: SILVIA,
    daysAgo: 21,
    type: PROBLEM,
    subject: MACHINES,
    text: 'O vaporizador da máquina de treino perde pressão depois do terceiro leite.',
    answer: { by: HELENA, text: 'Trocamos a borracha da válvula ontem. Avise se voltar.' },
  },
  {
    by: TOMAS,
    daysAgo: 18,
    type: IDEA,
    subject: SHOP,
    environment: HOSPITALITY,
    text: 'Podemos deixar os jogos de tabuleiro na mesa grande durante a semana?',
  },
  {
    by: LUCIA,
    daysAgo: 15,
    type: DOUBT,
    subject: BEANS,
    isPrivate: true,
    text: '¿Cuándo puedo pasar al turno de tueste? Ya terminé las tres trilhas.',
    answer: { by: MARINA, text: 'Em fevereiro abre uma vaga à tarde. Conversamos na segunda?' },
  },
  {
    by: ANA,
    daysAgo: 12,
    type: DOUBT,
    subject: BREWING,
    text: 'Por que meu espresso sai em quinze segundos com a mesma receita de ontem?',
    files: `${files}/atividades/arquivos/ficha-de-moagem.pdf`,
    answer: {
      by: MARINA,
      text: 'Pela sua ficha, o café é de um lote novo, torrado há três dias. Feche a moagem dois pontos e volte um por dia.',
    },
    comments: [{ by: ANA, text: 'Vinte e sete segundos. Doce de novo!' }],
  },
  {
    by: BRUNO,
    daysAgo: 9,
    type: IDEA,
    subject: MACHINES,
    text: 'Um segundo par de luvas térmicas perto do torrador 1 evitaria muita corrida.',
    answer: { by: HELENA, text: 'Pendurei hoje, ao lado do extintor.' },
  },
  {
    by: EMILY,
    daysAgo: 7,
    type: DOUBT,
    subject: BEANS,
    text: 'Which of our coffees has the least caffeine, apart from the decaf?',
  },
  {
    by: DAVI,
    daysAgo: 5,
    type: PROBLEM,
    subject: MACHINES,
    text: 'O aspirador de película parou no meio da limpeza. Onde fica o disjuntor?',
  },
  {
    by: SILVIA,
    daysAgo: 3,
    type: DOUBT,
    subject: SHOP,
    environment: HOSPITALITY,
    text: 'Vale dar um café de cortesia quando a fila passa de dez minutos?',
    answer: {
      by: MARINA,
      text: 'Vale, e conte o porquê: “obrigada por esperar”. É o que as pessoas lembram.',
    },
  },
  {
    by: NARA,
    daysAgo: 2,
    type: DOUBT,
    subject: BREWING,
    isPrivate: true,
    text: 'Queimei o leite três vezes hoje. Posso repetir o treino de vaporização?',
  },
  {
    by: TOMAS,
    daysAgo: 1,
    type: DOUBT,
    subject: BREWING,
    text: 'Existe uma receita da casa para o café gelado de dois litros?',
  },
];

/**
 * Each list of names is in the order Portuguese, English, Spanish, and swapping two of them would
 * show a label in the wrong language. The questions themselves are not translated: each has one
 * text in the language of its author. With now at 31 March, a question of 30 days ago would belong
 * to 1 March, so the board does not age between builds.
 */
export const auroraBoard = (now: Date) =>
  demoBoard(
    {
      types: [
        ['Dúvida', 'Question', 'Duda'],
        ['Sugestão', 'Suggestion', 'Sugerencia'],
        ['Problema', 'Problem', 'Problema'],
      ],
      subjects: [
        { names: ['Grãos e torra', 'Beans and roasting', 'Granos y tueste'] },
        { names: ['Preparo', 'Brewing', 'Preparación'] },
        { names: ['Máquinas', 'Machines', 'Máquinas'] },
        { names: ['Na loja', 'In the shop', 'En la tienda'], environment: HOSPITALITY },
      ],
      questions: QUESTIONS,
    },
    now,
  );
