/*
 * Shows the name of the open report and a button that leads back to the choice of reports. The new
 * panel adds the description, the help link and the tags, and for one report computed every hour
 * also the times of its last and next update.
 */
import { addHours, startOfHour } from 'date-fns';
import { useState } from 'react';
import { readDate } from '~/core/time/dates';
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { type ReportCatalogueEntry, reportName } from './catalogue';
import { ReportArticle } from './ReportListReportsV2Card';

/** Name of a report whose rows are computed every hour instead of at each run. */
const HOURLY = 'Relatório de Status das Recertificações por Usuário';

export function ReportHeader({ report, isNew }: { report: ReportCatalogueEntry; isNew: boolean }) {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  const { info, urlArticle, tagName } = report;
  const name = reportName(report);
  // Splitting an empty string gives one empty tag, which the filter removes, so a report without
  // tags gets no list. 'a,,b' gives a and b.
  const tags = (tagName ?? '').split(',').filter(Boolean);
  return (
    <header className="ReportHeader">
      <div className="ReportHeader__name">
        <h2>{name}</h2>
        <Button look="outlined" size="tiny" clickHandler={() => openEditor('report/all')}>
          {t('vyx.admin.ReportView.AlterReport')}
        </Button>
      </div>
      {isNew && (
        <>
          <p>
            {info} <ReportArticle address={urlArticle} />
          </p>
          {name === HOURLY && <LastUpdate />}
          {tags.length > 0 && (
            <ul className="ReportHeader__tags">
              {tags.map((tag) => (
                <li key={tag}>{tag}</li>
              ))}
            </ul>
          )}
        </>
      )}
    </header>
  );
}

function LastUpdate() {
  const t = useTranslate();
  const formatDate = useFormatDate();
  // Worked out from the clock, not asked from the service: opened at 14:35, it shows 14:00 and
  // 15:00. The state keeps the hour of the first render, so later renders do not move it.
  const [last] = useState(() => startOfHour(readDate(Date.now())));
  return (
    <p className="ReportHeader__update">
      {t('vyx.admin.ReportView.LastUpdate')} {formatDate(last)} {t('vyx.admin.ReportView.NextUpdate')}{' '}
      {formatDate(addHours(last, 1))}
    </p>
  );
}
