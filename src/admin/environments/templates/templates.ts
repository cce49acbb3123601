import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import type { EditorCommand } from '~/data/editorCommands';
import type { SelectOption } from '~/shell/ui/inputs/Select';
import { traceNewEnvironment } from '../environmentSaves';

type Id = string | number;

/** Environments that companies can copy, by their ids at the service. */
const TEMPLATE_ENVIRONMENTS: SelectOption[] = [
  { value: 12623, label: 'Desenvolvimento de Softskills' },
  { value: 12629, label: 'Game de Cultura' },
  { value: 12614, label: 'Integração de Terceiros' },
  { value: 12628, label: 'Novembro Azul' },
  { value: 12611, label: 'Onboarding - Colaboradores' },
  { value: 12627, label: 'Outubro Rosa' },
  { value: 12624, label: 'Programa Desenvolvimento de Líderes' },
  { value: 12622, label: 'Programa de Treinamento de Atendimento' },
  { value: 12620, label: 'Programa de Treinamento de Vendas' },
  { value: 12626, label: 'SIPAT Online' },
  { value: 14532, label: 'Importância do Trabalho em Equipe' },
  { value: 15481, label: 'Saúde Mental' },
  { value: 17418, label: 'Assédio Moral' },
  { value: 18097, label: 'SIPAT' },
  { value: 18342, label: 'Diversidade' },
  { value: 18508, label: 'Setembro Amarelo' },
  { value: 18479, label: 'Catálogo Orvane' },
  { value: 19054, label: 'Ergonomia' },
  { value: 19039, label: 'Alcoolismo e Tabagismo' },
  { value: 19183, label: 'Dezembro Vermelho' },
];

/** Templates that only the classic administration screen for environments offers. */
const OF_FIRST_SCREENS: SelectOption[] = [
  { value: 19288, label: 'Primeiros Socorros' },
  { value: 16613, label: 'Mês da Mulher' },
];

/**
 * The templates that a company can copy. A company that has made a template itself is not offered that one.
 */
export const offeredTemplates = (list: EditorCommand, own: { competitionId: number }[]) =>
  [...TEMPLATE_ENVIRONMENTS, ...(list === 'competition/all' ? OF_FIRST_SCREENS : [])].filter(
    ({ value }) => !own.some(({ competitionId }) => competitionId === value),
  );

/** The content of a template. */
export interface TemplateDetails {
  competition_thumbnail?: string | null;
  competition_name: string;
  competition_description?: string | null;
  tracks: {
    track_id: number;
    track_description: string;
    rounds: {
      round_id: number;
      round_name: string;
      activities: { activity_id: number; activity_title: string; activity_type_id: string }[];
    }[];
  }[];
}

export const loadCompetitionDuplicateDetailsAsync = (customerId: Id, competitionId: Id) =>
  query<{ result: TemplateDetails }>(
    { url: `/${customerId}/competitions/${competitionId}/duplicate/details`, method: 'post' },
    { silent: true },
  );

/**
 * Copies a template as a new environment. The browser remembers the request, so that the application finds
 * the new environment even after a reload of the page.
 */
export const copyCompetitionTemplate = (customerId: Id, sourceCompetitionId: Id) =>
  save<{ competition_id: number }>(
    {
      url: `/${customerId}/copyCompetitionTemplate`,
      method: 'post',
      params: { sourceCompetitionId },
      timeout: FILE_PATIENCE_MS,
    },
    { trace: { ...traceNewEnvironment(customerId, { sourceCompetitionId }), isKept: true } },
  );
