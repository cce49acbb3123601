/*
 * Lets administrators list and read a company's skills, and editors create, change and delete
 * them. Everything works directly on `instance.skills`. Request bodies pass through `kept` before
 * they reach a stored skill, and the id is set last, so that a body can't change it.
 */
import type { Skill } from '../../src/admin/skills/skills';
import { type Call, Created, type Family } from '../kit/family';
import { pageOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { nextId } from '../world/world';

function named({ instance, param }: Call): Skill {
  const skill = instance.skills.find(({ skill_id }) => String(skill_id) === param('skillId'));
  if (!skill) throw nothingFound();
  return skill;
}

/** Removes fields that clients send twice: `name` and `description` also come with a language. */
const kept = ({ body }: Call) => {
  // `customerId` goes too, because it belongs to the route and not to the skill.
  const { name, description, customerId, ...skill } = body<Record<string, unknown>>();
  return skill as Partial<Skill>;
};

/** Skills in which a company's learners collect points. */
export const skills: Family = {
  administrators: {
    'GET /api/:customerId/skills': ({ instance, query }) => {
      // Joins the names in all languages into one temporary field that `pageOf` can search. The
      // line break keeps a search from matching across the end of one name and the start of the
      // next. The field is removed again before the answer.
      const searchable = instance.skills.map((skill) => ({
        ...skill,
        names: skill.name_languages.map(({ text }) => text).join('\n'),
      }));
      const { count, results } = pageOf(searchable, query, ['skill_id', 'names']);
      if (count === 0) throw nothingFound();
      return { count, results: results.map(({ names, ...skill }) => skill) };
    },
    'GET /api/:customerId/skills/:skillId': (call) => ({ result: named(call) }),
  },

  editors: {
    'skill/edit': {
      'POST /api/:customerId/skills': (call) => {
        const skill_id = nextId(call.world);
        // The order of the spread counts: a sent `max_score` replaces the default of 0, while the
        // new `skill_id` replaces a sent one.
        call.instance.skills.push({ max_score: 0, ...kept(call), skill_id } as Skill);
        return new Created({ skill_id });
      },
      'PUT /api/:customerId/skills/:skillId': (call) => {
        const skill = named(call);
        // Fields that the body leaves out keep their stored values.
        Object.assign(skill, kept(call), { skill_id: skill.skill_id });
      },
      'DELETE /api/:customerId/skills': ({ instance, query }) => {
        // Ids come as one text such as `5,9` and are compared as text. Without the parameter
        // nothing is removed, and unknown ids are ignored.
        const ids = query.get('skillIds')?.split(',') ?? [];
        instance.skills = instance.skills.filter(({ skill_id }) => !ids.includes(String(skill_id)));
      },
    },
  },
};
