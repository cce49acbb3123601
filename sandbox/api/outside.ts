import { randomUUID } from 'node:crypto';
import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';
import { pdf } from '../kit/pdf';
import { nothingFound } from '../kit/refusal';

const PAGES: Record<string, string> = {
  forum: 'Fórum da empresa',
  help: 'Portal de ajuda',
  feedback: 'Propor melhorias',
  training: 'Treinamento',
  zoom: 'Aula no Zoom',
  teams: 'Aula no Microsoft Teams',
};

const page = (title: string) =>
  new Response(`<!doctype html><html lang="pt-BR"><title>${title}</title><h1>${title}</h1></html>`, {
    headers: { 'content-type': 'text/html; charset=utf-8' },
  });

/**
 * Stand-in for a page of the older back office. Shows the address and parameters with which it was opened.
 */
const framed = ({ request }: VisitorCall) => {
  const { pathname, searchParams } = new URL(request.url);
  const given = [...searchParams].map((param) => param.join(' = '));
  return page([pathname, ...given].map(escapeMarkup).join('<br>'));
};

/** Stand-in for a survey. Sets an attribute on the page when it starts. */
const SURVEY = `window.npsSurvey = (command) => {
  document.documentElement.dataset.npsSurvey = command + ' ' + window.npsSurveySettings.email;
};`;

/** Stand-in for a support chat. Shows the user's name and the position that the page asks for. */
const CHAT = `window.supportChatWidget = {
  start({ token, cssClass, user }) {
    this.destroy();
    const chat = document.createElement('button');
    chat.id = 'support-chat';
    chat.className = cssClass;
    chat.textContent = '?';
    chat.title = 'Suporte: ' + token + (user ? ', ' + user.first_name : '');
    const side = cssClass.endsWith('Left') ? 'left:16px' : 'right:16px';
    chat.style = 'position:fixed;bottom:84px;z-index:90;width:48px;height:48px;border:0;border-radius:24px;font-size:24px;background:#fff;box-shadow:0 2px 12px #0004;' + side;
    document.body.append(chat);
  },
  place(left) {
    const chat = document.getElementById('support-chat');
    if (chat && left !== undefined) chat.style.left = left + 16 + 'px';
  },
  destroy() { document.getElementById('support-chat')?.remove(); },
};`;

/** Stand-in for a sign language widget. Sets an attribute on the page when it starts. */
const SIGNS = `window.signLanguageWidget = (address) => { document.documentElement.dataset.signLanguage = address; };`;

/** Stand-in for a public video site's player. Tells the page when the video has ended. */
const VIDEOS = `window.YT = { Player: function (frame, { events }) {
  const hear = ({ source, data }) => source === frame.contentWindow && events.onStateChange({ data: data.state });
  addEventListener('message', hear);
  this.destroy = () => { removeEventListener('message', hear); frame.remove(); };
} };
window.onYouTubeIframeAPIReady?.();`;

const SCRIPTS: Record<string, string> = {
  'survey.js': SURVEY,
  'chat.js': CHAT,
  'signs.js': SIGNS,
  'videos.js': VIDEOS,
};

/** Demo film that replaces every video of another site. */
const FILM = `<!doctype html><html lang="pt-BR"><title>Vídeo</title><body style="margin:0;background:#000">
<video src="/files/aurora/atividades/arquivos/um-espresso.webm" controls style="width:100vw;height:100vh"
  onended="parent.postMessage({ state: 0 }, '*')"></video></body></html>`;

/** Stand-ins for other sites and services. */
export const outside: Family = {
  visitors: {
    // Pages of a company's older back office.
    'GET /app/adm/competition/storeItems/StoreItems.aspx': () => page('Loja de itens'),

    'GET /app/adm/:area/:page': framed,
    'GET /app/adm/tools/Emails/': framed,
    'GET /app/adm/exportData/exportDataMarelto/Default.aspx': framed,
    'GET /app/createPdf/htmltopdf/Default.aspx': ({ query }) =>
      new Response(pdf(['Marelto', query.get('conglomeradoName') ?? '']) as BodyInit, {
        headers: { 'content-type': 'application/pdf' },
      }),

    'GET /app/outside/video/:id/:picture': ({ files }) =>
      new Response(files.read('_system/rounds/round-background-01.jpg')?.bytes as BodyInit, {
        headers: { 'content-type': 'image/svg+xml' },
      }),
    'GET /app/outside/video/:id': () =>
      new Response(FILM, { headers: { 'content-type': 'text/html; charset=utf-8' } }),
    'GET /app/outside/:name': ({ param }) => {
      const script = SCRIPTS[param('name')];
      if (script) return new Response(script, { headers: { 'content-type': 'text/javascript' } });
      const title = PAGES[param('name')];
      if (!title) throw nothingFound();
      return page(title);
    },
  },
  administrators: {
    'POST /sls/sleekplan/orvane/auth': () => randomUUID(),
    'POST /sls/training/signOn': () => ({ result: { key: randomUUID() } }),
  },
};
