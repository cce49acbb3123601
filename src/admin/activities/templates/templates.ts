import { defineLoad } from '~/core/loads/defineLoad';
import { MAX_TAKE } from '~/data/listConstants';
import type { SimulatorParameters } from '~/player/players/simulator/script';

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

/** A question as the editor of questionnaires keeps it, without the ids of what is stored. */
export interface FormTemplateQuestion {
  order: number;
  question: string;
  requiredQuestion: boolean;
  typeQuestion: 'escala' | 'dissertativa' | 'multipla_escolha';
  responsesAlternatives: { order: number; question: string; isCorrectQuestion: boolean }[];
  responsesScales: { from: number; to: string; question: string }[];
}

/** What a template holds, by the type of activity that it is for. */
export interface TemplateContents {
  simulador: SimulatorTemplate;
  formulario: FormTemplateQuestion[];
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
  formulario: {},
};

export const loadActivityTemplates = defineLoad({
  entity: 'activityTemplates',
  request: (customerId: string, activityTypeId: keyof TemplateContents) => ({
    url: `/${customerId}/activities/templates/activityType/${activityTypeId}`,
    params: { skip: 0, take: MAX_TAKE },
    shouldUseOfflineData: false,
  }),
});
