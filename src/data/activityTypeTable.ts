/*
 * Describes each type of activity in one constant table and answers questions about a type from
 * its id. The ids and names that the compiler accepts are derived from the table's own keys and
 * rows, so a new row extends them without a second list. Ids coming from outside pass through one
 * guard first, and the lookups for kind and label fall back when the guard rejects an id. The same
 * rows also link a type to its tab in the dialog, to the company setting that allows it and to the
 * service's address. Nothing here changes at run time, so the functions can be called in any
 * order.
 */
import type { InstanceSettingId } from './settingIds';

/** Tabs of the dialog that offers activity types, in this order, with the label keys of their names. */
export const ACTIVITY_GROUPS = {
  liveOnlineClasses: 'vyx.admin.ActivityFormChoose.LiveOnlineClassesTab',
  content: 'vyx.admin.ActivityFormChoose.ContentTab',
  interactive: 'vyx.admin.ActivityFormChoose.InteractiveTab',
  questions: 'vyx.admin.ActivityFormChoose.QuestionsTab',
  practice: 'vyx.admin.ActivityFormChoose.PracticeTab',
  inPerson: 'vyx.admin.ActivityFormChoose.InPersonTab',
  others: 'vyx.admin.ActivityFormChoose.OthersTab',
};

/**
 * Derived from the keys above, so a tab added there can be used as a row's `group` at once, while
 * renaming or removing one makes the rows that still use the old key fail to compile.
 */
export type ActivityGroup = keyof typeof ACTIVITY_GROUPS;

/**
 * The texts by which one type is known differ from each other and can't be swapped: the id is the
 * key in the table, `name` serves the form and the store, `path` serves the address. For the id
 * `leitura_texto` they are `Reading` and `textWithUpload`. Even close spellings differ:
 * `individualGoal` has the path `recurrent` but the round kind `recurrents`. A missing optional
 * property has a meaning of its own, for example no `setting` means that the row names no switch
 * on which the type depends.
 */
export interface ActivityTypeRow {
  /**
   * used in the style class of the type's editor, in the form's name, and in the name of its data in the
   * store
   */
  name: string;
  /** a type without a group is no longer offered for new activities; existing ones keep working */
  group?: ActivityGroup;
  /**
   * A plain string names an icon of the default set; a pair names the set first, as in `['fab',
   * 'youtube']` for the brand icons of Font Awesome. The pair has to be `readonly`, because `as
   * const` on the table makes its arrays read-only and they would not fit a mutable tuple.
   */
  icon: string | readonly [set: string, name: string];
  /** label key, or a name that is the same in every language */
  label: string;
  /** label key */
  description?: string;
  /** setting that must be on for the company to use this type */
  setting?: InstanceSettingId;
  /** end of the service's address for activities of this type */
  path: string;
  /** kind of module, for types whose activity must be the only one in a module */
  roundKind?: 'recurrents' | 'feedbacks' | 'acknowledgements';
}

/**
 * The keys are the type ids, and they also become part of the learners' label keys, so renaming
 * one changes more than this table. `as const` keeps each `name` as a literal type, and
 * `satisfies` checks the rows without widening them: a misspelt group or setting id is a compile
 * error here. `uploadAguarda` and `uploadPontuacao` share the name `ModeratedUpload` and are told
 * apart by id and path; the first has no group, so it is kept for existing activities alone.
 */
const TYPES = {
  alura: {
    name: 'Alura',
    path: 'alura',
    group: 'content',
    icon: 'graduation-cap',
    label: 'Alura',
    setting: 'enable_alura_activity',
  },
  live: {
    name: 'Live',
    path: 'live',
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'vyx.admin.ActivityFormTitle.Live',
    setting: 'enable_live_activity',
  },
  externa: {
    name: 'External',
    path: 'external',
    group: 'others',
    icon: 'external-link-alt',
    label: 'vyx.admin.ActivityFormTitle.External',
    description: 'vyx.admin.ActivityTypeMetadata.ExternalActivity',
  },
  certificado: {
    name: 'Certificate',
    path: 'certificate',
    group: 'others',
    icon: 'certificate',
    label: 'vyx.admin.ActivityFormTitle.Certificate',
    description: 'vyx.admin.ActivityTypeMetadata.Certificate',
    setting: 'enable_certificate_activity',
  },
  ludica_html: {
    name: 'LudicHtml',
    path: 'ludicHtml',
    group: 'others',
    icon: 'hat-wizard',
    label: 'vyx.admin.ActivityFormTitle.Ludica',
    description: 'vyx.admin.ActivityTypeMetadata.Customized',
  },
  scorm: {
    name: 'Scorm',
    path: 'scorm',
    group: 'content',
    icon: 'box-open',
    label: 'vyx.admin.ActivityFormTitle.Scorm',
    description: 'vyx.admin.ActivityTypeMetadata.Scorm',
  },
  dissertativaPontuacao: {
    name: 'AutomaticDissertative',
    path: 'automaticDissertative',
    group: 'questions',
    icon: 'pen',
    label: 'vyx.admin.ActivityFormTitle.DissertativeScore',
    description: 'vyx.admin.ActivityTypeMetadata.Dissertative',
  },
  dissertativa: {
    name: 'Dissertative',
    path: 'dissertative',
    group: 'questions',
    icon: 'pen',
    label: 'vyx.admin.ActivityFormTitle.Dissertative',
    description: 'vyx.admin.ActivityTypeMetadata.DissertativeWithModeration',
  },
  feedback: {
    name: 'Feedback',
    path: 'feedbacks',
    roundKind: 'feedbacks',
    group: 'others',
    icon: 'comments',
    label: 'vyx.admin.ActivityFormTitle.Feedback',
    setting: 'enable_feedback_activity',
  },
  formulario: {
    name: 'Form',
    path: 'form',
    group: 'questions',
    icon: 'list',
    label: 'vyx.admin.ActivityFormTitle.Form',
    description: 'vyx.admin.ActivityTypeMetadata.Form',
  },
  informativo: {
    name: 'Informative',
    path: 'informative',
    group: 'content',
    icon: 'images',
    label: 'vyx.admin.ActivityFormTitle.Informative',
    description: 'vyx.admin.ActivityTypeMetadata.Informative',
  },
  kordex: {
    name: 'Kordex',
    path: 'kordex',
    group: 'interactive',
    icon: 'magic',
    label: 'vyx.admin.ActivityFormTitle.Kordex',
  },
  leitura_texto: {
    name: 'Reading',
    path: 'textWithUpload',
    group: 'content',
    icon: 'book',
    label: 'vyx.admin.ActivityFormTitle.Reading',
    description: 'vyx.admin.ActivityTypeMetadata.Reading',
  },
  individualGoal: {
    name: 'IndividualGoal',
    path: 'recurrent',
    roundKind: 'recurrents',
    group: 'others',
    icon: 'bullseye',
    label: 'vyx.admin.ActivityFormTitle.IndividualGoal',
    setting: 'enable_meta_activity',
  },
  microsoft_stream: {
    name: 'MicrosoftStream',
    path: 'microsoftStream',
    group: 'content',
    icon: 'video',
    label: 'Microsoft Stream',
    description: 'vyx.admin.ActivityTypeMetadata.Stream',
    setting: 'enable_microsoftStream_activity',
  },
  teams: {
    name: 'Teams',
    path: 'teams',
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'Microsoft Teams',
    description: 'vyx.admin.ActivityTypeMetadata.Teams',
    setting: 'enable_teams_activity',
  },
  minigame: {
    name: 'Minigame',
    path: 'minigame',
    group: 'interactive',
    icon: 'gamepad',
    label: 'vyx.admin.ActivityFormTitle.MiniGame',
    description: 'vyx.admin.ActivityTypeMetadata.MiniGame',
  },
  multipla_escolha: {
    name: 'MultipleChoice',
    path: 'multipleChoice',
    group: 'questions',
    icon: 'check-square',
    label: 'vyx.admin.ActivityFormTitle.MultipleChoice',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleChoice',
  },
  multiplas_respostas: {
    name: 'MultipleAnswers',
    path: 'multiplesAnswers',
    group: 'questions',
    icon: 'check-square',
    label: 'vyx.admin.ActivityFormTitle.MultipleAnswer',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleAnswer',
  },
  pesquisaMultiplaEscolha: {
    name: 'MultipleChoiceSearch',
    path: 'multipleChoiceSearch',
    group: 'questions',
    icon: 'poll-h',
    label: 'vyx.admin.ActivityFormTitle.MultipleChoiceSearch',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleChoiceSurvey',
  },
  pesquisaMultiplasRespostas: {
    name: 'MultipleAnswersSearch',
    path: 'multiplesAnswersSearch',
    group: 'questions',
    icon: 'poll-h',
    label: 'vyx.admin.ActivityFormTitle.MultipleAnswerSearch',
    description: 'vyx.admin.ActivityTypeMetadata.MultipleResponseSurvey',
  },
  podcast: {
    name: 'Podcast',
    path: 'podcast',
    group: 'content',
    icon: 'volume-up',
    label: 'vyx.admin.ActivityFormTitle.Podcast',
    description: 'vyx.admin.ActivityTypeMetadata.Podcast',
  },
  presencial: {
    name: 'Inperson',
    path: 'inperson',
    group: 'inPerson',
    icon: 'map-marker',
    label: 'vyx.admin.ActivityFormTitle.Presential',
    description: 'vyx.admin.ActivityTypeMetadata.InPerson',
  },
  presencial_qrcode: {
    name: 'QrcodeInperson',
    path: 'qrcodeInperson',
    group: 'inPerson',
    icon: 'qrcode',
    label: 'vyx.admin.ActivityFormTitle.presentialQrCode',
    description: 'vyx.admin.ActivityTypeMetadata.QrCode',
  },
  acknowledgement: {
    name: 'Acknowledgement',
    path: 'acknowledgement',
    roundKind: 'acknowledgements',
    group: 'others',
    icon: 'star',
    label: 'vyx.admin.ActivityFormTitle.Acknowledgement',
    setting: 'enable_acknowledgment_activity',
  },
  simulador: {
    name: 'Simulator',
    path: 'simulator',
    group: 'interactive',
    icon: 'code-branch',
    label: 'vyx.admin.ActivityFormTitle.Simulator',
    description: 'vyx.admin.ActivityTypeMetadata.Simulator',
  },
  uploadAguarda: {
    name: 'ModeratedUpload',
    path: 'moderatedUpload',
    icon: 'file-upload',
    label: 'vyx.admin.ActivityFormTitle.UploadModeration',
  },
  uploadPontuacao: {
    name: 'ModeratedUpload',
    path: 'automaticUpload',
    group: 'practice',
    icon: 'file-upload',
    label: 'vyx.admin.ActivityFormTitle.UploadWithoutModerationLabel',
    description: 'vyx.admin.ActivityTypeMetadata.PracticalActivity',
  },
  verdadeiro_falso: {
    name: 'TrueOrFalse',
    path: 'trueOrFalse',
    group: 'questions',
    icon: 'check-circle',
    label: 'vyx.admin.ActivityFormTitle.TrueOrFalse',
    description: 'vyx.admin.ActivityTypeMetadata.TrueOrFalse',
  },
  video: {
    name: 'Video',
    path: 'video',
    group: 'content',
    icon: 'video',
    label: 'vyx.admin.ActivityFormTitle.Video',
    description: 'vyx.admin.ActivityTypeMetadata.Video',
  },
  youtube: {
    name: 'Youtube',
    path: 'youtube',
    group: 'content',
    icon: ['fab', 'youtube'],
    label: 'vyx.admin.ActivityFormTitle.Youtube',
    description: 'vyx.admin.ActivityTypeMetadata.Youtube',
  },
  vimeo: {
    name: 'Vimeo',
    path: 'vimeo',
    group: 'content',
    icon: ['fab', 'vimeo'],
    label: 'vyx.admin.ActivityFormTitle.Vimeo',
    description: 'vyx.admin.ActivityTypeMetadata.Vimeo',
  },
  zoom: {
    name: 'Zoom',
    path: 'zoom',
    group: 'liveOnlineClasses',
    icon: 'video',
    label: 'Zoom',
    description: 'vyx.admin.ActivityTypeMetadata.Zoom',
  },
} as const satisfies Record<string, ActivityTypeRow>;

/**
 * The ids exactly as the table's keys spell them, a mixture of snake case and camel case. A new
 * row widens this union, and `learnersTypeLabel` then accepts its id as well, so the row also
 * needs a text under `vyx.activ.type.` followed by the id.
 */
export type ActivityTypeId = keyof typeof TYPES;
/**
 * A union of the literal names, which exists only because the table is declared `as const`;
 * otherwise it would be plain `string`. It has fewer members than there are ids, since two rows
 * are called `ModeratedUpload`. A name therefore can't always be turned back into one id.
 */
export type ActivityTypeName = (typeof TYPES)[ActivityTypeId]['name'];

/**
 * The same object as `TYPES`, not a copy, seen through a wider type. In the literal type, rows
 * without a `group`, `setting` or `roundKind` lack that property altogether, so reading it from a
 * row chosen by a variable id would not compile; here it is optional on each row. The intersection
 * keeps `name` narrowed to the known names instead of any string.
 */
export const activityTypeTable: Record<ActivityTypeId, ActivityTypeRow & { name: ActivityTypeName }> = TYPES;

/**
 * Accepts any value, so callers can pass an id that may be undefined: `String(undefined)` gives
 * `'undefined'`, which is no key, and the result is false. `Object.hasOwn` looks at the table's
 * own keys only; with the `in` operator, an id such as `'toString'` would be found on the
 * prototype and the lookups below would read a row that isn't one. After a true result the
 * compiler lets the id index the table.
 */
export const isActivityType = (id: unknown): id is ActivityTypeId => Object.hasOwn(TYPES, String(id));

/**
 * Kind of the module that an activity of this type has to itself; undefined for types that share a module.
 */
export const roundKindOf = (id: string | undefined) =>
  isActivityType(id) ? activityTypeTable[id].roundKind : undefined;

/** Label key of the type's name. Types that only the service knows show their id. */
export const activityTypeLabel = (id: string): string =>
  isActivityType(id) ? activityTypeTable[id].label : id;

/** Label key of the type's name as learners see it. */
export const learnersTypeLabel = (id: ActivityTypeId) => `vyx.activ.type.${id}`;
