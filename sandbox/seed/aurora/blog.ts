/*
 * Holds the demo blog as plain data and turns it into the finished blog when auroraBlog is called
 * with a moment in time. Posts point to authors by person id and to categories by number, so both
 * sets of constants come first and are reused by every post. Ages are written as hours before the
 * given moment, which keeps the posts equally recent whenever the data is built. Comments nest
 * through answers to several levels, and no answer is older than the comment it replies to. The
 * text, picture addresses and nesting are fixed when the module loads.
 */
import { blogCategory, type DemoPost, demoBlog } from '../blog';

/**
 * Names and ids are paired by position, so a name added on the left needs its id at the same place
 * on the right. The ids skip from 105 to 108: TERESA, sixth in the list, is 108. The const
 * assertion makes the array a tuple, so each name keeps its exact number as its type and a surplus
 * name is a type error.
 */
const [ANA, MARINA, DAVI, EMILY, LUCIA, TERESA, BRUNO, JOANA, SILVIA, TOMAS, NARA] = [
  101, 102, 103, 104, 105, 108, 109, 110, 111, 112, 113,
] as const;

/**
 * These three numbers are used twice, as the id of a category in CATEGORIES and as category_id in
 * the posts. Using the constant on both sides keeps a post attached to its category when a number
 * changes. The fourth category is written as a bare 4 because no post refers to it.
 */
const NEWS = 1;
const BREWING = 2;
const BEST_PRACTICES = 3;

/** The last category has no posts. */
const CATEGORIES = [
  blogCategory(NEWS, ['Novidades da casa', 'House news', 'Novedades de la casa']),
  blogCategory(BREWING, ['Preparo', 'Brewing', 'Preparación']),
  blogCategory(BEST_PRACTICES, ['Boas práticas', 'Best practices', 'Buenas prácticas'], 'BoasPraticas'),
  blogCategory(4, ['Agenda', 'Calendar', 'Agenda']),
];

/**
 * The placeholder {origin} has no dollar sign, so it stays in the text as it is and only name is
 * filled in: 'fundos/serra' becomes '{origin}/files/aurora/fundos/serra.svg'. The ending is fixed,
 * so pass a path without one. A post without a picture uses an empty string directly, because an
 * empty name here would still give an address ending in '/.svg'. This has to stand above POSTS,
 * which calls it while the module loads.
 */
const file = (name: string) => `{origin}/files/aurora/${name}.svg`;

/** Posts for different cases: one with a long discussion, one with closed comments, one without comments. */
const POSTS: DemoPost[] = [
  {
    post_id: 71,
    competition_id: 201,
    user_id: MARINA,
    category_id: NEWS,
    title: 'A safra da Serra do Salitre chegou',
    image: file('fundos/serra'),
    post: `<p>Descarregamos ontem <strong>42 sacas</strong> da Fazenda Boa Vista. É o mesmo talhão do ano passado, colhido duas semanas mais tarde por causa da chuva de maio.</p>
<h2>O que muda na xícara</h2>
<ul><li>Mais corpo e menos acidez do que no lote anterior</li><li>Notas de melaço, castanha e laranja madura</li><li>Torra média, de 11 a 12 minutos</li></ul>
<p><img src="${file('atividades/imagens/torra')}" alt="O grão muda de cor com a temperatura"></p>
<p>As cafeterias recebem os primeiros pacotes na quinta. <a href="${file('atividades/arquivos/mapa-das-origens')}">Veja no mapa</a> de onde ele vem e conte a história no balcão.</p>`,
    hoursAgo: 30,
    said: [
      {
        by: TOMAS,
        text: 'Provei hoje cedo no coado. A laranja aparece mesmo, mas só depois que esfria um pouco.',
        hoursAgo: 28,
        likedBy: [ANA, NARA, LUCIA, BRUNO],
        answers: [
          {
            by: BRUNO,
            text: 'Aqui também. Com água a 92 °C ela aparece antes.',
            hoursAgo: 27,
            answers: [
              {
                by: TOMAS,
                text: 'Boa! Vou testar no turno da tarde.',
                hoursAgo: 26,
                answers: [{ by: NARA, text: 'Conta depois como ficou.', hoursAgo: 25 }],
              },
            ],
          },
          { by: SILVIA, text: 'E no espresso, alguém já regulou?', hoursAgo: 24 },
        ],
      },
      {
        by: LUCIA,
        text: `Así quedó la primera tostada de la mañana.%|||%${file('atividades/imagens/grao')}`,
        hoursAgo: 23,
        likedBy: [MARINA, ANA],
      },
      {
        by: DAVI,
        text: 'Alguém trocou os rótulos?',
        hoursAgo: 22,
        isGone: true,
        answers: [{ by: ANA, text: 'Não fui eu.', hoursAgo: 22 }],
      },
      {
        by: EMILY,
        text: 'Customers keep asking whether it is organic. What do we tell them?',
        hoursAgo: 21,
        answers: [
          {
            by: MARINA,
            text: 'It is in its second year of transition, so not certified yet. The card on the shelf explains it.',
            hoursAgo: 20,
            likedBy: [EMILY],
          },
        ],
      },
      { by: JOANA, text: 'Quantos pacotes vão para a loja do Mercado?', hoursAgo: 19 },
      { by: TERESA, text: 'Doze de 250 g e seis de 500 g.', hoursAgo: 18, likedBy: [JOANA] },
      {
        by: NARA,
        text: 'Fiz um cartaz pequeno para o moedor. Quem quiser, está na gaveta da loja do Centro.',
        hoursAgo: 12,
        likedBy: [ANA, TOMAS],
      },
      { by: BRUNO, text: 'O lote anterior ainda vale até sábado, né?', hoursAgo: 9 },
      { by: MARINA, text: 'Vale. Depois disso, só o novo.', hoursAgo: 8 },
      {
        by: SILVIA,
        text: 'Primeiro cliente voltou para comprar o segundo pacote!',
        hoursAgo: 3,
        likedBy: [ANA, MARINA, NARA, TOMAS, LUCIA],
      },
      {
        by: TOMAS,
        text: 'No turno da tarde ficou melhor ainda: 92 °C e moagem um ponto mais grossa.',
        hoursAgo: 2,
      },
    ],
  },
  {
    post_id: 72,
    competition_id: 201,
    user_id: NARA,
    category_id: BEST_PRACTICES,
    title: 'Dois minutos que salvam o leite da manhã',
    image: file('fundos/balcao'),
    post: '<p>Antes de abrir, deixo a jarra e o termômetro dentro da geladeira. O leite começa mais frio e sobra tempo para texturizar com calma.</p><p>Desde então jogamos fora <em>metade</em> do leite que jogávamos.</p>',
    hoursAgo: 75,
    said: [{ by: ANA, text: 'Copiei e funciona. Obrigada, Nara!', hoursAgo: 70, likedBy: [NARA] }],
  },
  {
    post_id: 73,
    competition_id: 201,
    user_id: MARINA,
    category_id: NEWS,
    title: 'Horário de fim de ano das cafeterias',
    image: '',
    post: '<p>Nos dias 24 e 31 as duas lojas fecham às 15h. Nos dias 25 e 1º não abrimos. As escalas estão com cada gerente.</p>',
    hoursAgo: 120,
    isQuiet: true,
  },
  {
    post_id: 74,
    competition_id: 202,
    user_id: SILVIA,
    category_id: BREWING,
    title: 'Como explicar um café filtrado em uma frase',
    image: file('atividades/imagens/cliente-contente'),
    post: '<p>“É o mesmo café, com mais tempo para contar de onde veio.” Foi o que eu disse ontem, e a fila inteira quis provar.</p><p>Qual é a sua frase?</p>',
    hoursAgo: 200,
    said: [{ by: TOMAS, text: '“Um espresso sem pressa.”', hoursAgo: 190, likedBy: [SILVIA, ANA] }],
  },
  {
    post_id: 75,
    competition_id: 201,
    user_id: BRUNO,
    category_id: BREWING,
    title:
      'Moagem: três erros que todo mundo comete na primeira semana, e como perceber cada um deles antes do cliente',
    image: file('competicoes/do-grao-a-xicara'),
    post: `<p>Fina demais, o café amarga. Grossa demais, ele foge. E o terceiro erro é não limpar o moedor entre um e outro.</p><p><img src="${file('atividades/imagens/moagem')}" alt="Moagem grossa, média e fina"></p>`,
    hoursAgo: 400,
  },
];

/**
 * The caller supplies the moment instead of the clock being read here, so the blog can share one
 * time with the other demo data. If now is noon on 1 May, a post of 30 hours ago belongs to 06:00
 * on 30 April.
 */
export const auroraBlog = (now: Date) => demoBlog(CATEGORIES, POSTS, now);
