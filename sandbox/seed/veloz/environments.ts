import type { DemoEnvironment } from '../environments';

const picture = (name: string) => `{origin}/files/veloz/competicoes/${name}.svg`;

export const VELOZ_ENVIRONMENTS: DemoEnvironment[] = [
  {
    competition_id: 401,
    group_ids: [21],
    name: 'Direção segura',
    description: 'Estrada, chuva, cansaço: as decisões que trazem todos para casa.',
    thumb: picture('direcao-segura'),
    tracks: {
      'Antes de sair': ['Sono e descanso', 'Vistoria em dez pontos', 'Carga bem presa', 'Rota e paradas'],
      'Na estrada': [
        'Distância que salva',
        'Chuva e neblina',
        'Serra abaixo',
        'Celular, não',
        'Primeiros socorros',
      ],
    },
    members: {
      301: { score: 700, total_attempts_performed: 7, is_initial: true },
      302: { competition_profile: 'gestor' },
      304: { score: 200, total_attempts_performed: 2 },
      305: { score: 900, total_attempts_performed: 9 },
    },
  },
  {
    competition_id: 402,
    group_ids: [22],
    name: 'Operação sem erro',
    description: 'Separar, conferir, carregar: cada volume no lugar certo.',
    thumb: picture('operacao-sem-erro'),
    tracks: {
      'Dentro do galpão': ['Ler a etiqueta', 'Separação por onda', 'Conferência dupla', 'Doca limpa'],
      'Última milha': ['Roteiro do dia', 'Entrega com foto', 'Devoluções', 'Falar com quem recebe'],
    },
    members: {
      301: { score: 250, total_attempts_performed: 2, total_attempts_reproved: 1 },
      302: { competition_profile: 'gestor' },
      303: { score: 600, total_attempts_performed: 6 },
      305: { score: 300, total_attempts_performed: 3 },
    },
  },
];
