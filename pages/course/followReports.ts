import { delay, pick } from 'es-toolkit';
import type { ReportKeeping } from '~/core/course/courseConnection';
import { courseReports } from '~/core/course/courseReports';
import { tellKeptReport } from '~/core/course/keptReports';
import { keepLocation, markOf, newestLocation } from '~/core/round/keptLocations';
import { dateAnswer, saveOfflineAnswer } from '~/core/round/offlineAnswers';
import { runningTime } from '~/core/time/runningTime';
import { inOwnLanguage } from '../ownLanguage';
import { showNotice } from './showError';

const KEPT = {
  'pt-BR':
    'O módulo deste curso foi fechado. Você pode continuar aqui: seu progresso e seu resultado ficam neste aparelho e são enviados na sua próxima visita.',
  'en-US':
    'The module of this course has been closed. You can go on here: your progress and your result stay on this device and are sent at your next visit.',
  'es-ES':
    'El módulo de este curso se cerró. Puede continuar aquí: su progreso y su resultado quedan en este dispositivo y se envían en su próxima visita.',
};

const LOST = {
  'pt-BR':
    'O módulo deste curso está fechado, e por isso o que você faz aqui não pode ser salvo. Feche esta janela e abra o curso de novo no módulo.',
  'en-US':
    'The module of this course is closed, so what you do here can’t be saved. Close this window, and open the course again in its module.',
  'es-ES':
    'El módulo de este curso está cerrado, por lo que no se puede guardar lo que haga aquí. Cierre esta ventana y vuelva a abrir el curso en el módulo.',
};

/** Time for the module's page to load again, as after a reload, before people are told that it is closed. */
const RELOAD_MS = 5000;

/** Whether the application still receives this window's messages. Its tab may show another page by now. */
function isHeard(): boolean {
  // An application that frames the course is there as long as the course itself.
  if (window.parent !== window) return true;
  try {
    const opener = window.opener as Window | null;
    return opener?.closed === false && opener.hearsCourse?.(window) === true;
  } catch {
    // The tab shows another site.
    return false;
  }
}

const IDS = ['customerId', 'userId', 'competitionId', 'roundId', 'attemptId', 'activityId'] as const;

/**
 * Follows a course's reports from `start`, the learner's saved place. Keeps those on the device that the
 * application doesn't receive. Its other tabs send them, or the learner's next visit does.
 */
export function followReports({ location: start, answer }: ReportKeeping) {
  const startedAt = runningTime();
  const ids = answer && pick(answer, IDS);
  const own = new Set([markOf(start)]);
  let isTold = false;

  async function tell(isKept: boolean) {
    if (isKept) tellKeptReport();
    if (isTold) return;
    isTold = true;
    await delay(RELOAD_MS);
    if (isHeard()) isTold = false;
    else showNotice(inOwnLanguage(isKept ? KEPT : LOST));
  }

  function keepPlace(location: string) {
    const newest = ids && newestLocation(ids);
    // A place that this window hasn't reported is newer, because the learner has gone on in another tab.
    const isOwn = newest === undefined || own.has(markOf(newest));
    if (ids && isOwn) keepLocation(ids, location, { isUnsent: true });
    tell(ids !== undefined);
  }

  function keepScore(score: string) {
    if (!answer) return tell(false);
    const { endsAt = 0, ...request } = answer;
    const now = runningTime();
    // Without a running clock, `time` is 0.
    const time = request.time && request.time + Math.round((now - startedAt) / 1000);
    const given = dateAnswer({ ...request, xmlData: score, time, isInTime: now < endsAt });
    tell(saveOfflineAnswer(given));
  }

  const reports = courseReports({
    getLocation: () => start,
    async saveLocation(location) {
      if (!isHeard()) keepPlace(location);
      own.add(markOf(location));
      return false;
    },
    complete(score) {
      if (!isHeard()) keepScore(score);
    },
  });
  reports.getLocation();
  return reports;
}
