interface Subject {
  /** beginnings of words by which it is found */
  words: string[];
  /** files of the platform's own, in place of the web's */
  pictures: string[];
  films: Record<string, string>;
}

const numbered = (folder: string, name: string, count: number) =>
  Array.from({ length: count }, (_, index) => `activities/templates/${folder}/${name}0${index + 1}.jpg`);

const SUBJECTS: Subject[] = [
  {
    words: ['client', 'atend', 'loja', 'service', 'shop', 'tienda'],
    pictures: numbered('simulatorcustomerservice1', 'Cena', 8),
    films: { escuta: 'Ouvir antes de responder', balcao: 'Um dia no balcão' },
  },
  {
    words: ['vend', 'sale', 'sell', 'venta'],
    pictures: numbered('simulatorsales1', 'Argumentacao_Cena', 9).map((file) => file.replace('.jpg', '.png')),
    films: { valor: 'Do preço ao valor', perguntas: 'Perguntas que abrem a conversa' },
  },
  {
    words: ['feedback', 'retorno', 'convers', 'equipe', 'team', 'equipo'],
    pictures: numbered('simulatorfeedback1', 'Feedback_Cena', 8).map((file) => file.replace('.jpg', '.png')),
    films: { retorno: 'Um retorno que ajuda' },
  },
];

/** What a search finds that no subject answers. */
const ANYTHING: Subject = {
  words: [],
  pictures: Array.from({ length: 8 }, (_, index) => `rounds/round-background-0${index + 1}.jpg`),
  films: { curiosidades: 'Dez curiosidades em dois minutos' },
};

/** Pictures and films of the web, in the form in which the platform's search hands them on. */
export function searchWeb(term: string, type: string) {
  const asked = term.toLowerCase();
  const { pictures, films } =
    SUBJECTS.find(({ words }) => words.some((word) => asked.includes(word))) ?? ANYTHING;
  if (type === 'images') {
    return {
      images_results: pictures.map((file) => ({ original: `{origin}/files/_system/${file}?w=1200` })),
    };
  }
  return {
    inline_videos: Object.entries(films).map(([id, title]) => ({
      link: `https://www.youtube.com/watch?v=${id}`,
      title,
    })),
  };
}
