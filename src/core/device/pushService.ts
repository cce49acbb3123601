/**
 * Contract for push notifications: permission, registration and events. `PushEvents` ties each
 * event name to its data, so the compiler checks a listener against its event.
 */
export interface PushService {
  checkPermission(): Promise<PushPermission>;
  requestPermission(): Promise<PushPermission>;
  register(): Promise<void>;
  addListener<Event extends keyof PushEvents>(
    event: Event,
    listener: (data: PushEvents[Event]) => void,
  ): void;
}

type PushPermission = 'granted' | 'denied' | 'prompt';

export interface PushEvents {
  registration: { token: string };
  registrationError: unknown;
  received: unknown;
  actionPerformed: unknown;
}
