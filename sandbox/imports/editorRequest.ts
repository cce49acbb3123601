import { activities } from '../api/activities';
import { editedPeople } from '../api/editedPeople';
import { exemptions } from '../api/exemptions';
import { groups } from '../api/groups';
import { roundActivities } from '../api/roundActivities';
import { roundRecords } from '../api/roundRecords';
import { selfRegistration } from '../api/selfRegistration';
import { userRecords } from '../api/userRecords';
import { checkRight } from '../kit/dispatch';
import { type Call, Created } from '../kit/family';
import { nothingFound } from '../kit/refusal';
import { createRouter } from '../kit/router';
import { labels } from '../legacy/labels';
import type { ImportCall } from './importType';

/** Requests that imports can send through `editorRequest`. */
const findRoute = createRouter([
  activities,
  editedPeople,
  exemptions,
  groups,
  labels,
  roundActivities,
  roundRecords,
  selfRegistration,
  userRecords,
]);

/**
 * Returns a function that sends the same requests as the administration's forms, on behalf of the person who
 * imports. Imports thus need the same rights as the forms.
 */
export const editorRequest =
  (call: Omit<ImportCall, 'ask'>): ImportCall['ask'] =>
  async (asked, body) => {
    const [method = '', path = ''] = asked.split(' ');
    const address = new URL(path, `http://sandbox/api/${call.instance.customer_id}/`);
    const route = findRoute(method, address.pathname);
    if (!route) throw nothingFound();
    checkRight(route.access, call.instance, call.person);
    const answer = await route.handle({
      ...call,
      param: (name) => route.params[name] ?? '',
      query: address.searchParams,
      request: new Request(address, { method }),
      body: () => body,
    } as Call);
    return answer instanceof Created ? answer.body : answer;
  };
