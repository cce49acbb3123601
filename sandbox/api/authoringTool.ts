/*
 * Serves a small course editor as an HTML page and a zip package for the course it publishes. The
 * page talks to its parent window by messages: it receives colours, and on submit it sends the
 * address of the package route with the chosen title. That route reads the demo course's files and
 * puts the title into index.html. The page is tied to a session token, while the package is
 * fetched by its address alone.
 */
import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import { zip } from '../kit/zip';
import { findSession } from '../world/sessions';

/**
 * The package route takes all files below this folder, so their names in the zip come from there.
 */
const COURSE = 'aurora/cursos/scorm-higiene/scormpackage';
/**
 * Serves both as the preset value of the title field and as the text that the package route
 * replaces. It has to match the wording in the course's index.html exactly, or the new title won't
 * appear.
 */
const TITLE = 'Mãos limpas, café bom';

/**
 * Sends the messages of a course authoring tool to the page around it, and applies the colours that this page
 * sends.
 */
const SCRIPT = `
const title = document.querySelector('input');
const tell = (message) => parent.postMessage(message, '*');
let id = document.body.dataset.course;
addEventListener('message', ({ source, data }) => {
  if (source !== parent || !data.colors) return;
  for (const [name, value] of Object.entries(data.colors)) document.body.style.setProperty('--' + name, value);
});
document.querySelector('form').addEventListener('submit', (event) => {
  event.preventDefault();
  if (id === 'new') {
    id = String(Date.now());
    tell({ type: 'courseCreated', id });
  }
  const address = new URL('/app/authoring/package', location.href);
  address.searchParams.set('title', title.value);
  tell({ type: 'scormUpload', id, fileUrl: address.href });
});`;

/**
 * Each colour has a fallback that applies until the parent sends its own. A message with a color1
 * entry sets --color1, which these rules read.
 */
const STYLE = `
body { margin: 0; padding: 24px; font: 16px/1.5 system-ui; background: var(--color7, #f4f4f4); color: #222; }
form { display: grid; gap: 16px; max-width: 420px; }
input, button { font: inherit; padding: 10px 14px; border: 2px solid var(--color1, #999); border-radius: 8px; }
input { display: block; width: 100%; box-sizing: border-box; margin-top: 4px; background: #fff; }
button { justify-self: start; background: #fff; cursor: pointer; }`;

/**
 * The course id reaches the script through data-course. The value "new" changes the heading and
 * makes the first submit create an id and announce the course before the upload message. Values
 * from the request and the person's name are escaped because they land in markup.
 */
const page = (course: string, name: string) => `<!doctype html>
<html lang="pt-BR"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Criação de cursos</title><style>${STYLE}</style>
<body data-course="${escapeMarkup(course)}">
<h1>${course === 'new' ? 'Novo curso' : 'Seu curso'}</h1>
<p>Olá, ${escapeMarkup(name)}!</p>
<form><label>Título do curso<input required value="${TITLE}"></label><button>Publicar</button></form>
<script>${SCRIPT}</script></body></html>`;

/** Finds the person of the token, and refuses tokens of another person or company. */
function visitorOf({ world, instance, clock, param }: VisitorCall) {
  // A valid token isn't enough: its session must also belong to the company and the user in the
  // address. The user id there is text, hence the conversion before comparing.
  const session = findSession(world, param('token'), clock.now());
  const isTheirs =
    session?.customer_id === instance.customer_id && String(session.user_id) === param('userId');
  if (!isTheirs) throw refuse(403, 'Este acesso não vale mais. Abra a atividade de novo.');
  return instance.people.find(({ user_id }) => user_id === session.user_id);
}

/** A stand-in for an authoring tool. Every course that it makes is the demo course with another title. */
export const authoringTool: Family = {
  visitors: {
    'GET /sso/:customerId/user/:userId/provider/orvane/token/:token/environment/prod/course/:course': (
      call,
    ) =>
      new Response(page(call.param('course'), visitorOf(call)?.name ?? ''), {
        headers: { 'content-type': 'text/html; charset=utf-8' },
      }),
    'GET /app/authoring/package': ({ files, query, request }) => {
      // Callers must fetch this address without an authorization header, and a request that
      // carries one fails.
      if (request.headers.has('authorization')) throw refuse(400, 'Este endereço não pede acesso.');
      const title = query.get('title');
      if (!title) throw nothingFound();
      // Only index.html is decoded to text and changed. The other entries keep their bytes, since
      // decoding images or fonts as text would damage them. The title is escaped because it is
      // placed in HTML.
      const entries = files.filesBelow(COURSE).map(({ name, bytes }) => ({
        name,
        bytes:
          name === 'index.html'
            ? Buffer.from(String(Buffer.from(bytes)).replaceAll(TITLE, escapeMarkup(title)))
            : bytes,
      }));
      return new Response(zip(entries) as BodyInit, { headers: { 'content-type': 'application/zip' } });
    },
  },
};
