import { escape as escapeMarkup } from 'es-toolkit';
import type { Family, VisitorCall } from '../kit/family';

const page = ({ query }: VisitorCall) => {
  const rows = [...query].map(([name, value]) => `<dt>${escapeMarkup(name)}<dd>${escapeMarkup(value)}`);
  const body = `<!doctype html><meta charset="utf-8"><title>Rede profissional</title><h1>Rede profissional</h1><dl>${rows.join('')}</dl>`;
  return new Response(body, { headers: { 'content-type': 'text/html; charset=utf-8' } });
};

/** Stand-in for a professional network. The pages show the data that they receive. */
export const network: Family = {
  visitors: { 'GET /network/sharing/share-offsite': page, 'GET /network/profile/add': page },
};
