/*
 * Describes an environment filled mainly by the generated staff of groups 25 and 26. stepsOf deals
 * out the given strings in turn by ascending user id, since integer keys are enumerated in that
 * order. The first track has seven strings and the second five, so a combination returns only
 * after 35 people: user 3002 gets 'aAa' and 'AAA', user 3003 gets 'Aaf' and ''. An empty list of
 * strings would give everyone ''.
 */
import type { DemoEnvironment } from '../environments';
import { staffOf } from './staff';

/**
 * Is a member with the profile 'gestor' and has no entry in the steps of either track.
 */
const CAMILA = 302;
const IGOR = 304;
const OTAVIO = 307;
/**
 * The first id that staff.ts hands out. Her steps are spread after those of stepsOf and so replace
 * the dealt ones, 'AA' and 'Aa'. She is a member through STAFF only, which holds while the first
 * generated person belongs to group 25 or 26.
 */
const ADRIANA = 3001;

/** People of the branches in Curitiba and Joinville. */
const STAFF = staffOf([25, 26]);

/** Distributes different progress among the staff, so that most people have different scores. */
const stepsOf = (ways: string[]) =>
  Object.fromEntries(Object.keys(STAFF).map((id, index) => [id, ways[index % ways.length] ?? '']));

/**
 * An environment with a ranking of branches and a ranking of people. Adriana's group is three levels below
 * the company.
 */
export const SOUTHERN_DELIVERIES: DemoEnvironment = {
  competition_id: 415,
  group_ids: [24],
  name: 'Entrega nota dez',
  description: 'As bases do Sul disputam quem entrega melhor.',
  competition_thumbnail_url: '{origin}/files/_base/thumbnails/thumbnail05.png',
  switched: {
    enable_group_ranking: true,
    enable_ranking_group_filter: true,
    enable_dual_ranking_individual: true,
    display_max_environment_score: true,
    display_rule_link_on_ranking_screen: '{origin}/files/veloz/paginas/regras-do-ranking.html',
  },
  tracks: [
    {
      description: 'Na porta do cliente',
      steps: { ...stepsOf(['AA', 'aAa', 'Aaf', 'AAA', 'a', 'fA', 'AaA']), [ADRIANA]: 'AafL' },
      rounds: [
        { name: 'Um bom dia que abre portas', activities: ['Falar com quem recebe', 'Cachorro'], points: 80 },
        { name: 'Ninguém atende', activities: ['Ninguém em casa', 'Zona de risco'], points: 60 },
        { name: 'Foto que prova', activities: ['Devolução', 'Caixa amassada', 'Etiqueta'], points: 120 },
        { name: 'Semana do frio', activities: ['Frio'], open: [-60, -20], points: 40 },
      ],
    },
    {
      description: 'Na estrada do Sul',
      steps: { ...stepsOf(['Aa', 'AAA', '', 'a', 'faA']), [ADRIANA]: 'ac' },
      rounds: [
        {
          name: 'Neblina na serra',
          activities: ['Neblina', 'Serra abaixo', 'Distância que salva'],
          points: 150,
        },
        { name: 'Geada de manhã', activities: ['Aquaplanagem', 'Pneu'], points: 90 },
        { name: 'Volta para a base', activities: ['Fim do dia', 'Sono'], points: 60 },
      ],
    },
  ],
  members: { [CAMILA]: { competition_profile: 'gestor' }, [IGOR]: {}, [OTAVIO]: {}, ...STAFF },
};
