import { type Certificate, loadCertificates, selectCertificates } from '~/core/certificates/certificates';
import { FILE_PATIENCE_MS } from '~/core/http/httpClients';
import { selectInstanceLogos } from '~/core/instance/selectors';
import { traceAdded } from '~/core/requests/findAdded';
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { AppThunk, StoreState } from '~/core/store/store';
import { endOfNewModule, serviceDateTime } from '~/core/time/dates';
import { allTracks, postOrPutTrackAsync } from '~/core/tracks/trackRecords';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { nextOrder, proposeDefaultName } from '../kit/defaultName';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import type { SideLoad } from '../kit/editors/useRecordLoads';
import { postOrPutRoundNotRecurrentAsync } from '../rounds/roundRecords';
import { loadAllRounds } from '../rounds/rounds';
import { postInitialCompetitionMenuItems, putCompetitionSettingAsync } from './environmentSaves';
import { type EnvironmentValues, loadCompetitions, selectCompetitionRows } from './environments';

const NAME = 'vyx.admin.General.Academy';

/** Loads the data that `newEnvironment` needs: the other environments, and the text for the name. */
export const loadForNewEnvironment =
  (customerId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(translateAsync(NAME));
    await dispatch(loadCompetitions(customerId));
  };

/** A name that no other environment has, and the position after the last one. */
function nameAndPlace(state: StoreState) {
  const others = selectCompetitionRows(state);
  const names = others.map(({ name }) => name);
  return { name: proposeDefaultName(selectTranslate(state)(NAME), names), order: nextOrder(others) };
}

/**
 * Start values of a new environment in the V2 editor, `EnvironmentFormV2`: all game features are on, with
 * the platform's own look.
 */
export const newEnvironment = (_: unknown, state: StoreState): Partial<EnvironmentValues> => ({
  ...nameAndPlace(state),
  available: true,
  is_visible: true,
  group_ids: [],
  competition_logo_url: selectInstanceLogos(state).profileLogo,
  competition_background_url: null,
  competition_thumbnail_url: null,
  activity_player_background_url: null,
  percentage_coins: 100,
  use_tiebreaker_criteria_group_ranking: true,
  tiebreaker_criteria_group_ranking: 'lowest_response_time',
  group_ranking_display_rule: 'total',
  show_name_in_ranking_above_score__checked: true,
  show_name_in_ranking_above_score__criteria: 'todos',
  show_group_name_in_ranking_above_score__checked: true,
  show_group_name_in_ranking_above_score__criteria: 'todos',
  allow_late_answer__enabled: true,
  allow_score_for_late_answer__enabled: true,
  allow_partial_score__enabled: true,
  avatar_type__enabled: true,
  avatar_type__value: 'foto',
  competition_theme__enabled: true,
  competition_theme__value: 'temaorvanepadrao',
  display_full_screen_height__enabled: true,
  enable_achievements__enabled: true,
  enable_blog__enabled: true,
  enable_coins__enabled: true,
  enable_competition_menu_management__enabled: true,
  enable_gamification_itens__enabled: true,
  enable_orvane_store__enabled: true,
  enable_ranking__enabled: true,
  enable_user_coins__enabled: true,
  enable_user_points__enabled: true,
  show_grouped_tracks__enabled: true,
  show_side_menu__enabled: true,
});

/**
 * Start values of a new environment in the classic editor, `EnvironmentForm`. The service sets all others.
 */
export const classicEnvironment = (_: unknown, state: StoreState): Partial<EnvironmentValues> => ({
  ...nameAndPlace(state),
  available: true,
  is_visible: true,
  group_ids: [],
  percentage_coins: 100,
  group_ranking_display_rule: 'parcial',
  use_tiebreaker_criteria_group_ranking: true,
  tiebreaker_criteria_group_ranking: 'lowest_response_time',
  show_name_in_ranking_above_score__criteria: 'todos',
  show_group_name_in_ranking_above_score__criteria: 'todos',
  visualization_of_ranking_participants_type_id: 'all_participants_of_the_competition',
  display_top_users_on_ranking: 10,
  enable_blog__enabled: true,
  enable_competition_menu_management__enabled: true,
  show_side_menu__enabled: true,
  group_label: selectTranslate(state)('vyx.admin.CompetitionForm.InitialValueGroup'),
  parent_group_label: selectTranslate(state)('vyx.admin.CompetitionForm.InitialValueCompetition'),
});

/**
 * Loads the certificates for an editor in which people can choose one. Without a choice, the company's
 * default is used.
 */
export const needsCertificates: SideLoad = {
  entity: 'certificates',
  load: (customerId) => loadCertificates(customerId, 0, MAX_TAKE),
};

/** The id of the company's default certificate with this name. */
export const defaultCertificate = (certificates: Certificate[], name: string): number | null =>
  certificates.find((one) => one.isDefault && one.status && one.name === name)?.certificateId ?? null;

export const DEFAULT_TRACK_CERTIFICATE_NAME = 'Certificado Padrão Trilha';
export const DEFAULT_ROUND_CERTIFICATE_NAME = 'Certificado Padrão Módulo';

/** Start values of tracks that are created together with an environment. */
export const NEW_TRACK = {
  status: true,
  is_visible: true,
  type_id: 'gallery',
  allow_thumbnail: true,
  allow_back_button: null,
  back_button_url: null,
  certificate_view_rule: 'all_rounds_completed',
  enable_linkedin_button: false,
  enable_send_notification_certificate_available: true,
  enable_line_wrapping_of_modules: true,
  show_competition_name_on_track_title: true,
  show_mission_name: true,
  show_mission_status: true,
  send_data_via_integration: null,
};

/** Start values of modules that are created together with an environment. */
export const NEW_ROUND = {
  status: true,
  is_visible: true,
  points: 100,
  scores: [70, 85, 100],
  attempts: [{ percentage_of_score: 100, release_period_in_days: 0 }],
  show_stars: true,
  show_score_panel: true,
  display_score_ranking_type: 'all',
  // Off as in modules created by hand: otherwise, learners would see the right answers.
  allow_answer_key: false,
  allow_correction: false,
  allow_review_after_finishing_mission: false,
  allow_navigation: false,
  enable_coin_bonus: false,
  enable_prerequisite_between_modules: false,
  prerequisite: null,
  enable_round_certificate: false,
  certificate_view_rule: 'round_completed',
};

/** Adds a first track with a module, so that the new environment is not empty. */
const addFirstTrack =
  (competition_id: number, { customerId, state, once }: SaveContext): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const certificates = selectCertificates(state);
    const description = await dispatch(translateAsync('vyx.admin.CompetitionFormV2.InitialTrackName'));
    const track = {
      ...NEW_TRACK,
      customerId,
      competition_id,
      description,
      order: 1,
      back_button_url: '',
      certificate_id: defaultCertificate(certificates, DEFAULT_TRACK_CERTIFICATE_NAME),
      enable_track_certificate: false,
      show_mission_date: true,
    };
    const patiently = { silent: true, timeout: FILE_PATIENCE_MS };
    const firstTrack = { list: allTracks(customerId, competition_id), id: 'track_id' };
    const { track_id } = await dispatch(
      once('track', postOrPutTrackAsync(track, { ...patiently, trace: traceAdded(firstTrack, track) })),
    );

    const name = await dispatch(translateAsync('vyx.admin.CompetitionFormV2.InitialRoundName'));
    const round = {
      ...NEW_ROUND,
      customerId,
      track_id,
      name,
      subject: name,
      start_date: serviceDateTime(Date.now()),
      end_date: endOfNewModule(),
      order: 1,
      certificate_id: defaultCertificate(certificates, DEFAULT_ROUND_CERTIFICATE_NAME),
    };
    const firstRound = { list: loadAllRounds(customerId, { trackId: track_id }).options(), id: 'round_id' };
    const notices = { ...patiently, trace: traceAdded(firstRound, { track_id }) };
    await dispatch(once('round', postOrPutRoundNotRecurrentAsync(round, notices)));
  };

const firstMenu = (
  { competition_id: competitionId }: EnvironmentValues,
  { customerId, once }: SaveContext,
  newScreenVersion?: boolean,
) =>
  once(
    'menu',
    postInitialCompetitionMenuItems({
      customerId,
      competitionId,
      newScreenVersion,
      disableSuccessMessage: true,
    }),
  );

const newSettings = (
  { competition_id }: EnvironmentValues,
  context: SaveContext,
  settings: Record<string, boolean>,
) =>
  Object.entries(settings).map(([setting_id, enabled]) =>
    context.once(
      setting_id,
      putCompetitionSettingAsync({
        setting_id,
        enabled,
        value: null,
        customerId: context.customerId,
        competitionId: competition_id,
        modifiedBy: context.userId,
        disableSuccessMessage: true,
      }),
    ),
  );

const hasProfiles = (state: StoreState) =>
  selectInstanceSettingEnabled(state, 'enable_my_profile_view') === true;

/**
 * Requests that follow the creation of an environment in the classic editor, `EnvironmentForm`. They create
 * no tracks.
 */
export const classicContents = (values: EnvironmentValues, context: SaveContext) => [
  firstMenu(values, context),
  ...newSettings(values, context, {
    enable_viewing_my_profile_in_environment: hasProfiles(context.state),
    show_help_on_first_access: false,
    count_partial_score_in_rankings: false,
  }),
];

/**
 * Requests that follow the creation of an environment in `EnvironmentFormV2`. Each is sent only once, even if
 * the save is repeated.
 */
export const newContents = (values: EnvironmentValues, context: SaveContext) => [
  firstMenu(values, context, true),
  ...newSettings(values, context, {
    enable_viewing_my_profile_in_environment: hasProfiles(context.state),
  }),
  addFirstTrack(values.competition_id, context),
];
