/**
 * Answers web searches from a small fixed set of subjects, without any network access. `searchWeb`
 * compares the term with the beginnings of words of each subject, takes the first subject that
 * matches, and falls back to general results if none does. The subject's texts, pictures and films
 * are then put into the format of the search service. A search for images gets pictures only; any
 * other type gets the definition, questions, pages and films.
 */
interface Subject {
  /** Beginnings of words. If a search term contains one of them, the results are those of this subject. */
  words: string[];
  /**
   * If empty, the results have no `knowledge_graph` at all.
   */
  definition: string;
  questions: string[];
  /** First sentences of web pages, keyed by title. */
  pages: Record<string, string>;
  /** Pictures of the platform, shown in place of pictures from the web. */
  pictures: string[];
  /**
   * Titles of films, keyed by the video id that goes into the link.
   */
  films: Record<string, string>;
}

/**
 * Numbers start at 1 and the leading zero is fixed, so `count` can be 9 at most: `numbered('a',
 * 'Cena', 2)` ends in `Cena01.jpg` and `Cena02.jpg`.
 */
const numbered = (folder: string, name: string, count: number) =>
  Array.from({ length: count }, (_, index) => `activities/templates/${folder}/${name}0${index + 1}.jpg`);

/**
 * The order matters, because the first match wins: "vender na loja" contains words of the first
 * two subjects and gets the one about service.
 */
const SUBJECTS: Subject[] = [
  {
    words: ['client', 'atend', 'loja', 'service', 'shop', 'tienda'],
    definition: 'Atender é entender o que uma pessoa precisa e ajudá-la a conseguir isso.',
    questions: ['O que faz um cliente voltar?', 'Como atender quem está com pressa?'],
    pages: {
      'Ouvir antes de responder': 'Quem ouve até o fim resolve o problema certo, e de uma vez só.',
      'O primeiro minuto na loja': 'Um cumprimento, um olhar, e tempo para que a pessoa se situe.',
    },
    pictures: numbered('simulatorcustomerservice1', 'Cena', 8),
    films: { escuta: 'Ouvir antes de responder', balcao: 'Um dia no balcão' },
  },
  {
    words: ['vend', 'sale', 'sell', 'venta'],
    definition: 'Vender é mostrar a alguém o que um produto resolve, e por que ele vale o seu preço.',
    questions: ['Como responder a "está caro"?', 'Quando falar do preço?'],
    pages: { 'Do preço ao valor': 'O preço é um número. O valor é o que muda na vida de quem compra.' },
    pictures: numbered('simulatorsales1', 'Argumentacao_Cena', 9).map((file) => file.replace('.jpg', '.png')),
    films: { valor: 'Do preço ao valor', perguntas: 'Perguntas que abrem a conversa' },
  },
  {
    words: ['feedback', 'retorno', 'convers', 'equipe', 'team', 'equipo'],
    definition: 'Um retorno diz a alguém o que o seu trabalho causou, para que possa repetir ou mudar.',
    questions: ['Como começar uma conversa difícil?'],
    pages: { 'Um retorno que ajuda': 'Fale do que você viu, não de quem a pessoa é.' },
    pictures: numbered('simulatorfeedback1', 'Feedback_Cena', 8).map((file) => file.replace('.jpg', '.png')),
    films: { retorno: 'Um retorno que ajuda' },
  },
];

/** Results for a search that matches no subject. */
const ANYTHING: Subject = {
  words: [],
  definition: '',
  questions: [],
  pages: { 'Dez curiosidades': 'Dez coisas que quase todos acham que sabem.' },
  pictures: Array.from({ length: 8 }, (_, index) => `rounds/round-background-0${index + 1}.jpg`),
  films: { curiosidades: 'Dez curiosidades em dois minutos' },
};

/** Simulates a web search. Results have the format of the platform's search service. */
export function searchWeb(term: string, type: string) {
  // The subjects' words are in lower case, so the term must be too.
  const asked = term.toLowerCase();
  const { definition, questions, pages, pictures, films } =
    SUBJECTS.find(({ words }) => words.some((word) => asked.includes(word))) ?? ANYTHING;
  // `{origin}` stays in the address as a placeholder here.
  if (type === 'images') {
    return {
      images_results: pictures.map((file) => ({ original: `{origin}/files/_system/${file}?w=1200` })),
    };
  }
  // Spreading an empty definition adds nothing, so the key is left out rather than sent without a
  // text.
  return {
    ...(definition && { knowledge_graph: { description: definition } }),
    related_questions: questions.map((question) => ({ question })),
    organic_results: Object.entries(pages).map(([title, snippet], index) => ({
      title,
      snippet,
      link: `https://leituras.example/${index + 1}`,
    })),
    inline_videos: Object.entries(films).map(([id, title]) => ({
      link: `https://www.youtube.com/watch?v=${id}`,
      title,
    })),
  };
}
