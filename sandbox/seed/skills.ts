/*
 * Builds skills from short tuples, numbering them upwards from a given id.
 */
import type { Skill } from '../../src/admin/skills/skills';
import type { LanguageId } from '../../src/core/translation/languages';

/** Name and description in Portuguese, and in English if translated. */
type Texts = [name: string, description: string, englishName?: string, englishDescription?: string];

/**
 * The order matches that of the texts passed to `inLanguages`.
 */
const LANGUAGES: LanguageId[] = ['pt-BR', 'en-US'];

/**
 * Leaves out a missing or empty text, so an untranslated skill has one entry, in Portuguese.
 */
const inLanguages = (texts: (string | undefined)[]) =>
  texts.flatMap((text, place) => (text ? { language_id: LANGUAGES[place]!, text } : []));

/**
 * With `firstId` 10, three skills get ids 10, 11 and 12.
 */
export const demoSkills = (firstId: number, skills: Texts[]): Skill[] =>
  skills.map(([name, description, englishName, englishDescription], place) => ({
    skill_id: firstId + place,
    name_languages: inLanguages([name, englishName]),
    description_languages: inLanguages([description, englishDescription]),
    score: 1,
    skill_type_id: 'console',
    max_score: 0,
    status: true,
    visible: true,
  }));
