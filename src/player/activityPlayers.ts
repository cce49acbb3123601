import type { ComponentType } from 'react';
import { asList, type OneOrMany } from '~/core/legacy';
import type { RoundActivity } from '~/core/round/payload';
import type { ActivityTypeId } from '~/data/activityTypeTable';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import type { ActivityPlayerProps } from './contract';

type Player = ComponentType<ActivityPlayerProps>;

interface TypeOptions {
  /**
   * Learners complete the activity by what they do in it, such as watching a film, so it needs no confirm
   * button.
   */
  completesItself?: boolean;
  /** The service counts the learner's progress and never reports the activity as done. */
  isNeverDone?: boolean;
  /** Learners type their answer. */
  isTyped?: boolean;
  /** Answers are neither right nor wrong. */
  isUnmarked?: boolean;
  /** The activity earns no points. */
  isWorthless?: boolean;
  /** Translation key of a notice that is shown once the answer is stored. */
  thanks?: string;
  /** The activity fills the available space, which never scrolls. */
  fillsFrame?: boolean;
  /** A module whose first activity has this type stays open at its end and shows no result. */
  endsSilently?: boolean;
  /** Completing the activity a second time also opens the next activity. */
  leadsOnAgain?: boolean;
}

interface ActivityType extends TypeOptions {
  Player: Player;
  /** Loads the activity's code before the activity is shown. */
  preload: () => void;
}

function playedBy<Name extends string>(
  load: () => Promise<Record<Name, Player>>,
  name: Name,
  options: TypeOptions = {},
): ActivityType {
  const Player = lazyScreen(load, name);
  return { Player, preload: Player.preload, ...options };
}

const quiz = playedBy(() => import('./players/Quiz'), 'Quiz');
const multipleQuiz = playedBy(() => import('./players/MultipleQuiz'), 'MultipleQuiz');
const isPoll = { isUnmarked: true };
const essay = playedBy(() => import('./players/Essay'), 'Essay', { isTyped: true });
const external = playedBy(() => import('./players/ExternalActivity'), 'ExternalActivity', {
  completesItself: true,
});
const upload = playedBy(() => import('./players/upload/UploadActivity'), 'UploadActivity', {
  completesItself: true,
});

const course = playedBy(() => import('./players/course/Course'), 'Course', { completesItself: true });

const publicVideo = playedBy(() => import('./players/VideoYoutube'), 'VideoYoutube');

const PLAYERS: Record<ActivityTypeId, ActivityType> = {
  multipla_escolha: quiz,
  pesquisaMultiplaEscolha: { ...quiz, ...isPoll },
  multiplas_respostas: multipleQuiz,
  pesquisaMultiplasRespostas: { ...multipleQuiz, ...isPoll },
  verdadeiro_falso: playedBy(() => import('./players/TrueOrFalse'), 'TrueOrFalse'),
  dissertativa: essay,
  dissertativaPontuacao: essay,
  leitura_texto: playedBy(() => import('./players/Reading'), 'Reading'),
  informativo: playedBy(() => import('./players/InfoActivity'), 'InfoActivity', {
    isUnmarked: true,
    isWorthless: true,
  }),
  externa: external,
  presencial: external,
  presencial_qrcode: playedBy(() => import('./players/code/QRCode'), 'QRCode', {
    completesItself: true,
    thanks: 'vyx.activ.qrcode.scansuccess',
  }),
  uploadPontuacao: upload,
  uploadAguarda: upload,
  formulario: playedBy(() => import('./players/form/FormActivity'), 'FormActivity'),
  video: playedBy(() => import('./players/Video'), 'Video'),
  youtube: publicVideo,
  live: publicVideo,
  vimeo: playedBy(() => import('./players/VideoVimeo'), 'VideoVimeo'),
  microsoft_stream: playedBy(() => import('./players/VideoMicrosoftStream'), 'VideoMicrosoftStream', {
    completesItself: true,
  }),
  podcast: playedBy(() => import('./players/Podcast'), 'Podcast'),
  simulador: playedBy(() => import('./players/simulator/Simulator'), 'Simulator'),
  certificado: playedBy(() => import('./players/CertificateActivity'), 'CertificateActivity'),
  scorm: course,
  kordex: course,
  minigame: playedBy(() => import('./players/games/Ludic'), 'Ludic', {
    completesItself: true,
    fillsFrame: true,
    leadsOnAgain: true,
  }),
  ludica_html: playedBy(() => import('./players/games/LudicHtml'), 'LudicHtml', { completesItself: true }),
  alura: playedBy(() => import('./players/course/ActivityAluraPlayer'), 'ActivityAluraPlayer', {
    thanks: 'vyx.admin.Activity.alura.progressSuccessfully',
  }),
  zoom: playedBy(() => import('./players/live/VideoZoom'), 'VideoZoom', { completesItself: true }),
  teams: playedBy(() => import('./players/live/VideoTeams'), 'VideoTeams', { completesItself: true }),
  acknowledgement: playedBy(() => import('./players/messages/Acknowledgement'), 'Acknowledgement', {
    completesItself: true,
    endsSilently: true,
  }),
  feedback: playedBy(() => import('./players/messages/FeedbackActivity'), 'FeedbackActivity', {
    completesItself: true,
  }),
  individualGoal: playedBy(() => import('./players/goal/Goal'), 'Goal', {
    completesItself: true,
    isNeverDone: true,
  }),
};

/** The type is partial, because a newer service may know more types of activities than the application. */
export const ACTIVITY_TYPES: Partial<typeof PLAYERS> = PLAYERS;

/**
 * Loads the code for a module's activities early, because later the network may be gone, or the module's time
 * may be running.
 */
export function preloadPlayers(activities: OneOrMany<Pick<RoundActivity, 'type'>> | undefined) {
  for (const { type } of asList(activities)) ACTIVITY_TYPES[type]?.preload();
}
