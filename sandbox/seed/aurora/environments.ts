import type { DemoEnvironment } from '../environments';

const picture = (name: string) => `{origin}/files/aurora/competicoes/${name}.svg`;

export const AURORA_ENVIRONMENTS: DemoEnvironment[] = [
  {
    competition_id: 201,
    group_ids: [11, 12],
    name: 'Do grão à xícara',
    description: 'Origem, torra e preparo: tudo o que faz um café Aurora.',
    thumb: picture('do-grao-a-xicara'),
    tracks: {
      'Origem e colheita': [
        'Da flor ao fruto',
        'Terroir da Mantiqueira',
        'Colheita seletiva',
        'Secagem no terreiro',
      ],
      'Torra com intenção': [
        'O que o calor faz',
        'Curvas de torra',
        'Primeiro estalo',
        'Prova na mesa de cupping',
      ],
      'Preparo no balcão': ['Moagem certa', 'Espresso perfeito', 'Leite e arte', 'Filtrados com calma'],
    },
    members: {
      101: { score: 640, total_attempts_performed: 7, total_attempts_reproved: 1 },
      102: { competition_profile: 'gestor' },
      103: { score: 410, total_attempts_performed: 5 },
      104: { score: 720, total_attempts_performed: 8 },
      105: { score: 980, total_attempts_performed: 11, is_initial: true },
      107: { is_first_access: true },
      108: { score: 150, total_attempts_performed: 2 },
      109: { score: 530, total_attempts_performed: 6 },
      110: { score: 300, total_attempts_performed: 4 },
    },
  },
  {
    competition_id: 202,
    group_ids: [12],
    name: 'Atendimento que acolhe',
    description: 'Receber bem, ouvir, resolver. Para quem está no balcão.',
    thumb: picture('atendimento-que-acolhe'),
    tracks: {
      'Primeiros cinco minutos': [
        'Um bom-dia de verdade',
        'Ler a fila',
        'Sugerir sem empurrar',
        'Fechar o pedido',
      ],
      'Quando algo dá errado': ['Ouvir até o fim', 'Trocar sem drama', 'Pedir ajuda', 'Voltar a sorrir'],
    },
    members: {
      101: { score: 800, total_attempts_performed: 8 },
      102: { competition_profile: 'gestor' },
      104: { score: 100, total_attempts_performed: 1 },
      105: { score: 450, total_attempts_performed: 5 },
    },
  },
  {
    competition_id: 203,
    group_ids: [11],
    name: 'Segurança na torrefação',
    description: 'Calor, máquinas e poeira: trabalhar sem se machucar.',
    thumb: picture('seguranca-na-torrefacao'),
    tracks: {
      'Antes de ligar o torrador': [
        'Equipamento de proteção',
        'Bloqueio e etiqueta',
        'Poeira e faíscas',
        'Rotas de saída',
      ],
    },
    switched: { enable_ranking: false, enable_user_ranking: false, enable_user_ranking_position: false },
    members: { 101: {}, 102: { competition_profile: 'gestor' } },
  },
];
