/*
 * Turns the report catalogue into named groups of cards that a search can narrow. The groups are
 * computed from the entries, the search text and the customer's own rules, with recent reports in
 * front while nothing is searched. A report with a `path` is drawn as a `ScoreReport`, and the
 * others get a card that opens the report screen or the report's saved filters.
 */
import { useMemo, useState } from 'react';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { companyRules } from '~/data/companyRules';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { useFoundCount } from '~/shell/ui/behaviour/useFoundCount';
import { Button } from '~/shell/ui/buttons/Button';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { isScreenOffered } from '../rights';
import { listedReports, type ReportCatalogueEntry, recentReports } from './catalogue';
import { ReportListReportsV2Card } from './ReportListReportsV2Card';
import { ReportListSearchBar } from './ReportListSearchBar';
import { groupReports, type ListedReport } from './reportGroups';
import { ScoreReport } from './ScoreReport';

/** The recently run reports, followed by all reports in their categories. */
export function ReportListReports({ entries }: { entries: ReportCatalogueEntry[] }) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const [search, setSearch] = useState('');

  const groups = useMemo(() => {
    const { scoreReport } = companyRules[customerId] ?? {};
    // The defaults come before the spread, so whatever the customer's rule sets replaces them. A
    // customer without such a rule adds no report of its own.
    const own = scoreReport ? [{ id: 0, guidReport: '', info: '', ...scoreReport }] : [];
    const found = groupReports(
      listedReports(entries),
      own,
      search,
      t('vyx.admin.ReportListReports.CustomReport'),
    );
    // A search hides the recent group, so a hit is listed under its category alone. Recent reports
    // also need a permission of exactly true; a missing one is not enough.
    const recent = search ? [] : recentReports(entries).filter(({ permission }) => permission === true);
    return recent.length
      ? [{ name: t('vyx.admin.ReportListReports.Recent'), reports: recent as ListedReport[] }, ...found]
      : found;
  }, [entries, search, customerId, t]);
  // Undefined when nothing was found. The card drawn for this very object gets a fixed element id.
  const first = groups[0]?.reports[0];
  // Counts the reports over all groups. As the recent group is absent during a search, it cannot
  // make a hit count twice.
  useFoundCount(groups.flatMap(({ reports }) => reports).length, search);

  return (
    <div className="ReportListReports">
      <ReportListSearchBar search={search} onSearch={setSearch} />
      {groups.map(({ name, reports }) => (
        <section key={name} className="ReportListReports__group">
          <h2>{name}</h2>
          <ul>
            {reports.map((report) =>
              report.path ? (
                <ScoreReport key={report.path} title={report.description} path={report.path} />
              ) : (
                <ReportCard
                  key={report.id}
                  report={report}
                  id={report === first ? 'ReportListReports--item-0' : undefined}
                />
              ),
            )}
          </ul>
        </section>
      ))}
      {!groups.length && <FriendlyWarningMessage title={t('vyx.admin.ReportListReports.NothingFound')} />}
    </div>
  );
}

function ReportCard({ report, id }: { report: ReportCatalogueEntry; id?: string }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  // The button for saved filters appears only if the administrator is offered that screen.
  const hasFilters = useAppSelector((state) => isScreenOffered(state, 'reportFilter/all'));
  const { description, info, urlArticle } = report;

  // Records the use under the report's description, then opens the report by both of its ids and
  // asks for the new version of the screen.
  function open() {
    dispatch(trackAnalyticsEvent('Relatórios', description));
    openEditor('report/view', {
      reportId: report.id,
      guidReport: report.guidReport,
      reportScreenVersion: 'new',
    });
  }
  // The id passed to the saved filters ends up in the address, where `ReportFilterList` reads it
  // to know whose filters to load.
  return (
    <ReportListReportsV2Card {...{ id, description, info, urlArticle }} onOpen={open}>
      {hasFilters && (
        <Button
          size="small"
          look="plain"
          clickHandler={() => openEditor('reportFilter/all', { id: report.id })}
        >
          {t('vyx.admin.ReportListReports.SavedFilters')}
        </Button>
      )}
    </ReportListReportsV2Card>
  );
}
