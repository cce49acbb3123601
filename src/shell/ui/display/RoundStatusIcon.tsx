import { classNames } from './classNames';
import { Icon } from './Icon';
import './RoundStatusIcon.css';

const ICONS: Record<string, string> = {
  'status-ativa': 'exclamation',
  'status-aprovada': 'check',
  'status-not-done': 'times',
  'status-reprovada': 'check',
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
  /** style class of a module's or an activity's state */
  status: string;
  /** square, with the score in place of the icon once there is one to show */
  showScore?: boolean;
  /** scores of modules under way count already */
  partialScoreEnabled?: boolean;
  done?: boolean;
  score?: number | string;
  /** another icon than the state's own */
  icon?: string;
}

/** A state as icon and colour. It only decorates: the state's text stands beside it. */
export function RoundStatusIcon(props: RoundStatusIconProps) {
  const { status, showScore, partialScoreEnabled, done, score, icon } = props;
  const hasScore = showScore && (done || (partialScoreEnabled && status === 'status-ativa'));
  return (
    <span
      className={classNames(
        'RoundStatusIcon',
        `RoundStatusIcon--${status}`,
        showScore && 'RoundStatusIcon--square',
      )}
    >
      {hasScore ? (score ?? '-') : <Icon name={icon ?? iconOf(status)} />}
    </span>
  );
}
