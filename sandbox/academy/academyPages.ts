/*
 * Builds the two HTML pages of the learning system as strings. The list page takes in a package
 * and shows each learner's status; the course page plays the package for one learner. PLAY fetches
 * the stored lesson, sets up window.API with it and then opens the course, in this order, because
 * the course looks for that object when it starts. What the course commits goes to the lessons
 * address, from which WATCH refreshes the status on both pages.
 */
import { escape as escapeMarkup } from 'es-toolkit';
import type { Academy } from '../world/academy';

/**
 * The course view fills the window's height, and its frame takes whatever the header leaves.
 */
const STYLE = `
body { margin: 0; font: 16px/1.5 system-ui, sans-serif; color: #1f2a24; background: #f2f5f1; }
header { display: flex; flex-wrap: wrap; gap: 8px 16px; align-items: center; padding: 12px 24px; color: #fff; background: #1d5c45; }
header a { color: inherit; }
header b { margin-right: auto; }
main { max-width: 720px; margin: 0 auto; padding: 24px; }
form, section { margin-bottom: 24px; padding: 20px; background: #fff; border-radius: 8px; }
ul { margin: 0; padding: 0; list-style: none; }
li { display: flex; flex-wrap: wrap; justify-content: space-between; gap: 4px 16px; padding: 12px 0; }
li + li { border-top: 1px solid #dde4dc; }
button { padding: 8px 14px; font: inherit; color: #1d5c45; background: #fff; border: 1px solid; border-radius: 6px; cursor: pointer; }
[role=alert] { color: #a3261a; }
.course { display: flex; flex-direction: column; height: 100dvh; }
.course iframe { flex: 1; border: 0; background: #fff; }
`;

/**
 * Escapes the title itself but inserts the body as markup, so callers have to escape names and
 * messages before they put them in.
 */
const page = (title: string, body: string) => `<!doctype html>
<html lang="pt-BR"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${escapeMarkup(title)}</title><style>${STYLE}</style>${body}</html>`;

/** Updates the status of each lesson every second. */
const WATCH = `
setInterval(async () => {
  const lessons = await (await fetch('/_sandbox/academy/lessons')).json();
  for (const output of document.querySelectorAll('output'))
    output.value = lessons[output.dataset.learner]?.core.lesson_status || 'not attempted';
}, 1000);`;

/**
 * WATCH finds this element by its tag and looks up the lesson by data-learner, so both must stay
 * as they are. An empty status also reads "not attempted", as it does in the script.
 */
const statusOf = ({ lessons }: Academy, id: string) =>
  `<output data-learner="${escapeMarkup(id)}">${escapeMarkup(lessons[id]?.core.lesson_status || 'not attempted')}</output>`;

/** Page for uploading a package and following the learners' progress. */
export const listPage = (academy: Academy, failure = '') =>
  page(
    'Academia interna',
    `<header><b>Academia interna</b></header>
<main>
<form method="post" action="/_sandbox/academy/package" enctype="multipart/form-data">
<p><label>Pacote SCORM 1.2 <input type="file" name="file" accept=".zip" required></label></p>
<button>Receber pacote</button>
${failure && `<p role="alert">${escapeMarkup(failure)}</p>`}
</form>
<section><ul>${academy.learners
      .map(
        ({ id, name }) =>
          `<li><a href="/_sandbox/academy/learners/${encodeURIComponent(id)}">${escapeMarkup(name)}</a>${statusOf(academy, id)}</li>`,
      )
      .join('')}</ul></section>
</main><script>${WATCH}</script>`,
  );

/**
 * Plays the course in a frame or a window. The course looks for the `API` object in the page that opened it.
 */
const PLAY = `
const { id, name, launchPage } = JSON.parse(document.querySelector('#learner').textContent);
async function play(open) {
  const lesson = (await (await fetch('/_sandbox/academy/lessons')).json())[id];
  window.API = new Scorm12API({ lmsCommitUrl: '/_sandbox/academy/lessons/' + encodeURIComponent(id) });
  // Courses get their stored data back only if the learner has paused them (exit "suspend"). All others start
  // from the beginning.
  if (lesson) API.loadFromJSON(lesson.core.exit === 'suspend' ? lesson : { core: { lesson_status: lesson.core.lesson_status } });
  API.cmi.core.student_id = id;
  API.cmi.core.student_name = name;
  open('/_sandbox/academy/course/' + launchPage);
}
const openHere = () => play((address) => { document.querySelector('iframe').src = address; });
function openBeside() {
  const opened = window.open('', 'course', 'popup,width=1100,height=800');
  play((address) => { opened.location = address; });
}`;

/**
 * The learner's data travel as JSON in a script element that isn't run. Replacing "<" keeps a name
 * that contains a closing script tag from ending the element early, and JSON.parse restores the
 * character. The runtime script stands before PLAY, which needs its Scorm12API. Without a launch
 * page, a notice takes the place of the buttons, whose functions come from PLAY. For the second
 * button, PLAY opens the window before it fetches anything, because browsers may block a window
 * that opens long after the click.
 */
export const coursePage = (academy: Academy, { id, name }: Academy['learners'][number]) =>
  page(
    name,
    // The scripts come first, so that the buttons work as soon as they show.
    `<script type="application/json" id="learner">${JSON.stringify({ id, name, launchPage: academy.launchPage }).replaceAll('<', '\\u003c')}</script>
<script src="/_sandbox/academy/scorm12.js"></script><script>${academy.launchPage && PLAY}${WATCH}</script>
<div class="course"><header><a href="/_sandbox/academy">Academia interna</a>
<b>${escapeMarkup(name)}</b>${statusOf(academy, id)}
${academy.launchPage ? '<button onclick="openHere()">Abrir curso</button> <button onclick="openBeside()">Abrir em nova janela</button>' : 'Ainda não há um pacote.'}</header>
<iframe title="Curso" allow="fullscreen"></iframe></div>`,
  );
