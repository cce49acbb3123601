/*
 * Maps the id of an activity type to the screen that edits it. Each `import()` sits inside a
 * function, so building this table loads none of the editors; `lazyScreen` receives the function
 * and the name of the export to show. The table is partial, so a lookup can give undefined, and
 * code that uses it has to handle a type without an editor. A new type needs an entry here as well
 * as its own file.
 */
import type { ComponentType } from 'react';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import { lazyScreen } from '~/shell/loading/lazyScreen';

/**
 * Covers files whose default export is their one editor. Files with two editors call `lazyScreen`
 * directly with the export's name, as `publicVideo` does for `YoutubeEditor` and `LiveEditor`.
 * Pass a function and not a started `import()`, or the file would load together with this table.
 */
const editedBy = (load: () => Promise<{ default: ComponentType }>) => lazyScreen(load, 'default');

/** Every type of activity that administrators can create or edit, with its editor. */
export const ACTIVITY_EDITORS: Partial<Record<ActivityTypeId, ComponentType>> = {
  multipla_escolha: editedBy(() => import('./types/multipleChoice')),
  multiplas_respostas: editedBy(() => import('./types/multipleAnswers')),
  verdadeiro_falso: editedBy(() => import('./types/trueOrFalse')),
  pesquisaMultiplaEscolha: lazyScreen(() => import('./types/survey'), 'SingleChoiceSurvey'),
  pesquisaMultiplasRespostas: lazyScreen(() => import('./types/survey'), 'MultipleAnswerSurvey'),
  dissertativa: editedBy(() => import('./types/essay')),
  dissertativaPontuacao: editedBy(() => import('./types/scoredEssay')),
  informativo: editedBy(() => import('./types/informative')),
  externa: editedBy(() => import('./types/external')),
  leitura_texto: editedBy(() => import('./types/reading')),
  video: editedBy(() => import('./types/video')),
  podcast: editedBy(() => import('./types/podcast')),
  youtube: lazyScreen(() => import('./types/publicVideo'), 'YoutubeEditor'),
  live: lazyScreen(() => import('./types/publicVideo'), 'LiveEditor'),
  vimeo: editedBy(() => import('./types/vimeo')),
  scorm: editedBy(() => import('./types/scorm')),
  kordex: editedBy(() => import('./types/kordex/kordex')),
  ludica_html: editedBy(() => import('./types/htmlGame')),
  microsoft_stream: editedBy(() => import('./types/microsoftStream')),
  uploadPontuacao: lazyScreen(() => import('./types/fileTask'), 'FileTask'),
  uploadAguarda: lazyScreen(() => import('./types/fileTask'), 'CorrectedFileTask'),
  zoom: lazyScreen(() => import('./types/meetings'), 'ZoomEditor'),
  teams: lazyScreen(() => import('./types/meetings'), 'TeamsEditor'),
  certificado: editedBy(() => import('./types/certificate')),
  simulador: editedBy(() => import('./types/simulator/simulator')),
  alura: editedBy(() => import('./types/providerCourses/providerCourse')),
  minigame: editedBy(() => import('./types/minigame/minigame')),
  formulario: editedBy(() => import('./types/questionnaire/questionnaire')),
  presencial: editedBy(() => import('./types/inPerson')),
  presencial_qrcode: editedBy(() => import('./types/inPersonCode')),
  acknowledgement: editedBy(() => import('./types/acknowledgement')),
  feedback: editedBy(() => import('./types/feedback')),
  individualGoal: editedBy(() => import('./types/individualGoal')),
};
