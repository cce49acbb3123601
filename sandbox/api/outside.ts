import { randomUUID } from 'node:crypto';
import type { Family } from '../kit/family';
import { nothingFound } from '../kit/refusal';

const PAGES: Record<string, string> = {
  help: 'Portal de ajuda',
  feedback: 'Propor melhorias',
  training: 'Treinamento',
};

const page = (title: string) =>
  new Response(`<!doctype html><html lang="pt-BR"><title>${title}</title><h1>${title}</h1></html>`, {
    headers: { 'content-type': 'text/html; charset=utf-8' },
  });

/** A survey that asks nothing, but tells by a mark on the page that it was started. */
const SURVEY = `window.npsSurvey = (command) => {
  document.documentElement.dataset.npsSurvey = command + ' ' + window.npsSurveySettings.email;
};`;

/** Sites and services of others to which the administration leads. */
export const outside: Family = {
  visitors: {
    'GET /app/outside/survey.js': () =>
      new Response(SURVEY, { headers: { 'content-type': 'text/javascript' } }),
    'GET /app/outside/:name': ({ param }) => {
      const title = PAGES[param('name')];
      if (!title) throw nothingFound();
      return page(title);
    },
  },
  people: { 'POST /sls/sleekplan/orvane/auth': () => randomUUID() },
  administrators: { 'POST /sls/training/signOn': () => ({ result: { key: randomUUID() } }) },
};
