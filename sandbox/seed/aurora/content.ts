/*
 * Reads Markdown texts, imported raw as strings, into one flat list of activities. Training
 * questions are read first and kept apart, because their titles are also exported on their own.
 * Films then pass through withStory and courses through withGame, which fill in the simulator and
 * the games.
 */
import type { Activity } from '../../world/activities';
import { readActivities, readTraining } from '../activities';
import brewing from './content/brewing.md?raw';
import courses from './content/courses.md?raw';
import films from './content/films.md?raw';
import lessons from './content/lessons.md?raw';
import origin from './content/origin.md?raw';
import practice from './content/practice.md?raw';
import roast from './content/roast.md?raw';
import safety from './content/safety.md?raw';
import service from './content/service.md?raw';
import { withGame } from './game';
import { CUSTOMER_STORY } from './story';

const FOLDER = '{origin}/files/aurora/atividades';

const questions = readTraining([origin, roast, brewing, service, safety], 31_001, FOLDER, 1);

export const QUESTION_TITLES = questions.map(({ title }) => title);

/**
 * Only a 'simulador' gets the story. It is put on a shallow copy, replacing the parameters that
 * were read, and any other film is returned as the same object.
 */
const withStory = (activity: Activity) =>
  activity.activity_type.activity_type_id === 'simulador'
    ? { ...activity, parameters: CUSTOMER_STORY }
    : activity;

export const AURORA_ACTIVITIES = [
  ...questions,
  ...readActivities([lessons], 32_001, FOLDER),
  ...readActivities([practice], 33_001, FOLDER),
  ...readActivities([films], 34_001, FOLDER).map(withStory),
  ...readActivities([courses], 35_001, FOLDER).map(withGame),
];
