import { loadCredentials } from './credentials';

const STATUS = 'cmi.core.lesson_status';
/** the ids of the tracks that are done, since each environment tells of its own alone */
const DONE = 'cmi.suspend_data';

interface Completion {
  competitionTracks: { trackId: string | number }[];
}

/** until the settings are asked for again, without which the course would never be completed */
const RETRY_MS = 5000;

async function detectCompletion() {
  const { ORVANE_WEBAPP_URL, tracks } = await loadCredentials();
  const wanted = tracks.map(({ trackId }) => String(trackId));
  /** Some systems keep nothing for a course. */
  let done: string[] = [];

  function onCompetitionCompleted({ competitionTracks }: Completion) {
    const { otherSystem } = window;
    const told = competitionTracks.map(({ trackId }) => String(trackId));
    const known = [...told, ...done, ...otherSystem.read(DONE).split(',')];
    done = wanted.filter((id) => known.includes(id));
    otherSystem.write(DONE, done.join());
    if (done.length === wanted.length) otherSystem.write(STATUS, 'completed');
    // At once: browsers cut off what a page sends as it closes.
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
