/*
 * Connects people to reward partners and shows a catalogue page in the partners' place.
 * Registering yields a visit key, which becomes part of the catalogue's address, and opening that
 * address finds the member by the key alone. The settings routes tell whether an environment has a
 * partner, and the credits route passes coins on to transferCoins.
 */
import type { Call, Family } from '../kit/family';
import { nothingFound } from '../kit/refusal';
import { type PartnerName, registerAt, transferCoins } from '../world/partners';
import { findPerson } from '../world/people';
import { findEnvironment } from '../world/standings';

const REWARDS: [name: string, credits: number][] = [
  ['Garrafa térmica', 80],
  ['Fone de ouvido', 190],
  ['Mochila', 240],
  ['Vale-livro', 120],
  ['Ingresso de cinema', 60],
  ['Cafeteira italiana', 210],
];

const STYLE = `body{margin:0;font:16px/1.5 system-ui;color:#22313a;background:#f4f7f8}
main{max-width:60rem;margin:auto;padding:2rem 1rem}
ul{display:grid;grid-template-columns:repeat(auto-fill,minmax(13rem,1fr));gap:1rem;padding:0;list-style:none}
li{padding:1.25rem;border-radius:12px;background:#fff;box-shadow:0 1px 4px #0002}
b{display:block}`;

/**
 * Gathers what registerAt and transferCoins work with. The id may come from a path, a query or a
 * body, so it is turned into text: 7 and "7" find the same environment, and a missing id is looked
 * up as "".
 */
const visitorOf = (call: Call, competitionId: unknown) => ({
  instance: call.instance,
  person: call.person,
  environment: findEnvironment(call.instance, String(competitionId ?? '')),
});

/**
 * Registers the signed-in person with the partner and returns the private address of the partner's catalogue.
 */
function register(partner: PartnerName, call: Call): string {
  // The result keeps "{origin}" as literal text, since only the visit is interpolated. Whoever
  // uses the address has to fill in the origin.
  const { visit } = registerAt(partner, visitorOf(call, call.query.get('competitionId')));
  return `{origin}/app/outside/catalogue/${visit}`;
}

/** Partners where people exchange coins for real products, with a stand-in for the partners' catalogue. */
export const partners: Family = {
  visitors: {
    'GET /app/outside/catalogue/:visit': ({ world, param }) => {
      // The path names no company, so the search goes through all of them and the first member
      // with this visit wins.
      for (const instance of world.instances) {
        const member = instance.partner_members.find(({ visit }) => visit === param('visit'));
        if (!member) continue;
        // Looks in the instance where the member was found, because the member's user_id belongs
        // to that company's people.
        const { name } = findPerson(instance, member.user_id);
        const rewards = REWARDS.map(([reward, credits]) => `<li><b>${reward}</b>${credits} créditos</li>`);
        const title = 'Catálogo de recompensas';
        const html = `<!doctype html><html lang="pt-BR"><meta name="viewport" content="width=device-width"><title>${title}</title>
<style>${STYLE}</style><main><h1>${title}</h1>
<p>Olá, ${name.replace(/[<&]/g, '')}! Você tem ${member.credits} créditos.</p><ul>${rewards.join('')}</ul></main></html>`;
        return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } });
      }
      // Reached only when no company has a member with this visit.
      throw nothingFound();
    },
  },

  people: {
    'GET /api/:customerId/integrations/giftpremium/competitions/:competitionId/settings': (call) => {
      // An environment without partners counts as one with none enabled. Spreading undefined adds
      // nothing, so the answer is then just the flag set to false; otherwise the partner's
      // settings join the flag.
      const { giftpremium } = visitorOf(call, call.param('competitionId')).environment.partners ?? {};
      return { result: { is_gift_premium_enabled: giftpremium !== undefined, ...giftpremium } };
    },
    'GET /api/:customerId/integrations/conquistePontos/competitions/:competitionId/settings': (call) => {
      // Reports only whether the partner is present and leaves its settings out.
      const { conquistePontos } = visitorOf(call, call.param('competitionId')).environment.partners ?? {};
      return { result: { is_conquiste_pontos_enabled: conquistePontos !== undefined } };
    },
    'POST /api/:customerId/integrations/giftpremium/register': (call) => ({
      result: { data: { redirect_uri: register('giftpremium', call) } },
    }),
    'POST /api/:customerId/integrations/conquistePontos/register': (call) => ({
      result: { redirect_uri: register('conquistePontos', call) },
    }),
    'POST /api/:customerId/integrations/giftpremium/credits': (call) => {
      // Here the competition comes from the body, not from the path or query as in the other
      // routes.
      const { competition_id, coins } = call.body<{ competition_id?: unknown; coins?: unknown }>();
      transferCoins(visitorOf(call, competition_id), coins);
      return {};
    },
  },
};
