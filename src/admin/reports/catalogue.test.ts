/*
 * Checks which reports are listed, how they are grouped and searched, and which recent ones
 * remain, all on one shared set of entries.
 */
import { expect, test } from 'vitest';
import { listedReports, type ReportCatalogueEntry, recentReports } from './catalogue';
import { groupReports } from './reportGroups';

const report = (id: number, description: string, own: Partial<ReportCatalogueEntry> = {}) => ({
  id,
  guidReport: `guid-${id}`,
  description,
  info: '',
  permission: true,
  ...own,
});

/**
 * Report 1 is not listed but carries the recents, report 4 is listed through its info, and report
 * 6 is not permitted and appears in no expected group.
 */
const ENTRIES: ReportCatalogueEntry[] = [
  report(1, 'Antigo', { recents: [3, 1, 4, 2, 5] }),
  report(2, '[BETA] Relatório de acessos', { category: 'Relatórios de acesso, auditoria e conformidade' }),
  report(3, '[BETA] Zebra', { category: 'Relatórios de progresso e desempenho' }),
  report(4, 'abelha', { info: 'Relatório Personalizado', category: 'Relatórios Personalizados' }),
  report(5, '[BETA] Sem categoria'),
  report(6, '[BETA] Fechado', { permission: false }),
  report(7, '[BETA] Abril', { category: 'Relatórios de progresso e desempenho' }),
];
const OWN = { ...report(0, 'Pontuação'), path: 'reports/score' };

/**
 * Flattens each group into its name followed by its reports, so toEqual checks the order of both.
 */
const groupsFor = (search: string) =>
  groupReports(listedReports(ENTRIES), [OWN], search, 'Relatório personalizado').map(({ name, reports }) => [
    name,
    ...reports.map(({ description }) => description),
  ]);

test('reports are grouped by category, with custom ones last', () => {
  expect(groupsFor('')).toEqual([
    ['Relatórios de progresso e desempenho', 'Abril', 'Zebra'],
    ['Relatórios de acesso, auditoria e conformidade', 'Relatório de acessos'],
    ['Relatório personalizado', 'Sem categoria', 'Pontuação'],
    ['Relatórios Personalizados', 'abelha'],
  ]);
  // Capitals, accents and the hyphen make no difference: the search still finds 'Relatório de
  // acessos'.
  expect(groupsFor('RELATORIO-de')).toEqual([
    ['Relatórios de acesso, auditoria e conformidade', 'Relatório de acessos'],
    ['Relatório personalizado', 'Pontuação'],
  ]);
});

test('the last three reports are shown if they still exist', () => {
  // Only the first three of [3, 1, 4, 2, 5] count. Report 1 is not listed and drops out, and 2
  // does not move up in its place.
  expect(recentReports(ENTRIES).map(({ id }) => id)).toEqual([3, 4]);
});
