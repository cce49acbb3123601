/*
 * Reads, creates and changes the two legal texts of a company, each kept as a single record on the
 * instance under its own name. The handlers are made by functions that take this name, so both
 * texts follow the same rules. The terms of use have one more effect: new wording resets the
 * acceptance of all people in the company.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family, type VisitorCall } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import { nextId } from '../world/world';

/** Texts of which a company has only one, with the fields that editors can change. */
const TEXTS = {
  acceptance_term: ['acceptance_term_text', 'status'],
  privacy_policy: ['banner_text', 'policy_text', 'time_to_show_banner', 'status'],
} as const;
type Name = keyof typeof TEXTS;

/**
 * Gives "acceptance_term_id" for "acceptance_term". The literal type lets callers use the result
 * as a known key.
 */
const idOf = <Of extends Name>(name: Of) => `${name}_id` as const;

const stored = (name: Name) => (call: VisitorCall) => {
  const text = call.instance[name];
  if (!text) throw nothingFound();
  return { result: { ...text, customer_id: call.instance.customer_id } };
};

/**
 * Takes over only the fields in `TEXTS`, so a request can't replace ids, dates or the company.
 * Fields that aren't sent are left out.
 */
const written = ({ body }: Call, name: Name) => pick(body<Record<string, unknown>>(), [...TEXTS[name]]);

/** People have to accept new terms of use, also if they have accepted earlier ones. */
function askAgain({ instance }: Call) {
  for (const person of instance.people) person.acceptance_term = false;
}

const create = (name: Name) => (call: Call) => {
  const { instance, world, clock } = call;
  // A second text is refused; an existing one has to be changed with its id.
  if (instance[name]) throw refuse(400, 'Esta empresa já tem este texto.');
  const now = clock.now().toISOString();
  const id = nextId(world);
  const record = { ...written(call, name), [idOf(name)]: id, customer_id: instance.customer_id };
  // Both dates start out equal; later changes only move `last_update_date`.
  Object.assign(instance, { [name]: { ...record, registration_date: now, last_update_date: now } });
  if (name === 'acceptance_term') askAgain(call);
  return new Created({ [idOf(name)]: id });
};

const change = (name: Name) => (call: Call) => {
  const text = call.instance[name];
  const id = text && (text as unknown as Record<string, unknown>)[idOf(name)];
  // The id has to be that of the current text, compared as a string because it comes from the
  // path.
  if (!text || String(id) !== call.param('textId')) throw nothingFound();
  const changes = written(call, name);
  const { acceptance_term_text: terms } = changes;
  // Has to run before the assignment below, after which old and new terms would be equal. A change
  // of the status alone doesn't ask people again, nor does a privacy policy, whose fields don't
  // include the terms.
  if (terms !== undefined && terms !== call.instance.acceptance_term?.acceptance_term_text) askAgain(call);
  Object.assign(text, changes, { last_update_date: call.clock.now().toISOString() });
};

/** Terms of use and privacy policy. */
export const legalTexts: Family = {
  visitors: { 'GET /api/:customerId/privacyPolicy': stored('privacy_policy') },
  people: { 'GET /api/:customerId/AcceptanceTerms': stored('acceptance_term') },
  editors: {
    EditAcceptanceTerm: {
      'POST /api/:customerId/AcceptanceTerms/': create('acceptance_term'),
      'PUT /api/:customerId/acceptanceTerms/:textId': change('acceptance_term'),
    },
    EditPrivacyPolicy: {
      'POST /api/:customerId/privacyPolicy/': create('privacy_policy'),
      'PUT /api/:customerId/privacyPolicy/:textId': change('privacy_policy'),
    },
  },
};
