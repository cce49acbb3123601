import { loadCredentials } from './credentials';

const STATUS = 'cmi.core.lesson_status';
/**
 * SCORM field that keeps the ids of completed tracks. The application reports the tracks of one environment
 * at a time, but the course is only completed with all of them.
 */
const DONE = 'cmi.suspend_data';

interface Completion {
  competitionTracks: { trackId: string | number }[];
}

/** Time before the settings are requested again. The course can't be completed without them. */
const RETRY_MS = 5000;

async function detectCompletion() {
  const { ORVANE_WEBAPP_URL, tracks } = await loadCredentials();
  const wanted = tracks.map(({ trackId }) => String(trackId));
  /** Some learning systems don't store data for a course, so keep the ids here, too. */
  let done: string[] = [];

  function onCompetitionCompleted({ competitionTracks }: Completion) {
    const { otherSystem } = window;
    const told = competitionTracks.map(({ trackId }) => String(trackId));
    const known = [...told, ...done, ...otherSystem.read(DONE).split(',')];
    done = wanted.filter((id) => known.includes(id));
    otherSystem.write(DONE, done.join());
    if (done.length === wanted.length) otherSystem.write(STATUS, 'completed');
    // Store the data now, because browsers may cancel requests of a closing page.
    otherSystem.commit();
  }

  const messenger = new window.Messenger([new URL(ORVANE_WEBAPP_URL).origin]);
  messenger.addOnReceiveMessage('onCompetitionCompleted', onCompetitionCompleted);
  messenger.init();
}

function start() {
  detectCompletion().catch((error) => {
    console.error(error);
    setTimeout(start, RETRY_MS);
  });
}
start();
