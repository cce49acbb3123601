import { changeSignal } from '../store/changeSignal';
import type { LanguageId } from './languages';

type LabelTable = Record<string, string>;

/**
 * Built-in texts, loaded when the server lacks one. Separate files keep the administration's many texts away
 * from learners.
 */
const loaders = {
  'pt-BR': () => import('~/data/labels/pt-BR.json'),
  'en-US': () => import('~/data/labels/en-US.json'),
  'es-ES': () => import('~/data/labels/es-ES.json'),
  'visitors/pt-BR': () => import('~/data/labels/visitors/pt-BR.json'),
  'visitors/en-US': () => import('~/data/labels/visitors/en-US.json'),
  'visitors/es-ES': () => import('~/data/labels/visitors/es-ES.json'),
  'admin/pt-BR': () => import('~/data/labels/admin/pt-BR.json'),
  'admin/en-US': () => import('~/data/labels/admin/en-US.json'),
  'admin/es-ES': () => import('~/data/labels/admin/es-ES.json'),
};
type TableName = keyof typeof loaders;

/**
 * Keys that begin with `vyx.admin.` belong to the administration, except those that continue with one of
 * these names: learners' screens use them.
 */
const LEARNERS_KEYS = [
  'AcceptanceTerm',
  'AchievementListenerUpdateAvatar',
  'Activity',
  'ActivityAluraPlayer',
  'ActivityFormPodcast.controlsDisabled',
  'ActivityResult',
  'ActivitySideMenu',
  'Avatar',
  'AvatarEditor.StoreItemsTitle',
  'BlockBlogPosts',
  'BlockBlogV2',
  'Blog',
  'BlogPostCard',
  'BlogSelect',
  'CertificateActivity',
  'CertificateView',
  'DirectChannel',
  'ErrorSave',
  'FileUploader',
  'FormEngine.MessageAlertRequired',
  'FormEngine.NumberTooSmall',
  'General.FinishedTheActivitiesAndBackgroundImages',
  'General.FinishingCreatingTheActivitiesAndBackgroundImages',
  'HomeCompetitionMain',
  'HomeMainNew',
  'HomeMenuSideMain',
  'HomeTrackMain',
  'LinkedinAddToProfileButton',
  'LinkedinShareButton',
  'MainHeader',
  'Modal',
  'MsgMaximumFileSize',
  'MsgMaximumFileSizeImage',
  'MsgWarningFileExtension',
  'MsgWarningUploadMaximumFileSize',
  'Pagination',
  'RoundInfo',
  'SearchBar',
  'SideMenu',
  'SuccessSave',
  'TreeviewHeaderAttributes.Cancel',
  'TreeviewHeaderAttributes.Confirm',
  'turnBack',
  'UserHistory',
  'VideoTeams',
  'store.balance',
];
const ADMIN_KEY = new RegExp(`^vyx\\.admin\\.(?!(${LEARNERS_KEYS.join('|')})(\\.|$))`);

/** Keys of texts for signing in and registering. */
const VISITORS_KEY =
  /^vyx\.(ui\.(secondfactor|signin)\.|admin\.((Auth|AutoRegister|LoginForm\w*)\.|(all\.Loading|ManageRecertificationList\.Attention)$))/;

/** The name of the file that holds a built-in text. */
export function tableOf(key: string, language: LanguageId): TableName {
  if (VISITORS_KEY.test(key)) return `visitors/${language}`;
  return ADMIN_KEY.test(key) ? `admin/${language}` : language;
}

const tables = new Map<TableName, LabelTable>();
const loading = new Map<TableName, Promise<void>>();
const { subscribe, tell } = changeSignal();
let version = 0;

/** Renders all texts on the page again. */
export function renewTexts() {
  version += 1;
  tell();
}

/** Loads the file with the built-in text for a key. */
export function loadFallbackLabels(key: string, language: LanguageId): Promise<void> {
  const name = tableOf(key, language);
  const running = loading.get(name);
  if (running) return running;
  const load = loaders[name]()
    .then(({ default: table }) => {
      tables.set(name, table);
      renewTexts();
    })
    .catch((error: unknown) => {
      loading.delete(name);
      console.warn('The built-in texts could not be loaded.', error);
    });
  loading.set(name, load);
  return load;
}

/** Calls a function whenever built-in texts have loaded. */
export const subscribeToFallbackLabels = subscribe;

export const fallbackLabelsVersion = () => version;

export const hasFallbackLabels = (key: string, language: LanguageId) => tables.has(tableOf(key, language));

export const fallbackLabel = (key: string, language: LanguageId): string | undefined =>
  tables.get(tableOf(key, language))?.[key];
