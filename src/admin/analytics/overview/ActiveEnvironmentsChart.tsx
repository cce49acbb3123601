/*
 * Requests the 'moreAccess' figures through `AnalyticsChart` and turns each row into a leader for
 * `LeadersChart`. The counts may be text, so `Number` converts them first: '12' becomes 12. If the
 * response lacks the field, `LeadersChart` receives an empty list.
 */
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { LeadersChart } from './LeadersChart';

/** The most active environments. */
export function ActiveEnvironmentsChart(props: ChartProps) {
  const t = useTranslate();
  return (
    <AnalyticsChart {...props} charts={['moreAccess']}>
      {({ MoreAccess = [] }) => (
        <LeadersChart
          leaders={MoreAccess.map((row) => ({
            name: row.CompetitionName,
            tries: Number(row.TotalCompetitionAttempts),
            approved: Number(row.TotalApprovedCompetitionAttempts),
          }))}
          texts={{
            leaders: t('vyx.admin.AnalyticsFilterItem.Competition'),
            tries: t('vyx.admin.AnalyticsHomeChart5.Access'),
            approved: t('vyx.admin.AnalyticsHomeChart5.Approvals'),
          }}
          footerClass="AnalyticsHomeChart5__footer"
        />
      )}
    </AnalyticsChart>
  );
}
