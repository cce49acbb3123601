import type { InstanceSettingId } from './settingIds';

/** Groups in which the types are offered, in this order, with the keys of their names. */
export const ACTIVITY_GROUPS = {
  liveOnlineClasses: 'vyx.admin.ActivityFormChoose.LiveOnlineClassesTab',
  content: 'vyx.admin.ActivityFormChoose.ContentTab',
  interactive: 'vyx.admin.ActivityFormChoose.InteractiveTab',
  questions: 'vyx.admin.ActivityFormChoose.QuestionsTab',
  practice: 'vyx.admin.ActivityFormChoose.PracticeTab',
  inPerson: 'vyx.admin.ActivityFormChoose.InPersonTab',
  others: 'vyx.admin.ActivityFormChoose.OthersTab',
};

export type ActivityGroup = keyof typeof ACTIVITY_GROUPS;

export interface ActivityTypeRow {
  /** without one, the type is not offered any more; activities of it go on */
  group?: ActivityGroup;
  icon: string | readonly [set: string, name: string];
  /** key of its name, or a name that is the same in every language */
  label: string;
  /** key of a few words about it */
  description?: string;
  /** switches the type off for a company, where it is off */
  setting?: InstanceSettingId;
}

/** The types of activity that the administration knows. */
const TYPES = {
  alura: { group: 'content', icon: 'custon_alura_icon', label: 'Alura', setting: 'enable_alura_activity' },
  live: {
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'vyx.admin.ActivityFormTitle.Live',
    setting: 'enable_live_activity',
  },
  externa: {
    group: 'others',
    icon: 'external-link-alt',
    label: 'vyx.admin.ActivityFormTitle.External',
    description: 'vyx.admin.ActivityTypeMetadata.ExternalActivity',
  },
  certificado: {
    group: 'others',
    icon: 'certificate',
    label: 'vyx.admin.ActivityFormTitle.Certificate',
    description: 'vyx.admin.ActivityTypeMetadata.Certificate',
    setting: 'enable_certificate_activity',
  },
  ludica_html: {
    group: 'others',
    icon: 'hat-wizard',
    label: 'vyx.admin.ActivityFormTitle.Ludica',
    description: 'vyx.admin.ActivityTypeMetadata.Customized',
  },
  scorm: {
    group: 'content',
    icon: 'box-open',
    label: 'vyx.admin.ActivityFormTitle.Scorm',
    description: 'vyx.admin.ActivityTypeMetadata.Scorm',
  },
  dissertativaPontuacao: {
    group: 'questions',
    icon: 'pen',
    label: 'vyx.admin.ActivityFormTitle.DissertativeScore',
    description: 'vyx.admin.ActivityTypeMetadata.Dissertative',
  },
  dissertativa: {
    group: 'questions',
    icon: 'pen',
    label: 'vyx.admin.ActivityFormTitle.Dissertative',
    description: 'vyx.admin.ActivityTypeMetadata.DissertativeWithModeration',
  },
  feedback: {
    group: 'others',
    icon: 'comments',
    label: 'vyx.admin.ActivityFormTitle.Feedback',
    setting: 'enable_feedback_activity',
  },
  formulario: {
    group: 'questions',
    icon: 'list',
    label: 'vyx.admin.ActivityFormTitle.Form',
    description: 'vyx.admin.ActivityTypeMetadata.Form',
  },
  informativo: {
    group: 'content',
    icon: 'images',
    label: 'vyx.admin.ActivityFormTitle.Informative',
    description: 'vyx.admin.ActivityTypeMetadata.Informative',
  },
  kordex: { group: 'interactive', icon: 'magic', label: 'vyx.admin.ActivityFormTitle.Kordex' },
  leitura_texto: {
    group: 'content',
    icon: 'book',
    label: 'vyx.admin.ActivityFormTitle.Reading',
    description: 'vyx.admin.ActivityTypeMetadata.Reading',
  },
  individualGoal: {
    group: 'others',
    icon: 'bullseye',
    label: 'vyx.admin.ActivityFormTitle.IndividualGoal',
    setting: 'enable_meta_activity',
  },
  microsoft_stream: {
    group: 'content',
    icon: 'video',
    label: 'Microsoft Stream',
    description: 'vyx.admin.ActivityTypeMetadata.Stream',
    setting: 'enable_microsoftStream_activity',
  },
  teams: {
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'Microsoft Teams',
    description: 'vyx.admin.ActivityTypeMetadata.Teams',
    setting: 'enable_teams_activity',
  },
  minigame: {
    group: 'interactive',
    icon: 'gamepad',
    label: 'vyx.admin.ActivityFormTitle.MiniGame',
    description: 'vyx.admin.ActivityTypeMetadata.MiniGame',
  },
  multipla_escolha: {
    group: 'questions',
    icon: 'check-square',
    label: 'vyx.admin.ActivityFormTitle.MultipleChoice',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleChoice',
  },
  multiplas_respostas: {
    group: 'questions',
    icon: 'check-square',
    label: 'vyx.admin.ActivityFormTitle.MultipleAnswer',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleAnswer',
  },
  pesquisaMultiplaEscolha: {
    group: 'questions',
    icon: 'poll-h',
    label: 'vyx.admin.ActivityFormTitle.MultipleChoiceSearch',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleChoiceSurvey',
  },
  pesquisaMultiplasRespostas: {
    group: 'questions',
    icon: 'poll-h',
    label: 'vyx.admin.ActivityFormTitle.MultipleAnswerSearch',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleResponseSurvey',
  },
  podcast: {
    group: 'content',
    icon: 'volume-up',
    label: 'vyx.admin.ActivityFormTitle.Podcast',
    description: 'vyx.admin.ActivityTypeMetadata.Podcast',
  },
  presencial: {
    group: 'inPerson',
    icon: 'map-marker',
    label: 'vyx.admin.ActivityFormTitle.Presential',
    description: 'vyx.admin.ActivityTypeMetadata.InPerson',
  },
  presencial_qrcode: {
    group: 'inPerson',
    icon: 'qrcode',
    label: 'vyx.admin.ActivityFormTitle.presentialQrCode',
    description: 'vyx.admin.ActivityTypeMetadata.QrCode',
  },
  acknowledgement: {
    group: 'others',
    icon: 'star',
    label: 'vyx.admin.ActivityFormTitle.Acknowledgement',
    setting: 'enable_acknowledgment_activity',
  },
  simulador: {
    group: 'interactive',
    icon: 'code-branch',
    label: 'vyx.admin.ActivityFormTitle.Simulator',
    description: 'vyx.admin.ActivityTypeMetadata.Simulator',
  },
  uploadAguarda: { icon: 'file-upload', label: 'vyx.admin.ActivityFormTitle.UploadModeration' },
  uploadPontuacao: {
    group: 'practice',
    icon: 'file-upload',
    label: 'vyx.admin.ActivityFormTitle.UploadWithoutModerationLabel',
    description: 'vyx.admin.ActivityTypeMetadata.PracticalActivity',
  },
  verdadeiro_falso: {
    group: 'questions',
    icon: 'check-circle',
    label: 'vyx.admin.ActivityFormTitle.TrueOrFalse',
    description: 'vyx.admin.ActivityTypeMetadata.TrueOrFalse',
  },
  video: {
    group: 'content',
    icon: 'video',
    label: 'vyx.admin.ActivityFormTitle.Video',
    description: 'vyx.admin.ActivityTypeMetadata.Video',
  },
  youtube: {
    group: 'content',
    icon: ['fab', 'youtube'],
    label: 'vyx.admin.ActivityFormTitle.Youtube',
    description: 'vyx.admin.ActivityTypeMetadata.Youtube',
  },
  vimeo: {
    group: 'content',
    icon: ['fab', 'vimeo'],
    label: 'vyx.admin.ActivityFormTitle.Vimeo',
    description: 'vyx.admin.ActivityTypeMetadata.Vimeo',
  },
  zoom: {
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'Zoom',
    description: 'vyx.admin.ActivityTypeMetadata.Zoom',
  },
} as const satisfies Record<string, ActivityTypeRow>;

export type ActivityTypeId = keyof typeof TYPES;

export const activityTypeTable: Record<ActivityTypeId, ActivityTypeRow> = TYPES;

/** Key of a type's name; a type that only the service knows has its id. */
export const activityTypeLabel = (id: string): string =>
  (activityTypeTable as Partial<Record<string, ActivityTypeRow>>)[id]?.label ?? id;
