/*
 * Turns a template, which is a name, a description and one or more Markdown tracks, into an
 * environment and its activities. The texts are read twice: once for the full activities with
 * their ids, and once for the tracks, whose rounds refer to activities by title. Both results go
 * to `demoEnvironment`, and the activities are also returned.
 */
import leadership from '../../assistant/content/leadership.md?raw';
import safety from '../../assistant/content/safety.md?raw';
import sales from '../../assistant/content/sales.md?raw';
import service from '../../assistant/content/service.md?raw';
import welcome from '../../assistant/content/welcome.md?raw';
import { readTrack } from '../../assistant/library';
import { readActivities } from '../activities';
import { demoEnvironment } from '../environments';
import wellbeing from './wellbeing.md?raw';

/** Ready-made environments that companies can copy, keyed by id. Each text is a track. */
const TEMPLATES: Record<string, [name: string, description: string, ...tracks: string[]]> = {
  12611: ['Onboarding - Colaboradores', 'Os primeiros dias de quem chega.', welcome, service],
  12614: ['Integração de Terceiros', 'O que parceiros precisam saber antes de entrar.', safety, welcome],
  12620: ['Programa de Treinamento de Vendas', 'Ouvir, combinar e cumprir.', sales, service],
  12622: ['Programa de Treinamento de Atendimento', 'Quem nos procura sai bem atendido.', service],
  12623: ['Desenvolvimento de Softskills', 'Conversas que resolvem.', leadership, service],
  12624: ['Programa Desenvolvimento de Líderes', 'Para quem cuida de uma equipe.', leadership, wellbeing],
  12626: ['SIPAT Online', 'A semana da segurança, de onde você estiver.', safety, wellbeing],
  12627: ['Outubro Rosa', 'Prevenção do câncer de mama.', wellbeing],
  12628: ['Novembro Azul', 'Prevenção do câncer de próstata.', wellbeing],
  12629: ['Game de Cultura', 'O jeito da casa, em jogo.', welcome],
  14532: ['Importância do Trabalho em Equipe', 'Juntos, e com combinados claros.', welcome, leadership],
  15481: ['Saúde Mental', 'Reconhecer sinais e oferecer ajuda.', wellbeing],
  16613: ['Mês da Mulher', 'Respeito e espaço para todas.', leadership, wellbeing],
  17418: ['Assédio Moral', 'Reconhecer, apoiar e agir.', wellbeing, leadership],
  18097: ['SIPAT', 'A semana da segurança.', safety],
  18342: ['Diversidade', 'Um lugar para todos.', welcome, wellbeing],
  18479: ['Catálogo Orvane', 'Um pouco de cada tema.', welcome, service, sales, leadership, safety],
  18508: ['Setembro Amarelo', 'Falar salva vidas.', wellbeing],
  19039: ['Alcoolismo e Tabagismo', 'Cuidar de si e de quem está perto.', wellbeing],
  19054: ['Ergonomia', 'Trabalhar sem dor.', wellbeing, safety],
  19183: ['Dezembro Vermelho', 'Prevenção do HIV e das outras ISTs.', wellbeing],
  19288: ['Primeiros Socorros', 'O que fazer até a ajuda chegar.', safety],
};
/**
 * Length of the period in which each round is open, counted from day 0.
 */
const YEAR_DAYS = 365;

/**
 * Ids for a copy of a template. Without them, the environment takes the id of the template itself.
 */
interface Ids {
  /**
   * Id of the new environment. It doesn't affect the picture, which follows the template.
   */
  competition_id: number;
  /** Id of the first activity. The next activities get the ids that follow. */
  activity_id: number;
}

/** Creates a ready-made environment without members, together with its activities. */
export function templateEnvironment(templateId: string, now: Date, ids?: Ids) {
  // An unknown id falls back to an empty list, which leaves `name` undefined instead of throwing.
  const [name, description, ...texts] = TEMPLATES[templateId] ?? [];
  // Callers get undefined for an unknown template and have to handle it.
  if (!name) return;
  const id = Number(templateId);
  // By default, template 12611 gets activities from 1261100 on, which leaves room for 100 before
  // the range of template 12612 begins.
  const { competition_id, activity_id } = ids ?? { competition_id: id, activity_id: id * 100 };
  // Modules of all tracks go into one list, so that a single call can number their activities in
  // one sequence.
  const modules = texts.flatMap((text) => readTrack(text).modules.map((module) => module.text));
  // These are the activities that are kept, with real ids and the folder of their files.
  const activities = readActivities(modules, activity_id, '{origin}/files/_base');
  // Here the activities are read again, one module at a time, just to learn which titles belong to
  // which round. Id 0 and the empty folder don't matter, since everything but the title is
  // dropped.
  const tracks = texts.map(readTrack).map((track) => ({
    description: track.name,
    rounds: track.modules.map((module) => ({
      name: module.name,
      activities: readActivities([module.text], 0, '').map(({ title }) => title),
      open: [0, YEAR_DAYS] as [number, number],
    })),
  }));
  // Picks one of ten pictures by the last digit of the id: 12611 gives 02, 12620 gives 01 and
  // 19039 gives 10.
  const picture = String((id % 10) + 1).padStart(2, '0');
  const record = {
    competition_id,
    name,
    description,
    competition_thumbnail_url: `{origin}/files/_base/thumbnails/thumbnail${picture}.png`,
  };
  // `tracks` name activities by title, so the activities have to be passed along with them.
  const environment = demoEnvironment({ ...record, tracks, group_ids: [], members: {} }, activities, now);
  return { environment, activities };
}
