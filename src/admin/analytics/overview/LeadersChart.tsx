/*
 * Draws a horizontal bar chart with two bars for each leader, and below it two badges that serve
 * as a legend. It requests nothing itself: the caller supplies the rows, the translated texts and
 * a class for the footer. An empty list gives a friendly message instead of a chart.
 */
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS } from '../meanings';

/**
 * Name and figures of one entry; its position in the list is its place in the chart.
 */
interface Leader {
  name: string;
  tries: number;
  approved: number;
}

interface LeadersChartProps {
  leaders: Leader[];
  /** labels of the ranked names and of the two figures */
  texts: { leaders: string; tries: string; approved: string };
  /**
   * Added after "AnalyticsBadges" on the footer, so a caller can style its own legend.
   */
  footerClass: string;
}

/** Ranks environments or people by their attempts, and shows how many were successful. */
export function LeadersChart({ leaders, texts, footerClass }: LeadersChartProps) {
  const t = useTranslate();
  if (!leaders.length)
    return (
      <FriendlyWarningMessage
        title={t('vyx.admin.AnalyticsDetail.ThereIsNothingToDisplay')}
        description={t('vyx.admin.AnalyticsDetail.ThereIsNothingToDisplayDescription')}
      />
    );
  // Labels and both data lists are mapped from the same array, so an index means the same leader
  // in all three, and the given order is kept. The different stack names put the two bars next to
  // each other; one shared name would add approved on top of tries.
  return (
    <>
      <ChartFigure
        type="horizontalBar"
        labelsAre={texts.leaders}
        labels={leaders.map(({ name }) => name)}
        datasets={[
          {
            label: texts.tries,
            data: leaders.map(({ tries }) => tries),
            meaning: MEANINGS.participation,
            stack: '1',
          },
          {
            label: texts.approved,
            data: leaders.map(({ approved }) => approved),
            meaning: MEANINGS.approved,
            stack: '2',
          },
        ]}
      />
      <div className={`AnalyticsBadges ${footerClass}`}>
        <AnalyticsCardBadge {...MEANINGS.participation} label={texts.tries} />
        <AnalyticsCardBadge {...MEANINGS.approved} label={texts.approved} />
      </div>
    </>
  );
}
