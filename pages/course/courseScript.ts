import { originOf, readAddress } from '~/core/addresses/addresses';
import { type BridgePeer, Messenger } from '~/core/windows/messenger';

/** The learner's data that a course receives. */
interface Learner {
  userId?: number | string;
  name?: string;
}

interface SavedPlace {
  /** Last saved place; empty if there is none. */
  location: string;
  /** Older apps send neither this id nor `activityId`. */
  attemptId?: string;
  activityId?: string;
}

interface CourseStart extends SavedPlace {
  related: Learner;
}

const REQUEST_EVERY = 1000;
const PATIENCE = 15_000;

/** The course window around this page. Messages from other windows are ignored. */
const courseWindow = (): BridgePeer => ({
  window: window.parent,
  origin: originOf(readAddress(document.referrer) ?? new URL(window.location.href)),
});

/** Exchanges a course's data with the application, through the window around the course. */
export class CourseScript {
  private readonly application = courseWindow();
  private readonly messenger = new Messenger([this.application.origin], () => window.parent);

  /**
   * Waits for the learner and the saved place. A course that starts without these would overwrite the saved
   * place.
   */
  initCourse(): Promise<CourseStart> {
    return new Promise((resolve, reject) => {
      let related: Learner | undefined;
      let place: SavedPlace | undefined;
      const request = () => {
        if (!related) this.send('getUserRelated', {});
        if (!place) this.send('getLocation', {});
      };
      const timers = [setInterval(request, REQUEST_EVERY), setTimeout(giveUp, PATIENCE)];
      const stop = () => timers.forEach(clearTimeout);
      function giveUp() {
        stop();
        reject(new Error(related ? 'Erro ao obter localização.' : 'Erro ao obter usuário.'));
      }
      const goOn = () => {
        if (!related || !place) return;
        stop();
        resolve({ related, ...place });
      };

      this.messenger.addOnReceiveMessage<{ related?: Learner }>('receiveUserRelated', (param) => {
        related ??= param.related;
        goOn();
      });
      this.messenger.addOnReceiveMessage<Partial<SavedPlace>>('receiveLocation', (param) => {
        place ??= { ...param, location: param.location ?? '' };
        goOn();
      });
      this.messenger.init();
      request();
    });
  }

  setLocation(location: string) {
    this.send('saveLocation', { location });
  }

  setAnswer(score: number) {
    this.send('saveAnswer', { score });
  }

  private send(message: string, param: unknown) {
    this.messenger.sendMessage(message, param, this.application);
  }
}
