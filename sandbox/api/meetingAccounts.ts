/*
 * Connects meeting accounts in three steps that share a one-time `state`. `meetingPlatforms`
 * creates the state and remembers it on the company, the consent page passes it on with the chosen
 * account, and `session` redeems it. The last two steps run for visitors, so the state is what
 * leads back to the company.
 */
import { randomUUID } from 'node:crypto';
import { escape as escapeMarkup } from 'es-toolkit';
import type { MeetingProvider } from '../../src/core/windows/meetingAccounts';
import type { Family, VisitorCall } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import { connectionsOf } from '../world/connections';
import type { Instance, Platform } from '../world/instance';
import { hasRight } from '../world/rights';
import { nextId } from '../world/world';

/**
 * The only services accepted, both as a platform in a query and as a page in a path.
 */
const PROVIDERS: MeetingProvider[] = ['zoom', 'teams'];

/** Addresses to which the meeting services send administrators back after they have authorised an account. */
const WAYS_BACK = {
  zoom: '{origin}/#/externalOAuths/zoomMiddleware',
  teams: '{origin}/externalOAuths/teamsMiddleware/',
};

/**
 * Sends administrators the address where they authorise an account. The random `state` ties the provider's
 * response to the company.
 */
export function meetingPlatforms({ instance, person, query }: VisitorCall): Platform[] {
  const provider = PROVIDERS.find((one) => one === query.get('platformId'));
  // Without the right for this service the list is simply empty; the request isn't refused.
  if (!provider || !person || !hasRight(instance, person, `integrate/${provider}/all`)) return [];
  // The parts are read again by position: `consentPage` takes the first and `session` the second.
  // "12.zoom.…" therefore belongs to company 12 and to zoom, and a customer id with a dot would
  // shift the parts.
  const state = `${instance.customer_id}.${provider}.${randomUUID()}`;
  const connections = connectionsOf(instance);
  // Earlier states stay valid, so several authorisations can be open at once.
  connections.meetingStates = [...(connections.meetingStates ?? []), state];
  const address = new URLSearchParams({ state, redirect_uri: WAYS_BACK[provider] });
  return [
    {
      integration_type_id: 'meeting',
      platform_id: provider,
      authorization_url: `{origin}/app/outside/meetings/${provider}?${address}`,
    },
  ];
}

/** Stand-in for a provider's page, with two accounts to choose from. */
function consentPage({ query, param, request }: VisitorCall) {
  const { origin } = new URL(request.url);
  // The way back travels through the query with its placeholder, which is replaced here by the
  // origin of this very request.
  const back = (query.get('redirect_uri') ?? '').replace('{origin}', origin);
  const state = query.get('state') ?? '';
  const links = ['aulas', 'encontros'].map((name) => {
    const code = `${name}@${state.split('.')[0]}.example`;
    // For zoom the way back contains a "#", so the parameters end up in the fragment, which
    // browsers keep from the server and leave to the page's own script.
    const address = `${back}?${new URLSearchParams({ code, state })}`;
    // The address joins its parameters with "&", which has to be escaped inside an attribute.
    return `<p><a href="${escapeMarkup(address)}">Autorizar ${escapeMarkup(code)}</a></p>`;
  });
  const title = escapeMarkup(param('provider'));
  const html = `<!doctype html><html lang="pt-BR"><title>${title}</title><h1>${title}</h1>${links.join('')}</html>`;
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
}

/**
 * Adds the account unless the service already has one with this email, so authorising again leaves
 * the existing entry and its id alone.
 */
function store(instance: Instance, provider: MeetingProvider, email: string, id: number) {
  const { zoom, teams } = instance.meeting_accounts;
  if (provider === 'zoom') {
    if (!zoom.some(({ user_zoom }) => user_zoom === email)) zoom.push({ user_zoom_id: id, user_zoom: email });
  } else if (!teams.some(({ user_teams }) => user_teams === email)) {
    teams.push({ user_teams_id: id, user_teams: email });
  }
}

/** Saves the account that the provider has confirmed. A `state` works only once. */
const session =
  (provider: MeetingProvider) =>
  ({ world, query }: VisitorCall) => {
    const state = query.get('state') ?? '';
    const code = query.get('code');
    const instance = world.instances.find((one) => one.connections?.meetingStates?.includes(state));
    // A state made for one service isn't accepted by the other. The refusal comes before the state
    // is removed, so it can still be used at the right service.
    if (!instance || !code || state.split('.')[1] !== provider)
      throw refuse(403, 'Autorização desconhecida.');
    const connections = connectionsOf(instance);
    // Removing the state is what makes a second request with it fail in the search above.
    connections.meetingStates = connections.meetingStates?.filter((one) => one !== state);
    store(instance, provider, code, nextId(world));
  };

/** Connects a company with its accounts at meeting services. */
export const meetingAccounts: Family = {
  visitors: {
    'GET /app/outside/meetings/:provider': (call) => {
      // Unknown services are refused before the page shows the name from the path.
      if (!PROVIDERS.some((one) => one === call.param('provider'))) throw nothingFound();
      return consentPage(call);
    },
    'GET /api/externalOAuths/zoom/session': session('zoom'),
    'GET /api/externalOAuths/teams/session': session('teams'),
  },
};
