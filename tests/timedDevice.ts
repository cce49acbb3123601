import { vi } from 'vitest';
import { setOnline, type startWorld } from './world';

/**
 * A learner's device whose clock, zone and network the test moves apart from the service's, whose own time goes on. Put
 * it back with `stop`.
 */
export function takeDevice({ sandbox }: Awaited<ReturnType<typeof startWorld>>, zone = process.env.TZ) {
  const homeZone = process.env.TZ;
  process.env.TZ = zone;
  vi.useFakeTimers({ toFake: ['Date', 'performance'], shouldAdvanceTime: true });
  const setTimeOfDay = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);
  return {
    /** time goes by for everybody */
    pass: (seconds: number) => vi.advanceTimersByTime(seconds * 1000),
    /** the same while the device sleeps, and its running clock with it */
    sleep: setTimeOfDay,
    /** moves the device's time of day */
    correctClock(seconds: number) {
      setTimeOfDay(seconds);
      sandbox.clock.advance(-seconds * 1000);
    },
    setOnline(isOnline: boolean) {
      setOnline(isOnline);
      window.dispatchEvent(new Event(isOnline ? 'online' : 'offline'));
    },
    stop() {
      process.env.TZ = homeZone;
      setOnline(true);
      vi.useRealTimers();
    },
  };
}
