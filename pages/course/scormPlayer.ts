import * as runtime from 'scorm-again/scorm12';
import { readLocation } from './courseLocation';
import { type CourseData, createReporter, onceSettled } from './courseProgress';
import { CourseScript } from './courseScript';
import { fillFrame } from './fillFrame';
import { createLastReport } from './lastReport';
import { getLauncherFromManifest, packageFolder } from './manifest';
import { pageParameters } from './pageParameters';
import { tellFailure } from './showError';

type Scorm12API = runtime.default;

/** `scorm-again` exports this class by name, but its types declare a default export. */
const { Scorm12API } = runtime as unknown as { Scorm12API: typeof runtime.default };

declare global {
  interface Window {
    /** SCORM 1.2 courses look for the run-time object under this name. */
    API?: Scorm12API;
  }
}

const dataOf = ({ cmi }: Scorm12API): CourseData => ({
  lesson_location: cmi.core.lesson_location,
  suspend_data: cmi.suspend_data,
  lesson_status: cmi.core.lesson_status,
  score: cmi.core.score.raw,
});

/**
 * Sets a text of a course's data, and removes its length limit in `scorm-again`. With the limit, learners
 * would lose their place in courses that write more.
 */
function startLongText(group: object, name: string, start: string) {
  let text = start;
  Object.defineProperty(group, name, {
    get: () => text,
    // Courses may call `LMSSetValue` without a value, which changes nothing.
    set(changed?: string) {
      text = changed ?? text;
    },
  });
}

/** `scorm-again` refuses statuses such as "Completed", which older players have stored. */
function startStatus({ core }: Scorm12API['cmi'], status: string) {
  try {
    core.lesson_status = status || 'not attempted';
  } catch {
    core.lesson_status = 'incomplete';
  }
}

/** Creates the SCORM run-time object with the learner's saved data. */
async function createApi(): Promise<Scorm12API> {
  const platform = new CourseScript();
  const { related, location, attemptId, activityId } = await platform.initCourse();
  const lastReport = createLastReport(related.userId, attemptId, activityId);
  const missed = lastReport.missedSince(location);
  const start = missed ?? readLocation(location);
  const api = new Scorm12API({ autocommit: false, lmsCommitUrl: false, mastery_override: false });
  api.cmi.core.student_id = String(related.userId || 'student_id');
  api.cmi.core.student_name = related.name || 'student_name';
  startLongText(api.cmi.core, 'lesson_location', start.lesson_location);
  startLongText(api.cmi, 'suspend_data', start.suspend_data);
  startStatus(api.cmi, start.lesson_status);

  // `scorm-again` refuses scores below 0 and above 100, and the course's earlier score would count.
  api.on('LMSSetValue.cmi.core.score.raw', (_: string, value: string) => {
    const score = Number(value);
    if (score < 0 || score > 100) api.cmi.core.score.raw = score < 0 ? '0' : '100';
  });

  const report = createReporter(platform, readLocation(location));
  if (missed) report(missed);
  const onLMSCommit = onceSettled(() => {
    const data = dataOf(api);
    lastReport.keep(data);
    report(data);
  });
  for (const call of ['LMSSetValue', 'LMSCommit']) api.on(call, onLMSCommit);
  return api;
}

async function initScorm2Orvane() {
  const { manifestPath } = pageParameters(window.location.search);
  const [launcher, api] = await Promise.all([
    getLauncherFromManifest(packageFolder(manifestPath)),
    createApi(),
  ]);
  window.API = api;
  const frame = document.querySelector('iframe');
  if (frame) fillFrame(frame, launcher);
}

initScorm2Orvane().catch(tellFailure);
