/*
 * Plays the outside course provider together with the platform's interface to it. The platform
 * hands a learner a token made of the company's id and a proof. The course page splits this token
 * to find the company and the person, and its links store progress in `instance.course_progress`.
 * The progress routes read the same list, by email address. The catalogue is built once, when the
 * module loads.
 */
import type { ProviderCourse } from '../../src/player/players/course/courseProvider';
import type { Call, Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import { findByProvider, tokenFor } from './providers';

/**
 * Tokens are made and checked with this same name, so `tokenFor` and `findByProvider` must both
 * receive it.
 */
const PROVIDER = 'alura';

/** Courses that the provider offers, in groups with a common picture. */
const CATALOGUE: [school: string, formation: string, picture: number, courses: string[]][] = [
  [
    'Negócios',
    'Planilhas',
    810,
    ['Excel: fórmulas para o dia a dia', 'Excel: tabelas dinâmicas', 'Planilhas: estoque sem susto'],
  ],
  [
    'Design',
    'Fotografia',
    811,
    ['Fotografia: luz natural', 'Fotografia: comida que dá fome', 'Retratos: gente de verdade'],
  ],
  [
    'Negócios',
    'Comunicação',
    812,
    ['Comunicação: falar em público', 'Comunicação: ouvir o cliente', 'Escrita: e-mails que se leem'],
  ],
  [
    'Design',
    'Cartazes e cardápios',
    813,
    ['Tipografia: letras que convidam', 'Cores: a paleta da casa', 'Cardápios'],
  ],
];
/**
 * Chosen by a course's place in its row, so a row of `CATALOGUE` can have at most three courses.
 */
const LEVELS = ['Iniciante', 'Intermediário', 'Avançado'];

const COURSES: ProviderCourse[] = CATALOGUE.flatMap(([category, subcategory, picture, names]) =>
  names.map((name, place) => {
    // Builds the ids from `picture`, which differs for each row of `CATALOGUE`, so that no two courses have
    // the same id.
    const id = String(picture + place * 10);
    // For the third course of the row with picture 811, `place` is 2: the id is "831", the
    // workload 8 and the level "Avançado". The placeholders in braces stay in the addresses and
    // aren't filled in here.
    return {
      id,
      name,
      url: `{origin}/app/outside/courses/${id}?token={token_usuario}`,
      image: `{origin}/files/_system/cursos/${picture}.svg`,
      workload: 4 + place * 2,
      difficulty: LEVELS[place]!,
      category,
      subcategory,
    };
  }),
);

/** People can only ask for their own progress. */
function progressOf({ instance, person, query }: Call) {
  const email = query.get('userEmail');
  // The comparison is exact, so a missing `userEmail` is refused, too, unless the person's own
  // email is null.
  if (email !== person.email) throw refuse(403, 'Cada pessoa vê só o próprio progresso.');
  return instance.course_progress.filter((entry) => entry.email === email);
}

/** The provider's course page, where learners can leave or finish the course. */
function coursePage(call: VisitorCall) {
  const { world, query, param } = call;
  const found = COURSES.find(({ id }) => id === param('courseId'));
  const token = query.get('token') ?? '';
  // Only the first dot separates the company from the proof. The rest is joined again below, so
  // "abc.x.y" gives the company "abc" and the proof "x.y".
  const [company = '', ...proof] = token.split('.');
  const instance = world.instances.find(({ customer_id }) => customer_id === company);
  if (!found || !instance) throw nothingFound();
  const { email, name } = findByProvider(PROVIDER, proof.join('.'), instance);
  // Zero on the first visit, because `Number(null)` is 0. Text that isn't a number gives NaN,
  // which counts as no progress as well.
  const done = Number(query.get('done'));
  if (done && email) {
    // Keeps one entry for each email and course. The newest value wins even if it is lower: 100
    // followed by 40 leaves 40. People without an email get no entry, because entries are found by
    // email.
    instance.course_progress = [
      ...instance.course_progress.filter((entry) => entry.email !== email || entry.course_id !== found.id),
      { email, course_id: String(found.id), progress_percentage: done },
    ];
  }
  // Leads back to this page. It has to carry the token, since the next request identifies the
  // person by nothing else.
  const link = (percentage: number, text: string) => {
    const address = new URLSearchParams({ token, done: String(percentage) });
    return `<p><a href="?${address}">${text}</a></p>`;
  };
  const ways = done
    ? `<p>${done} % do curso. Você pode fechar esta janela.</p>`
    : link(40, 'Parar em 40 %') + link(100, 'Concluir o curso');
  return new Response(
    `<!doctype html><html lang="pt-BR"><title>${found.name}</title><h1>${found.name}</h1><p>${name}</p>${ways}</html>`,
    { headers: { 'content-type': 'text/html; charset=utf-8' } },
  );
}

export const courseProvider: Family = {
  visitors: { 'GET /app/outside/courses/:courseId': coursePage },

  people: {
    'GET /api/:customerId/integrations/alura/sso/getCourses': () => ({ result: COURSES }),
    'GET /api/:customerId/integrations/alura/sso/getTokenAuth': ({ instance, person }) => ({
      result: { authorization: `${instance.customer_id}.${tokenFor(PROVIDER, person)}` },
    }),
    'GET /api/:customerId/integrations/alura/sso/getUserConclusion': (call) => ({
      result: progressOf(call).filter(({ progress_percentage }) => progress_percentage === 100),
    }),
    'GET /api/:customerId/integrations/alura/sso/getUserProgressPercentage': (call) => ({
      result: progressOf(call),
    }),
  },
};
