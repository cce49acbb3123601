/*
 * Turns each result row into a block with two ring charts, one for participation and one for
 * achievement, and badges with the same figures below them. The RINGS table decides which shares a
 * ring has, with their labels and colours, and Block reads those shares from its row. The buttons
 * at the bottom hand the whole row back through `onDetail` and `onAnswers`, so the page that holds
 * the charts decides what opens.
 */
import { useRef } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { NamedPart } from '~/shell/ui/display/PartName';
import { AnalyticsCardBadge } from '../AnalyticsCardBadge';
import { ChartFigure } from '../canvas/ChartFigure';
import { MEANINGS, type Meaning } from '../meanings';
import { PictureButton } from '../PictureButton';
import { useFormatPercent } from '../useFormatPercent';
import type { AdhesionScoreRow, Share } from './adhesion';
import './ChartHomeCharts.css';

interface Ring {
  /**
   * A translation key, which Block also uses as the React key, so two rings can't have the same
   * title.
   */
  title: string;
  /**
   * The order here is the order of the ring's segments and of the badges. `label` and `help` are
   * translation keys, and `share` names the field of the row to read; it is also the badge's key,
   * so it must be unique within a ring.
   */
  shares: { share: Share; label: string; help?: string; meaning: Meaning }[];
}

/** The ring charts for each row: how many people took part, and with what result. */
const RINGS: Ring[] = [
  {
    title: 'vyx.admin.ChartHomeCharts.Adhesion',
    shares: [
      {
        share: 'percentage_of_rounds_completed',
        label: 'vyx.admin.ChartHomeCharts.Participated',
        meaning: MEANINGS.participation,
      },
      {
        share: 'percentage_of_rounds_completed_out_of_time',
        label: 'vyx.admin.ChartHomeCharts.Late',
        help: 'vyx.admin.ChartHomeCharts.LateHelp',
        meaning: MEANINGS.late,
      },
      {
        share: 'percentage_of_rounds_not_completed',
        label: 'vyx.admin.ChartHomeCharts.DidNotParticipate',
        meaning: MEANINGS.failed,
      },
      {
        share: 'percentage_of_round_exempted',
        label: 'vyx.admin.ChartHomeCharts.Exempted',
        meaning: MEANINGS.waiting,
      },
    ],
  },
  {
    title: 'vyx.admin.ChartHomeCharts.Achievement',
    shares: [
      {
        share: 'percentage_of_approved',
        label: 'vyx.admin.ChartHomeCharts.Approved',
        meaning: MEANINGS.approved,
      },
      {
        share: 'percentage_of_disapproved',
        label: 'vyx.admin.ChartHomeCharts.Disapproved',
        meaning: MEANINGS.failed,
      },
      {
        share: 'percentage_of_awaiting_correction',
        label: 'vyx.admin.ChartHomeCharts.AwaitingCorrection',
        meaning: MEANINGS.waiting,
      },
      {
        share: 'percentage_of_uninitiated',
        label: 'vyx.admin.ChartHomeCharts.NotStarted',
        meaning: MEANINGS.untouched,
      },
    ],
  },
];

interface ChartHomeChartsProps {
  rows: AdhesionScoreRow[];
  /**
   * Gets the row itself, because its ids and `is_last_level` tell which level lies below.
   */
  onDetail: (row: AdhesionScoreRow) => void;
  /** shows how people answered the activities of a module; missing for rows of tracks or groups */
  onAnswers?: (row: AdhesionScoreRow) => void;
}

/** Draws ring charts for each row, such as a track or a module. */
export const ChartHomeCharts = ({ rows, ...actions }: ChartHomeChartsProps) =>
  rows.map((row) => (
    <Block
      key={[row.competition_id, row.track_id, row.round_id, row.group_id].join(' ')}
      row={row}
      {...actions}
    />
  ));

/**
 * Checks the deepest level first, since a row can also carry names of the levels above it: one
 * with both a group and a module is titled as the group. It reads `track` and not `track_name`,
 * because only rows in lists of tracks have the former. The first part of the result is a
 * translation key, the second the name as it came.
 */
function titleOf(row: AdhesionScoreRow): [category: string, name: string] {
  if (row.group_name) return ['vyx.admin.AnalyticsFilterItem.Group', row.group_name];
  if (row.round_name) return ['vyx.admin.AnalyticsFilterItem.Mission', row.round_name];
  if (row.track) return ['vyx.admin.AnalyticsFilterItem.Track', row.track];
  return ['vyx.all.competition', row.competition_name ?? ''];
}

/**
 * Draws the block of one row. Without `onAnswers` the button for the answers is left out.
 */
function Block({ row, onDetail, onAnswers }: Omit<ChartHomeChartsProps, 'rows'> & { row: AdhesionScoreRow }) {
  const t = useTranslate();
  const formatPercent = useFormatPercent();
  // Lets PictureButton reach the whole section, with both rings and their badges.
  const blockRef = useRef<HTMLElement>(null);
  const [category, name] = titleOf(row);
  // The chart needs numbers, so a missing share counts as 0 there, while its badge passes the
  // missing value on to `formatPercent`. `data` and `meaning` are mapped from the same `shares`,
  // so a segment and its colour match by position. The rings have no labels of their own; the
  // badges name the segments.
  return (
    <section ref={blockRef} className="ChartHomeCharts__charts" aria-label={name}>
      <NamedPart name={name}>
        <h2 className="ChartHomeCharts__title">
          <small>{t(category)}</small> {name}
        </h2>
        {RINGS.map(({ title, shares }) => (
          <div key={title} className="ChartHomeCharts__ring">
            <h3>{t(title)}</h3>
            <ChartFigure
              type="doughnut"
              height="200px"
              datasets={[
                {
                  data: shares.map(({ share }) => row[share] ?? 0),
                  meaning: shares.map(({ meaning }) => meaning),
                },
              ]}
            />
            <div className="AnalyticsBadges">
              {shares.map(({ share, label, help, meaning }) => (
                <AnalyticsCardBadge
                  key={share}
                  {...meaning}
                  label={t(label)}
                  help={help && t(help)}
                  detail={formatPercent(row[share])}
                />
              ))}
            </div>
          </div>
        ))}
        <div className="ChartHomeCharts__footer">
          {onAnswers && (
            <Button size="tiny" look="plain" clickHandler={() => onAnswers(row)}>
              {t('vyx.admin.ChartHomeCharts.Answers')}
            </Button>
          )}
          <PictureButton of={blockRef} />
          <Button size="tiny" look="plain" clickHandler={() => onDetail(row)}>
            {t('vyx.admin.ChartHomeCharts.Detail')}
          </Button>
        </div>
      </NamedPart>
    </section>
  );
}
