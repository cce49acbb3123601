/*
 * Serves the activity categories kept in the `question_groups` array of an instance. Reading skips
 * rows with a falsy `status` and adds a `name` worked out for the requested language. Writing goes
 * straight to the stored rows, and the id comes from the server, not from the body.
 */
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import type { QuestionGroup } from '../world/learning';
import { nextId } from '../world/world';

type Sent = Omit<QuestionGroup, 'question_group_id'>;

/** A category of activities with its name in the requested language, or in the category's first language. */
function named({ label, ...group }: QuestionGroup, language: string | null) {
  const texts = label.languages;
  // If the label has pt and en and the request asks for fr, `find` gives undefined and the first
  // entry supplies the name. The list therefore needs at least one entry.
  const { text } = texts.find(({ language_id }) => language_id === language) ?? texts[0]!;
  return { ...group, label, name: text };
}

function change({ instance, param, body }: Call) {
  const group = instance.question_groups.find(
    ({ question_group_id }) => String(question_group_id) === param('questionGroupId'),
  );
  if (!group) throw nothingFound();
  // The stored id comes last so that an id in the body can't replace it. The merge is shallow: a
  // sent `label` replaces the whole old one.
  Object.assign(group, body<Sent>(), { question_group_id: group.question_group_id });
}

/** Categories from which modules draw activities. `status` is false for deleted ones. */
export const questionGroups: Family = {
  administrators: {
    'GET /api/:customerId/questionGroups': ({ instance, query }) =>
      listOf(
        instance.question_groups
          .filter(({ status }) => status)
          .map((group) => named(group, query.get('languageId'))),
      ),
  },
  editors: {
    'round/all': {
      'POST /api/:customerId/questionGroups': ({ world, instance, body }) => {
        const question_group_id = nextId(world);
        instance.question_groups.push({ ...body<Sent>(), question_group_id });
        return new Created({ question_group_id });
      },
      'PUT /api/:customerId/questionGroups/:questionGroupId': change,
    },
  },
};
