/*
 * Defines the blog of one company: two categories and five posts, written as short tuples and then
 * expanded. Ids and ages follow from the position: the first post has id 81 and is 20 hours old,
 * the second has id 82 and is 110 hours old. The list therefore runs from newest to oldest, and a
 * post inserted at the top renumbers and ages the others.
 */
import { blogCategory, type DemoPost, demoBlog } from '../blog';

/**
 * Category ids are constants because both the categories and the posts use them.
 */
const ROAD = 11;
const PEOPLE = 12;

const CATEGORIES = [
  blogCategory(ROAD, ['Estrada', 'Road', 'Carretera']),
  blogCategory(PEOPLE, ['Gente da Veloz', 'Our people', 'Nuestra gente']),
];

/**
 * Posts without a picture skip this function and keep an empty `image`.
 */
const file = (name: string) => `{origin}/files/veloz/${name}.svg`;

/** Enough posts for several pages on the home page. */
const POSTS: DemoPost[] = (
  [
    [
      401,
      302,
      ROAD,
      'Obras na serra até março',
      'fundos/estrada',
      'Desvio pela pista antiga entre 22h e 5h. Some quarenta minutos à rota e descanse antes.',
    ],
    [
      403,
      306,
      PEOPLE,
      'Marta faz vinte anos de Veloz',
      '',
      'Ela começou separando cartas e hoje cuida de três galpões. Passe lá para dar um abraço.',
    ],
    [
      401,
      301,
      ROAD,
      'O que levo na cabine no verão',
      'atividades/imagens/carga',
      'Água, protetor, uma toalha molhada e o celular longe da mão.',
    ],
    [
      402,
      302,
      ROAD,
      'Novo leitor de etiquetas',
      'atividades/imagens/etiqueta',
      'Chega a todos os galpões na segunda. Lê até etiqueta amassada.',
    ],
    [
      403,
      302,
      PEOPLE,
      'Resultado da campanha do agasalho',
      'fundos/galpao',
      'Foram 1.240 casacos. Obrigada a quem doou, dobrou e dirigiu.',
    ],
  ] as const
).map(([competition_id, user_id, category_id, title, image, text], index) => ({
  post_id: 81 + index,
  competition_id,
  user_id,
  category_id,
  title,
  image: image && file(image),
  post: `<p>${text}</p>`,
  hoursAgo: 20 + 90 * index,
}));

/**
 * Takes `now` because the posts store only their age in hours.
 */
export const velozBlog = (now: Date) => demoBlog(CATEGORIES, POSTS, now);
