/*
 * Lets editors with the `wiki/edit` right add, change and delete the types and subjects of the
 * question board. Both lists share the same code: `add`, `change` and `remove` take the name of a
 * list and return the handler for it, and `LISTS` supplies the id field that differs between them.
 */
import { pick } from 'es-toolkit';
import { type Call, Created, type Family } from '../kit/family';
import { nothingFound, refuse } from '../kit/refusal';
import type { Board } from '../world/board';
import { nextId } from '../world/world';

/** The question board's lists of topics, each with the name of its id field. */
const LISTS = { types: 'wiki_type_id', subjects: 'wiki_subject_id' } as const;
type List = keyof typeof LISTS;
type Topic = Board[List][number];

/**
 * `sent` drops whatever else a request contains, so an id in the body can't replace the topic's
 * own.
 */
const FIELDS = ['name', 'emails', 'status', 'order', 'languages', 'competition_id'] as const;

const topicsOf = ({ instance }: Call, list: List) => instance.board[list] as Topic[];
const idOf = (topic: Topic, list: List) => (topic as unknown as Record<string, number>)[LISTS[list]];

function sent({ body }: Call) {
  const topic = pick(body<Topic>(), [...FIELDS]);
  if (!topic.name?.trim()) throw refuse(400, 'Informe o nome.');
  return topic;
}

function named(call: Call, list: List): Topic {
  const topic = topicsOf(call, list).find((one) => String(idOf(one, list)) === call.param('topicId'));
  if (!topic) throw nothingFound();
  return topic;
}

const add = (list: List) => (call: Call) => {
  const id = { [LISTS[list]]: nextId(call.world) };
  // If `sent` refuses the name, nothing is added, because the argument is built before `push`
  // runs.
  topicsOf(call, list).push({ ...sent(call), ...id } as Topic);
  return new Created(id);
};

const change = (list: List) => (call: Call) => {
  // Fields that the request leaves out keep their values, but the name has to be sent each time.
  Object.assign(named(call, list), sent(call));
};

/** Deletes a topic, but keeps the questions about it. */
const remove = (list: List) => (call: Call) => {
  const topics = topicsOf(call, list);
  // `named` throws for an unknown id, so `indexOf` can't return -1 here, which would make `splice`
  // remove the last topic.
  topics.splice(topics.indexOf(named(call, list)), 1);
};

export const boardTopics: Family = {
  editors: {
    'wiki/edit': {
      'POST /api/:customerId/wikiTypes': add('types'),
      'PUT /api/:customerId/wikiTypes/:topicId': change('types'),
      'DELETE /api/:customerId/wikiTypes/:topicId': remove('types'),
      'POST /api/:customerId/wikiSubjects': add('subjects'),
      'PUT /api/:customerId/wikiSubjects/:topicId': change('subjects'),
      'DELETE /api/:customerId/wikiSubjects/:topicId': remove('subjects'),
    },
  },
};
