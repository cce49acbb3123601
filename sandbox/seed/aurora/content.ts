import { readActivities, readTraining } from '../activities';
import brewing from './content/brewing.md?raw';
import lessons from './content/lessons.md?raw';
import origin from './content/origin.md?raw';
import practice from './content/practice.md?raw';
import roast from './content/roast.md?raw';
import safety from './content/safety.md?raw';
import service from './content/service.md?raw';

const FOLDER = '{origin}/files/aurora/atividades';

const questions = readTraining([origin, roast, brewing, service, safety], 31_001, FOLDER, 1);

/** Titles of all sixty questions. */
export const QUESTION_TITLES = questions.map(({ title }) => title);

export const AURORA_ACTIVITIES = [
  ...questions,
  ...readActivities([lessons], 32_001, FOLDER),
  ...readActivities([practice], 33_001, FOLDER),
];
