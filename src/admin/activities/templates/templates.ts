import { defineLoad } from '~/core/loads/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import type { SimulatorParameters } from '~/player/players/simulator/script';
import type { QuestionValues } from '../activityValues';

/** A ready-made activity that the service offers a company. Its content is built in, under the same id. */
export interface ActivityTemplate {
  templateId: string;
  imageUrl: string;
  description: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    activityTemplates: ListBody<ActivityTemplate>;
  }
}

export interface SimulatorTemplate {
  /** introduces the story */
  track: { statement: string };
  params: SimulatorParameters;
}

type Choice = QuestionValues['form_choices'][number];

/** A question of a questionnaire, without the ids of what is stored. */
export interface TemplateQuestion extends Omit<QuestionValues, 'form_question_id' | 'form_choices'> {
  form_choices: Omit<Choice, 'form_choice_id'>[];
}

/** What a template holds, by the type of activity that it is for. */
export interface TemplateContents {
  simulador: SimulatorTemplate;
  formulario: TemplateQuestion[];
}

type ContentFile<Content> = () => Promise<{ default: Content }>;

/** Each is fetched when it is chosen. */
export const builtInActivityTemplates: {
  [Type in keyof TemplateContents]: Record<string, ContentFile<TemplateContents[Type]>>;
} = {
  simulador: {
    simulator_customer_service_1: () => import('./customerServiceStory'),
    simulator_feedback_1: () => import('./feedbackStory'),
    simulator_sales_1: () => import('./salesStory'),
  },
  formulario: {
    form_reaction_assessment_1: () => import('./questionnaires/reaction1'),
    form_reaction_assessment_2: () => import('./questionnaires/reaction2'),
    form_reaction_assessment_3: () => import('./questionnaires/reaction3'),
    form_knowledge_assessment_1: () => import('./questionnaires/knowledge1'),
    form_knowledge_assessment_2: () => import('./questionnaires/knowledge2'),
  },
};

export const loadActivityTemplates = defineLoad({
  entity: 'activityTemplates',
  request: (customerId: string, activityTypeId: keyof TemplateContents) => ({
    url: `/${customerId}/activities/templates/activityType/${activityTypeId}`,
    params: { skip: 0, take: MAX_TAKE },
    shouldUseOfflineData: false,
  }),
});
