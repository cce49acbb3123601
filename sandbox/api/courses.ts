import type { Family } from '../kit/family';

/** The course window asks whether its viewer may open the course: all signed-in people of the company may. */
export const courses: Family = {
  people: {
    'GET /api/:customerId/activities/scorm/authorize': () => ({ message: 'Autorizado.' }),
  },
};
