/*
 * Stores how far each administrator has come in the guided tour and derives completion flags from
 * it. The save route writes one entry per stage to the account, and the progress route reads those
 * entries through haveSeen. The email flag comes from the person instead.
 */
import type { Family } from '../kit/family';
import { type Account, accountOf } from '../world/people';
import { nextId } from '../world/world';

/** Whether an administrator has completed all given stages of the guided tour. */
function haveSeen({ onboarding }: Account, ...stages: number[]): boolean {
  // 3 of 3 steps counts as seen, 2 of 3 doesn't. Without the test for a positive total, 0 of 0
  // would count too.
  const seen = onboarding.filter(
    ({ current_step, total_step }) => total_step > 0 && current_step >= total_step,
  );
  return stages.every((stage) => seen.some(({ description }) => description === stage));
}

/** Progress of administrators in the guided tour. */
export const onboarding: Family = {
  people: {
    'GET /api/:customerId/onboarding/getonboardingbyuser': ({ instance, person }) => ({
      result: accountOf(instance, person).onboarding,
    }),

    'GET /api/:customerId/onboarding/onboardingProgress': ({ instance, person }) => {
      const account = accountOf(instance, person);
      return {
        Etapas: haveSeen(account, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10),
        Usuarios: haveSeen(account, 8),
        MISSAO: haveSeen(account, 2),
        Relatorio: haveSeen(account, 9),
        Analytics: haveSeen(account, 10),
        Email: person.is_email_confirmed,
      };
    },

    'PUT /api/:customerId/onboarding/onboardingSave': ({ world, instance, person, query }) => {
      const stages = accountOf(instance, person).onboarding;
      // A missing parameter becomes 0, because Number(null) is 0.
      const description = Number(query.get('description'));
      const progress = {
        current_step: Number(query.get('current')),
        total_step: Number(query.get('total')),
        visible: query.get('visible') === 'true',
      };
      // Looks for an existing entry first, so saving a stage again updates it and keeps its
      // onboarding_id. A new id is drawn only for a stage not yet stored.
      const stage = stages.find((known) => known.description === description);
      if (stage) Object.assign(stage, progress);
      else stages.push({ onboarding_id: nextId(world), description, ...progress });
    },

    'PUT /api/:customerId/onboarding/onboardingChangeVisible': ({ instance, person, query }) => {
      // Applies one value to all of the person's stages; anything but "true" hides them.
      for (const stage of accountOf(instance, person).onboarding) {
        stage.visible = query.get('visible') === 'true';
      }
    },
  },
};
