import { secondsToClock } from '~/core/clocks';
import { Icon } from '~/shell/ui/Icon';

/** What is left of the simulation's time; nothing where it has no clock. */
export function SimulatorTimer({ seconds }: { seconds: number | undefined }) {
  if (seconds === undefined) return null;
  return (
    <time className="SimulatorTimer" dateTime={`PT${seconds}S`}>
      <Icon name="clock" />
      {secondsToClock(seconds)}
    </time>
  );
}
