/*
 * Reads the company's activities from Markdown, with questions numbered from 51001 and lessons
 * from 52001.
 */
import { readActivities, readTraining } from '../activities';
import delivery from './content/delivery.md?raw';
import lessons from './content/lessons.md?raw';
import road from './content/road.md?raw';
import warehouse from './content/warehouse.md?raw';

const FOLDER = '{origin}/files/veloz/atividades';

const questions = readTraining([road, warehouse, delivery], 51_001, FOLDER, 21);

/**
 * Leaves out the lessons, so tracks built from these titles contain questions only.
 */
export const QUESTION_TITLES = questions.map(({ title }) => title);

export const VELOZ_ACTIVITIES = [...questions, ...readActivities([lessons], 52_001, FOLDER)];
