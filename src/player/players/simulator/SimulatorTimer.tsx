/*
 * Renders seconds as a clock with a machine-readable duration; only undefined hides it, so zero is
 * still shown.
 */
import { secondsToClock } from '~/core/time/clocks';
import { Icon } from '~/shell/ui/display/Icon';

export function SimulatorTimer({ seconds }: { seconds: number | undefined }) {
  if (seconds === undefined) return null;
  return (
    <time className="SimulatorTimer" dateTime={`PT${seconds}S`}>
      <Icon name="clock" />
      {secondsToClock(seconds)}
    </time>
  );
}
