import type { Family } from '../kit/family';
import { accountOf } from '../world/people';
import { nextId } from '../world/world';

const LAST_STAGE = 10;

/** How far an administrator came in the guided tour through the platform. */
export const onboarding: Family = {
  people: {
    'GET /api/:customerId/onboarding/getonboardingbyuser': ({ instance, person }) => ({
      result: accountOf(instance, person).onboarding,
    }),

    'GET /api/:customerId/onboarding/onboardingProgress': ({ instance, person }) => ({
      Etapas: accountOf(instance, person).onboarding.filter(({ visible }) => !visible).length >= LAST_STAGE,
      Usuarios: instance.people.length > 1,
      MISSAO: instance.environments.length > 0,
      Relatorio: false,
      Analytics: false,
      Email: false,
    }),

    'PUT /api/:customerId/onboarding/onboardingSave': ({ world, instance, person, query }) => {
      const stages = accountOf(instance, person).onboarding;
      const description = Number(query.get('description'));
      const progress = {
        current_step: Number(query.get('current')),
        total_step: Number(query.get('total')),
        visible: query.get('visible') === 'true',
      };
      const stage = stages.find((known) => known.description === description);
      if (stage) Object.assign(stage, progress);
      else stages.push({ onboarding_id: nextId(world), description, ...progress });
    },

    'PUT /api/:customerId/onboarding/onboardingChangeVisible': ({ instance, person, query }) => {
      for (const stage of accountOf(instance, person).onboarding) {
        stage.visible = query.get('visible') === 'true';
      }
    },
  },
};
