import { vi } from 'vitest';
import { setOnline, type startWorld } from './world';

/**
 * Simulates a device whose clock, time zone and network differ from the service's. Call `stop` afterwards.
 */
export function takeDevice({ sandbox }: Awaited<ReturnType<typeof startWorld>>, zone = process.env.TZ) {
  const homeZone = process.env.TZ;
  process.env.TZ = zone;
  vi.useFakeTimers({ toFake: ['Date', 'performance'], shouldAdvanceTime: true });
  const setTimeOfDay = (seconds: number) => vi.setSystemTime(Date.now() + seconds * 1000);
  return {
    /** Moves the time on for the device and the service. */
    pass: (seconds: number) => vi.advanceTimersByTime(seconds * 1000),
    /** Moves the time on while the device sleeps, so that its timers and `performance.now()` stand still. */
    sleep: setTimeOfDay,
    /** Changes the device's clock, but not the service's. */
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
