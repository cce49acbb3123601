import type { Family } from '../kit/family';

/** The course player asks whether a person may open a course. All signed-in people of the company may. */
export const courses: Family = {
  people: {
    'GET /api/:customerId/activities/scorm/authorize': () => ({ message: 'Autorizado.' }),
  },
};
