import { defineLoad } from '~/core/requests/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import type { SimulatorParameters } from '~/player/players/simulator/script';
import type { QuestionValues } from '../activityValues';

/**
 * A ready-made activity that the service offers to a company. This application contains the content of some
 * templates, under the same id.
 */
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
  /** contains the text that introduces the story to learners */
  track: { statement: string };
  params: SimulatorParameters;
}

type Choice = QuestionValues['form_choices'][number];

/** A question of a questionnaire, without the ids that only stored questions have. */
export interface TemplateQuestion extends Omit<QuestionValues, 'form_question_id' | 'form_choices'> {
  form_choices: Omit<Choice, 'form_choice_id'>[];
}

/** The content of a template, by type of activity. */
export interface TemplateContents {
  simulador: SimulatorTemplate;
  formulario: TemplateQuestion[];
}

type ContentFile<Content> = () => Promise<{ default: Content }>;

/** Files with the content of templates, loaded once people choose one. */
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
