import type { Family } from '../kit/family';

/** The window in which a course runs asks whether whoever opened it may: everybody of the company, while signed in. */
export const courses: Family = {
  people: {
    'GET /api/:customerId/activities/scorm/authorize': () => ({ message: 'Autorizado.' }),
  },
};
