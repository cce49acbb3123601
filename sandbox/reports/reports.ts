/*
 * Builds the list of available reports and connects each report with the function that creates its
 * rows. An internal list holds both the texts and the row functions. REPORTS is derived from it
 * once, when the module loads, without the functions, so it contains plain data. rowsOf leads from
 * a report back to its function: it finds the position of the report's guid_report in REPORTS and
 * reads the same position of the internal list. This works only while both lists have the same
 * length and order.
 */
import { BETA, CUSTOM_CATEGORY } from '../../src/data/customReports';
import {
  REPORT_FILTER_FLAGS,
  type ReportFilterFlag,
  type ReportFilterName,
} from '../../src/data/reportFilters';
import type { Report } from '../world/reports';
import * as learning from './learningReports';
import * as people from './peopleReports';
import type { ReportCall, ReportRow } from './reportCall';

const PROGRESS = 'Relatórios de progresso e desempenho';
const ANSWERS = 'Relatórios de atividades e respostas';
const MESSAGES = 'Relatórios de interação e comunicação';
const RANKING = 'Relatórios de gamificação e ranking';
const PEOPLE = 'Relatórios de usuários e grupos';
const ACCESS = 'Relatórios de acesso, auditoria e conformidade';
/**
 * Shared by three reports, of which two are in CUSTOM_CATEGORY and one has no category at all.
 */
const MADE_TO_MEASURE = 'Relatório Personalizado, feito sob medida para a empresa.';

/**
 * These groups of filters are spread into the lists below or used directly. Their order has no
 * effect, because flagsOf only asks whether a name is included.
 */
const PLACE: ReportFilterName[] = ['competitionId', 'trackId', 'roundId'];
const TIME: ReportFilterName[] = ['startDate', 'endDate'];
const WHO: ReportFilterName[] = ['userStatus', 'showUsersWhoHaveNeverAccessed'];

/**
 * An omitted tag_name becomes an empty string in REPORTS, whereas an omitted url_article stays
 * absent.
 */
interface ReportSource extends Partial<Pick<Report, 'tag_name' | 'url_article'>> {
  description: string;
  info: string;
  category: string | null;
  /**
   * Filters that the report offers. Without this list the report gets no flags at all.
   */
  filters?: ReportFilterName[];
  /** Filters without which the report doesn't run. */
  required?: ReportFilterName[];
  /**
   * Several reports can share one function: progressByModule serves the second and the twelfth
   * report, which differ in their texts and filters.
   */
  rows(call: ReportCall): ReportRow[];
}

/** Reports of every demo company. Their order determines their ids, so add new ones at the end. */
const SOURCES: ReportSource[] = [
  {
    description: 'Progresso por trilha',
    info: 'Quanto cada pessoa já fez de cada trilha.',
    category: PROGRESS,
    filters: ['competitionId', 'trackId', ...WHO],
    rows: learning.progressByTrack,
  },
  {
    description: 'Desempenho por módulo',
    info: 'Pontos e tentativas de cada pessoa, por módulo.',
    category: PROGRESS,
    filters: [...PLACE, ...TIME],
    rows: learning.progressByModule,
  },
  {
    description: 'Respostas por atividade',
    info: 'O que cada pessoa respondeu.',
    category: ANSWERS,
    filters: PLACE,
    rows: learning.answersOfPeople,
  },
  {
    description: 'Ranking por ambiente',
    info: 'A classificação de cada ambiente.',
    category: RANKING,
    filters: ['competitionId'],
    rows: learning.rankingByEnvironment,
  },
  {
    description: 'Usuários e seus grupos',
    info: 'Quem faz parte de cada grupo.',
    category: PEOPLE,
    filters: WHO,
    rows: people.peopleAndGroups,
  },
  {
    description: 'Acessos por dia',
    info: 'Quem entrou, e quando.',
    category: ACCESS,
    filters: TIME,
    rows: people.accessesByDay,
  },
  {
    description: `${BETA} Trilhas por público-alvo`,
    info: 'Quem recebeu trilhas de um público-alvo, por importação, por integração ou à mão.',
    category: PEOPLE,
    tag_name: 'Trilhas,Públicos-alvo',
    filters: ['competitionId', 'origin', ...WHO],
    rows: people.tracksByOrigin,
  },
  {
    description: `${BETA} Evolução mensal`,
    info: 'O progresso de cada grupo, mês a mês.',
    category: PROGRESS,
    tag_name: 'Grupos,Progresso',
    filters: PLACE,
    rows: learning.progressByMonth,
  },
  {
    description: 'Horas de treinamento por grupo',
    info: MADE_TO_MEASURE,
    category: CUSTOM_CATEGORY,
    filters: TIME,
    rows: learning.hoursByGroup,
  },
  {
    description: 'Certificados a vencer',
    info: MADE_TO_MEASURE,
    category: CUSTOM_CATEGORY,
    filters: ['competitionId'],
    rows: learning.expiringCertificates,
  },
  {
    description: 'Resumo para a diretoria',
    info: MADE_TO_MEASURE,
    category: null,
    rows: learning.summaryByEnvironment,
  },
  {
    description: `${BETA} Andamento dos módulos por usuário`,
    info: 'Como está cada pessoa em cada módulo: status, nota, tentativas e horas.',
    category: PROGRESS,
    tag_name: 'Módulos,Progresso,Notas',
    url_article: '{origin}/app/outside/help',
    filters: [
      ...PLACE,
      ...TIME,
      ...WHO,
      'userDidNotAccessActivity',
      'showOnlyPlayers',
      'profileUserTrackIds',
    ],
    rows: learning.progressByModule,
  },
  {
    description: `${BETA} Relatório de Trilhas Finalizadas Por Usuário`,
    info: 'Quem terminou todos os módulos de uma trilha, e quem fez o cadastro.',
    category: PROGRESS,
    tag_name: 'Trilhas,Conclusão',
    filters: ['competitionId', 'trackId', ...WHO],
    rows: learning.finishedTracks,
  },
  {
    description: `${BETA} Relatório de Status das Recertificações por Usuário`,
    info: 'Quem concluiu trilhas que se repetem, e até quando a conclusão vale.',
    category: ACCESS,
    tag_name: 'Certificados',
    filters: ['competitionId', ...WHO],
    rows: learning.recertifications,
  },
  {
    description: `${BETA} Estrutura de grupos`,
    info: 'Todos os grupos da empresa e quantas pessoas têm.',
    category: PEOPLE,
    rows: people.groupStructure,
  },
  {
    description: `${BETA} Respostas por pessoa`,
    info: 'Cada resposta a cada atividade de uma trilha.',
    category: ANSWERS,
    tag_name: 'Respostas',
    filters: [...PLACE, ...TIME, 'activityType'],
    required: ['competitionId', 'trackId'],
    rows: learning.answersOfPeople,
  },
  {
    description: `${BETA} Mensagens entre colegas`,
    info: 'Reconhecimentos e feedbacks. São muitos: escolha um ambiente.',
    category: MESSAGES,
    filters: ['competitionId'],
    rows: learning.messagesBetweenPeople,
  },
  {
    description: `${BETA} Pontos e moedas por usuário`,
    info: 'A posição, os pontos e as moedas de cada pessoa em cada ambiente.',
    category: RANKING,
    tag_name: 'Ranking,Moedas',
    filters: ['competitionId', ...WHO],
    rows: learning.rankingByEnvironment,
  },
  {
    description: `${BETA} Histórico diário por usuário`,
    info: 'Cada dia de cada pessoa nos últimos seis meses, com acessos, tentativas e horas. Pode ser bem longo.',
    category: ACCESS,
    tag_name: 'Acessos,Horas',
    filters: [...TIME, ...WHO],
    rows: people.dailyHistory,
  },
  {
    description: `${BETA} Alterações nos cadastros`,
    info: 'Quando ambientes, trilhas, módulos, atividades ou usuários foram criados e alterados.',
    category: ACCESS,
    tag_name: 'Auditoria',
    filters: ['entityTypeId', 'text'],
    required: ['entityTypeId'],
    rows: people.changes,
  },
];

/**
 * Turns filter names into flags by searching REPORT_FILTER_FLAGS backwards, from name to flag.
 * Flags of filters that aren't listed are absent rather than false, and a name without a flag
 * would be dropped silently. The cast is needed because Object.fromEntries forgets which keys are
 * possible.
 */
const flagsOf = (filters: ReportFilterName[]) =>
  Object.fromEntries(
    Object.entries(REPORT_FILTER_FLAGS)
      .filter(([, name]) => filters.includes(name))
      .map(([flag]) => [flag, true]),
  ) as Partial<Record<ReportFilterFlag, boolean>>;

/**
 * Both id and guid_report come from the position: the sixteenth source has index 15, so its id is
 * 16 and its guid_report ends in 000000000016. Its two required filters become
 * "competitionId;trackId", and a report without required filters gets an empty string. Taking rows
 * out by name keeps the function out of own, and therefore out of the report.
 */
export const REPORTS: Report[] = SOURCES.map(
  ({ rows, filters = [], required = [], tag_name = '', ...own }, index) => ({
    id: index + 1,
    guid_report: `7b1f0c52-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
    ...own,
    tag_name,
    filters: flagsOf(filters),
    mandatory_filters: required.join(';'),
  }),
);

/** The function that creates a report's rows. */
export const rowsOf = ({ guid_report }: Report) =>
  SOURCES[REPORTS.findIndex((report) => report.guid_report === guid_report)]!.rows;
