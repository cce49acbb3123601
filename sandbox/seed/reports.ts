/*
 * Builds the list of reports by mapping a table of rows to objects, with the position of each row
 * as its identity. The first row gets id 1 and a `guid_report` ending in 000000000001, so a new
 * row belongs at the end: one inserted higher up would renumber the reports after it.
 */
import { BETA, CUSTOM_CATEGORY } from '../../src/data/customReports';
import type { Report } from '../world/reports';

/**
 * Shared by three rows, so that their `category` is exactly the same text.
 */
const PROGRESS = 'Relatórios de progresso e desempenho';
const PEOPLE = 'Relatórios de usuários e grupos';

/**
 * The last field is null for a report without a category. The beta mark is part of the description
 * itself.
 */
const ROWS: [description: string, info: string, category: string | null][] = [
  ['Progresso por trilha', 'Quanto cada pessoa já fez de cada trilha.', PROGRESS],
  ['Desempenho por módulo', 'Pontos e tentativas de cada pessoa, por módulo.', PROGRESS],
  ['Respostas por atividade', 'O que cada pessoa respondeu.', 'Relatórios de atividades e respostas'],
  ['Ranking por ambiente', 'A classificação de cada ambiente.', 'Relatórios de gamificação e ranking'],
  ['Usuários e seus grupos', 'Quem faz parte de cada grupo.', PEOPLE],
  ['Acessos por dia', 'Quem entrou, e quando.', 'Relatórios de acesso, auditoria e conformidade'],
  [`${BETA} Trilhas por público-alvo`, 'Quem recebeu trilhas de um público-alvo.', PEOPLE],
  [`${BETA} Evolução mensal`, 'O progresso de cada grupo, mês a mês.', PROGRESS],
  ['Horas de treinamento por cargo', 'Feito sob medida para a empresa.', CUSTOM_CATEGORY],
  ['Certificados a vencer', 'Feito sob medida para a empresa.', CUSTOM_CATEGORY],
  ['Resumo para a diretoria', 'Feito sob medida para a empresa.', null],
];

/** What every demo company can run. */
export const REPORTS: Report[] = ROWS.map(([description, info, category], index) => ({
  id: index + 1,
  guid_report: `7b1f0c52-0000-4000-8000-${String(index + 1).padStart(12, '0')}`,
  description,
  info,
  category,
}));
