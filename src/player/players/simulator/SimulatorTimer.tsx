import { secondsToClock } from '~/core/time/clocks';
import { Icon } from '~/shell/ui/display/Icon';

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
