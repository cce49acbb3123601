import { classNames } from './classNames';
import { Icon } from './Icon';
import './RoundStatusIcon.css';

const ICONS: Record<string, string> = {
  'status-ativa': 'exclamation',
  'status-aprovada': 'check',
  'status-not-done': 'times',
  'status-reprovada': 'times',
  'status-aguardando': 'lock',
  'status-aguardando-correcao': 'hourglass-half',
  'status-nao-participa': 'minus',
  'status-dispensada': 'ban',
  'status-fora-prazo': 'clock',
  'status-fora-prazo-aprovado': 'clock',
  partially_correct: 'check',
};

function iconOf(status: string): string {
  const icon = ICONS[status];
  if (!icon) console.warn('<RoundStatusIcon> status not recognized: ', status);
  return icon ?? 'minus';
}

interface RoundStatusIconProps {
  /** style class of the module's or activity's state */
  status: string;
  /** square icon that shows the score, if there is one */
  showScore?: boolean;
  /** also shows the scores of unfinished modules */
  partialScoreEnabled?: boolean;
  done?: boolean;
  score?: number | string;
}

/**
 * Icon of a module's or activity's state. Screen readers ignore it, because the state's text is beside it.
 */
export function RoundStatusIcon(props: RoundStatusIconProps) {
  const { status, showScore, partialScoreEnabled, done, score } = props;
  const hasScore = showScore && (done || (partialScoreEnabled && status === 'status-ativa'));
  return (
    <span
      className={classNames(
        'RoundStatusIcon',
        `RoundStatusIcon--${status}`,
        showScore && 'RoundStatusIcon--square',
      )}
    >
      {hasScore ? (score ?? '-') : <Icon name={iconOf(status)} />}
    </span>
  );
}
