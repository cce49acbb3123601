import type { ActivityTypeId } from '../../src/data/activityTypeTable';
import type { ProviderCourse } from '../../src/player/players/course/courseProvider';
import { readDateText } from '../kit/serviceDates';
import type { Activity } from './activities';
import type { Instance } from './instance';
import {
  acceptAll,
  type Marker,
  markByHand,
  markChoice,
  markChoices,
  markCode,
  markForm,
  markStatements,
  readPercentage,
} from './marking';
import { findMinigame } from './minigames';
import { readAt } from './readerCopies';

/** An activity as its editor sends it. */
export interface SentActivity extends Partial<Activity> {
  skills_activities?: { skill_id: number }[];
  /** Course chosen from an outside provider. */
  course?: ProviderCourse;
}

interface TypeRules {
  /**
   * Calculates which part of the points an answer earns. Without `mark`, the answer itself is a percentage.
   */
  mark?: Marker;
  needsRightAnswer?: boolean;
  /** Converts fields that the editor sends in another format than the service stores. */
  read?: (sent: SentActivity) => SentActivity;
  /**
   * Returns the type of an activity. Only needed for types that differ in a single field, such as the two
   * kinds of upload.
   */
  typeOf?: (activity: SentActivity) => ActivityTypeId;
  /** Address that learners open, if it is not the activity's `file` or `url`. `userId` is the learner's. */
  address?: (activity: Activity, instance: Instance, userId?: number) => string;
}

/** Editors send dates as dd/MM/yyyy; the service stores ISO dates. */
const momentOf = (text: string) => (text.includes('/') ? readDateText(text).toISOString() : text);

const withMoments = <Meeting extends { start_date: string; end_date: string }>(
  meeting: Meeting | undefined,
) =>
  meeting && { ...meeting, start_date: momentOf(meeting.start_date), end_date: momentOf(meeting.end_date) };

const upload: TypeRules = {
  typeOf: ({ automatic }) => (automatic ? 'uploadPontuacao' : 'uploadAguarda'),
};

/** Special rules for saving and playing an activity. Types without special rules are left out. */
export const TYPE_RULES: Partial<Record<ActivityTypeId, TypeRules>> = {
  uploadAguarda: { ...upload, mark: markByHand },
  uploadPontuacao: upload,
  leitura_texto: {
    address: (activity, instance, userId) =>
      userId ? readAt(instance, activity, userId) : (activity.file ?? ''),
  },
  vimeo: { address: ({ video_id }) => String(video_id ?? '') },
  ludica_html: {
    address: ({ activity_id, file }, { customer_id }) =>
      file ? `{origin}/files/${customer_id}/atividades/atividade${activity_id}/${file}` : '',
  },
  minigame: { address: ({ minigame_id }) => findMinigame(minigame_id)?.file ?? '' },
  multipla_escolha: { needsRightAnswer: true, mark: markChoice },
  multiplas_respostas: { needsRightAnswer: true, mark: markChoices },
  verdadeiro_falso: { mark: markStatements },
  pesquisaMultiplaEscolha: { mark: acceptAll },
  pesquisaMultiplasRespostas: { mark: acceptAll },
  formulario: { mark: markForm },
  dissertativa: { mark: markByHand },
  dissertativaPontuacao: { mark: acceptAll },
  presencial_qrcode: { mark: markCode },
  teams: {
    read: (sent) => ({ ...sent, teams_activity: withMoments(sent.teams_activity) }),
  },
  zoom: {
    read: (sent) => ({ ...sent, zoom_activity: withMoments(sent.zoom_activity) }),
  },
  alura: {
    read: ({ course, ...sent }) => ({
      ...(course && {
        title: course.name,
        statement: `${course.subcategory}, ${course.difficulty.toLowerCase()}: ${course.workload} horas.`,
        workload: course.workload * 60,
        image: course.image,
        url: course.url,
        parameters: String(course.id),
      }),
      ...sent,
    }),
  },
};

export const markAnswer = (activity: Activity, text: string) =>
  (TYPE_RULES[activity.activity_type.activity_type_id]?.mark ?? readPercentage)(text, activity);
