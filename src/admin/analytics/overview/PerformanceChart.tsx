/*
 * Compares the planned participations with their outcomes over time, as badges with totals and as
 * a bar chart. The rows of Performance pass through buildDateSeries once for each entry of PLANNED
 * and OUTCOMES, which name the fields to read and the texts to show. The resulting series feed
 * both the badges and the bars. The planned total is the base for the percentages on the outcome
 * badges.
 */
import { useFormatDate } from '~/core/translation/dates';
import { useTranslate } from '~/core/translation/translate';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';
import { useFormatPercent } from '../useFormatPercent';
import { AnalyticsChart, type ChartProps } from './AnalyticsChart';
import { buildDateSeries } from './buildDateSeries';

/**
 * The field in "value" is added up for each bar, while the field in "total" gives the figure for
 * the whole range. The texts are translation keys. "badge" and "label" must differ from those in
 * OUTCOMES, because the code below uses them to recognise the planned series.
 */
const PLANNED = {
  meaning: MEANINGS.participation,
  value: 'Total',
  total: 'TotalSum',
  badge: 'vyx.admin.AnalyticsHomeChart2.Participation',
  help: 'vyx.admin.AnalyticsHomeChart2.ParticipationHelp',
  label: 'vyx.admin.AnalyticsHomeChart2.LblParticipation',
};

/** The possible results of a person in a module, in the order shown. */
const OUTCOMES = [
  {
    meaning: MEANINGS.approved,
    value: 'TotalApproved',
    total: 'TotalSumApproved',
    badge: 'vyx.admin.AnalyticsHomeChart2.Approvals',
    help: 'vyx.admin.AnalyticsHomeChart2.ApprovalsHelp',
    label: 'vyx.admin.AnalyticsHomeChart2.LblApprovals',
  },
  {
    meaning: MEANINGS.waiting,
    value: 'TotalInProgress',
    total: 'TotalSumInProgress',
    badge: 'vyx.admin.AnalyticsHomeChart2.Progress',
    help: 'vyx.admin.AnalyticsHomeChart2.ProgressHelp',
    label: 'vyx.admin.AnalyticsHomeChart2.LblProgress',
  },
  {
    meaning: MEANINGS.failed,
    value: 'TotalFailed',
    total: 'TotalSumFailed',
    badge: 'vyx.admin.AnalyticsHomeChart2.Disapprovals',
    help: 'vyx.admin.AnalyticsHomeChart2.DisapprovalsHelp',
    label: 'vyx.admin.AnalyticsHomeChart2.LblDisapproved',
  },
  {
    meaning: MEANINGS.late,
    value: 'TotalOutDeadline',
    total: 'TotalSumOutsideDeadline',
    badge: 'vyx.admin.AnalyticsHomeChart2.OutDeadline',
    help: 'vyx.admin.AnalyticsHomeChart2.OutDeadlineHelp',
    label: 'vyx.admin.AnalyticsHomeChart2.LblOutDeadline',
  },
  {
    meaning: MEANINGS.untouched,
    value: 'TotalNotStarted',
    total: 'TotalSumNotStarted',
    badge: 'vyx.admin.AnalyticsHomeChart2.NotStarted',
    help: 'vyx.admin.AnalyticsHomeChart2.NotStartedHelp',
    label: 'vyx.admin.AnalyticsHomeChart2.LblDidNot',
  },
];

/** People's results in their modules over time. */
export function PerformanceChart(props: ChartProps) {
  const { range, frequency } = props;
  const t = useTranslate();
  const formatDate = useFormatDate();
  const formatPercent = useFormatPercent();
  return (
    <AnalyticsChart {...props} charts={['performance']}>
      {({ Performance = [] }) => {
        // Each entry gains sum, labels and data from buildDateSeries. Range and frequency are the
        // same in each call, so the series have equal labels, and the chart can take those of the
        // planned one for its axis.
        const [planned, ...outcomes] = [PLANNED, ...OUTCOMES].map((one) => ({
          ...one,
          ...buildDateSeries(Performance, range, 'AttemptDate', one.value, one.total, frequency),
        }));
        // The list starts with PLANNED, so this branch is not reached at run time; it tells the
        // type checker that the first element exists.
        if (!planned) return null;
        // With 40 planned and 10 approved, the badge of approvals adds 100 * 10 / 40 = 25 percent.
        // If the planned sum is 0, the && yields that 0 and avoids a division by zero. In the
        // chart, planned stands alone in stack "1" and the outcomes pile up in stack "2" beside
        // it.
        return (
          <>
            <div className="AnalyticsBadges">
              {[planned, ...outcomes].map(({ badge, help, meaning, sum }) => (
                <AnalyticsCardBadge
                  key={badge}
                  {...meaning}
                  label={t(badge)}
                  help={t(help)}
                  value={sum}
                  detail={
                    badge === planned.badge
                      ? undefined
                      : formatPercent(planned.sum && (100 * sum) / planned.sum)
                  }
                />
              ))}
            </div>
            <ChartFigure
              type="bar"
              labelsAre={t('vyx.admin.AnalyticsFilterItem.Range')}
              labels={planned.labels.map((day) => formatDate(day))}
              datasets={[planned, ...outcomes].map(({ label, data, meaning }) => ({
                ...{ label: t(label), data, meaning },
                stack: label === planned.label ? '1' : '2',
              }))}
            />
          </>
        );
      }}
    </AnalyticsChart>
  );
}
