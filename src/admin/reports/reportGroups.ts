import { groupBy, sortBy } from 'es-toolkit';
import { wordFinder } from '~/core/texts/wordFinder';
import { CUSTOM_CATEGORY } from '~/data/customReports';
import type { ReportCatalogueEntry } from './catalogue';

const CATEGORIES = [
  'relatórios de progresso e desempenho',
  'relatórios de atividades e respostas',
  'relatórios de interação e comunicação',
  'relatórios de gamificação e ranking',
  'relatórios de usuários e grupos',
  'relatórios de acesso, auditoria e conformidade',
];

/** A report of the catalogue, or a report made for a single company, which is downloaded from `path`. */
export type ListedReport = ReportCatalogueEntry & { path?: string };

/**
 * Sorts the reports that an administrator may run into categories. The search does not filter the company's
 * `own` reports. `none` names the group without a category.
 */
export function groupReports(listed: ListedReport[], own: ListedReport[], search: string, none: string) {
  const isFound = wordFinder(search);
  const found = listed.filter(
    ({ permission, description, info }) => permission === true && [description, info ?? ''].some(isFound),
  );
  const sorted = sortBy(found, [({ description }) => description.toLowerCase()]);
  const groups = Object.entries(groupBy([...sorted, ...own], ({ category }) => category || none));
  const placeOf = ([name]: [string, unknown]) => {
    const place = CATEGORIES.indexOf(name.toLowerCase());
    if (name === CUSTOM_CATEGORY) return CATEGORIES.length + 1;
    return place === -1 ? CATEGORIES.length : place;
  };
  return sortBy(groups, [placeOf]).map(([name, reports]) => ({ name, reports }));
}
