/*
 * Answers the activity editor's request for the ready-made templates of one activity type.
 * `template` builds the entries, `TEMPLATES` groups them by type, and the handler returns a page
 * of the group that the path names. The entries are constants, so the answer doesn't depend on the
 * company's data.
 */
import type { ActivityTypeId } from '../../src/data/activityTypeTable';
import type { Family } from '../kit/family';
import { pageOf } from '../kit/lists';

/**
 * `{origin}` has no dollar sign, so it stays in the address as literal text; only `picture` is
 * filled in, and it may include a folder.
 */
const template = (template_id: string, picture: string, description: string) => ({
  template_id,
  image_url: `{origin}/files/_system/activities/templates/${picture}`,
  description,
});

/**
 * Pictures and names of the ready-made activities that every company can copy. The application itself
 * contains their questions and scenes.
 */
const TEMPLATES: Partial<Record<ActivityTypeId, ReturnType<typeof template>[]>> = {
  formulario: [
    template('form_reaction_assessment_1', 'reaction1.png', 'Avaliação de reação – curta'),
    template('form_reaction_assessment_2', 'reaction2.png', 'Avaliação de reação – presencial'),
    template('form_reaction_assessment_3', 'reaction3.png', 'Avaliação de reação – online'),
    template('form_knowledge_assessment_1', 'knowledge1.png', 'Avaliação de conhecimento – 5 questões'),
    template('form_knowledge_assessment_2', 'knowledge2.png', 'Avaliação de conhecimento – 10 questões'),
  ],
  simulador: [
    template(
      'simulator_customer_service_1',
      'simulatorcustomerservice1/Cena01.jpg',
      'Atendimento ao cliente',
    ),
    template('simulator_feedback_1', 'simulatorfeedback1/Feedback_Cena01.png', 'Conversa de feedback'),
    template('simulator_sales_1', 'simulatorsales1/Argumentacao_Cena01.png', 'Argumentação de vendas'),
  ],
};

/**
 * A type without templates gives an empty list to page through, not an error.
 */
export const activityTemplates: Family = {
  editors: {
    'activity/edit': {
      'GET /api/:customerId/activities/templates/activityType/:typeId': ({ param, query }) =>
        pageOf(TEMPLATES[param('typeId') as ActivityTypeId] ?? [], query, ['description']),
    },
  },
};
