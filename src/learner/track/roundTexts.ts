import { shorten } from '~/core/texts/texts';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';
import type { FormatDate } from '~/core/translation/dates';
import type { Translate } from '~/core/translation/translate';

const TITLE_LENGTH = 60;

/**
 * Cards can also be links to other modules, tracks or environments. If the target's name is missing, the link
 * has no title.
 */
export const roundTitle = ({ typeround, targetname, name = '' }: TrackRoundEntry) =>
  typeround === 'link' && !targetname ? '' : name;

export const shortRoundTitle = (round: TrackRoundEntry, length = TITLE_LENGTH) =>
  shorten(roundTitle(round), length);

export const isScoreVisible = ({ roundstatus: { showscore } }: TrackRoundEntry) =>
  showscore !== false && showscore !== 'false';

/**
 * The end date of an open module or the start date of a closed one, such as "Available until 10/03/2026
 * 18:00".
 */
export function roundDate(round: TrackRoundEntry, t: Translate, formatDate: FormatDate) {
  const { status } = round.roundstatus;
  const dated = (text: string, date: string | undefined) => date && `${text} ${formatDate(date)}`;
  if (status === 'status-ativa') return dated(t('vyx.track.expiresin'), round.enddate);
  if (status === 'status-aguardando') return dated(t('vyx.track.startsin'), round.startdate);
}

const PROGRESS_KEYS: Record<string, string> = {
  competition: 'vyx.admin.RoundInfo.ProgressEnvironment',
  track: 'vyx.admin.RoundInfo.ProgressTrack',
  round: 'vyx.admin.RoundInfo.ProgressModule',
};

/**
 * Lines in a module's popup: dates and score or, for a link to another track or environment, the learner's
 * progress there.
 */
export function roundDetails(
  round: TrackRoundEntry,
  t: Translate,
  formatDate: FormatDate,
  formatNumber: (value: number) => string,
  countsPartialScore: boolean,
): string[] {
  const { typeround, targettypelink = '', linkprogress = '', roundstatus, score } = round;
  const points = score === undefined ? undefined : `${formatNumber(score)} ${t('vyx.track.points')}`;
  const visiblePoints = isScoreVisible(round) ? points : undefined;

  const lines = () => {
    if (typeround === 'link') {
      const progressKey = PROGRESS_KEYS[targettypelink];
      return [
        progressKey && `${t(progressKey)} ${linkprogress}%`,
        targettypelink === 'round' && visiblePoints,
      ];
    }
    switch (roundstatus.status) {
      case 'status-ativa':
        return [roundDate(round, t, formatDate), countsPartialScore && points];
      case 'status-aprovada':
      case 'status-reprovada':
        return [visiblePoints];
      default:
        return [roundDate(round, t, formatDate)];
    }
  };
  return lines().filter((line) => typeof line === 'string' && line !== '') as string[];
}
