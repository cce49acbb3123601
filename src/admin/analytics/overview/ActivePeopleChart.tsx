/*
 * Turns the rows of the 'usersEngagement' figures into the name, tries and approvals that
 * `LeadersChart` expects, once `AnalyticsChart` has loaded them. Rows keep the order of the
 * response. A response without the field leads to an empty list, not to an error.
 */
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { LeadersChart } from './LeadersChart';

/** The most active people. */
export function ActivePeopleChart(props: ChartProps) {
  const t = useTranslate();
  return (
    <AnalyticsChart {...props} charts={['usersEngagement']}>
      {({ UsersEngagement = [] }) => (
        <LeadersChart
          leaders={UsersEngagement.map((row) => ({
            name: row.UserName,
            tries: Number(row.TotalAttempts),
            approved: Number(row.TotalApprovedAttempts),
          }))}
          texts={{
            leaders: t('vyx.admin.RoundFormAttempts.User'),
            tries: t('vyx.admin.AnalyticsHomeChart6.Access'),
            approved: t('vyx.admin.AnalyticsHomeChart6.Approvals'),
          }}
          footerClass="AnalyticsHomeChart6__footer"
        />
      )}
    </AnalyticsChart>
  );
}
