import { secondsToClock } from '~/core/clocks';
import { Icon } from '~/shell/ui/Icon';

/** Shows the remaining time, if the simulation has a time limit. */
export function SimulatorTimer({ seconds }: { seconds: number | undefined }) {
  if (seconds === undefined) return null;
  return (
    <time className="SimulatorTimer" dateTime={`PT${seconds}S`}>
      <Icon name="clock" />
      {secondsToClock(seconds)}
    </time>
  );
}
