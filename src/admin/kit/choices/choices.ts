/*
 * Describes as data where the entries of each select come from. `useOptions` in `RecordSelect.tsx`
 * looks up an entry here, puts the customer's id before the URL from `request` and hands the
 * `results` of the response to `read`, or calls `options` if there is no `read`. It then
 * translates the labels, sorts them if asked and puts the empty entry in front. Parent ids reach
 * `request` through `Within`; a `request` that returns undefined sends nothing and hides the
 * `RecordSelect`.
 */
import { sortBy } from 'es-toolkit';
import { appConfig } from '~/core/config';
import type { RequestConfig } from '~/core/http/httpClients';
import { activityTypeTable } from '~/data/activityTypeTable';
import { emailTypes } from '~/data/emailTypes';
import { MAX_TAKE } from '~/data/listConstants';
import type { SelectOption } from '~/shell/ui/inputs/Select';

type Id = string | number;

/** Ids of the parent records that decide which entries a select offers, such as the environment of tracks. */
export type Within = Partial<Record<'competitionId' | 'trackId' | 'roundId', Id | null>>;

/**
 * Entries come either from `options` or from `request` together with `read`; if both are given,
 * `read` wins. The value 0 is reserved for the empty entry: `RecordSelect` reports it as null and
 * `useChoiceOptions` drops it, so no real entry may use 0.
 */
export interface Choice {
  /** id of the select */
  id: string;
  /** translation key of the label of the empty entry; without it, an entry is always chosen */
  none?: string;
  /** translation key of the select's name, if there is no empty entry */
  name?: string;
  /** the value until people choose another */
  start?: string;
  /** entries that need no request; their labels are translation keys */
  options?: (customerId: string) => SelectOption[];
  /** loads the entries; undefined while a record that they depend on is not chosen */
  request?: (within: Within) => Pick<RequestConfig, 'url' | 'params'> | undefined;
  /**
   * Turns the rows of the response into entries; it gets an empty array while there is no data.
   * The parameter is `never[]` so that functions for differing row types all fit here. Nothing
   * checks the rows at runtime, so each row type below must match its service.
   */
  read?: (rows: never[]) => SelectOption[];
  /** sorted by label instead of in the service's order */
  isSorted?: boolean;
  /**
   * parameter of the page's address that holds the chosen id; by default, the key in `CHOICES`, such as
   * "trackId"
   */
  param?: string;
}

interface RoundRow {
  round_id: number;
  name: string;
  track_id: number;
  order: number;
  mission_type: string;
}

/**
 * Selects have no paging, so they ask for everything in one request, up to `MAX_TAKE` rows.
 */
const WHOLE_LIST = { skip: 0, take: MAX_TAKE };

interface TrackRow {
  track_id: number;
  description: string;
  order: number;
  certificate_id?: number | null;
}

/**
 * Shared by `trackId` and `certifiedTrackId`, so a change to these parameters affects both
 * selects.
 */
export const tracksRequest = (competitionId: Id) => ({
  url: 'tracks/v2',
  params: { competitionId, ...WHOLE_LIST, search: '', status: 'active', competitionStatus: 'all' },
});

/**
 * `sortBy` returns a new array, which leaves the rows of the response as they are.
 */
const readTracks = (rows: TrackRow[]) =>
  sortBy(rows, ['order']).map(({ track_id, description }) => ({ value: track_id, label: description }));

/**
 * These lists contain "all" as an entry of its own, so the choices that use them have no `none`
 * and begin with `start`.
 */
const statuses = () => [
  { value: 'active', label: 'vyx.admin.FilterUserStatus.Active' },
  { value: 'inactive', label: 'vyx.admin.FilterUserStatus.Inactive' },
  { value: 'all', label: 'vyx.admin.FilterUserStatus.All' },
];

/**
 * Selects for the company's records, used in filters of lists and in forms. The page's address names the
 * chosen ids by these keys.
 */
const CHOICES = {
  competitionId: {
    id: 'competition',
    none: 'vyx.admin.FilterCompetition.Competition',
    request: () => ({
      url: 'competitions',
      params: { ...WHOLE_LIST, status: 'active', decentralizedManagementFilterTypeKeys: 'Editable' },
    }),
    read: (rows: { competition_id: number; name: string }[]) =>
      rows.map(({ competition_id, name }) => ({ value: competition_id, label: name })),
    isSorted: true,
  },
  trackId: {
    id: 'track',
    none: 'vyx.admin.FilterTrack.Track',
    // Without a competition, whether missing, null or 0, there is no request.
    request: ({ competitionId }) => (competitionId ? tracksRequest(competitionId) : undefined),
    read: readTracks,
  },
  /** tracks that award a certificate */
  certifiedTrackId: {
    id: 'track',
    param: 'trackId',
    none: 'vyx.admin.FilterTrack.Track',
    request: ({ competitionId }) => (competitionId ? tracksRequest(competitionId) : undefined),
    // Drops tracks whose `certificate_id` is null, missing or 0; the rest are ordered as in
    // `trackId`.
    read: (rows: TrackRow[]) => readTracks(rows.filter(({ certificate_id }) => certificate_id)),
  },
  roundId: {
    id: 'round',
    none: 'vyx.admin.FilterRound.Mission',
    // One parent is enough here: `{ trackId: 7 }` alone sends a request, whereas
    // `acknowledgementRoundId` needs both ids.
    request: ({ competitionId, trackId }) =>
      competitionId || trackId
        ? { url: 'allRounds', params: { competitionId, trackId, ...WHOLE_LIST, status: 'active' } }
        : undefined,
    // Rounds of several tracks can arrive together, so they are grouped by track before `order`
    // counts. Rounds with track 2 and order 1, track 1 and order 2, track 1 and order 1 come out
    // as 1/1, 1/2, 2/1.
    read: (rows: RoundRow[]) =>
      sortBy(
        rows.filter(({ mission_type }) => mission_type === 'nao_recorrente'),
        ['track_id', 'order'],
      ).map(({ round_id, name }) => ({ value: round_id, label: name })),
  },
  /** modules in which people thank each other */
  acknowledgementRoundId: {
    id: 'acknowledgementRound',
    none: 'vyx.admin.FilterRound.Mission',
    request: ({ competitionId, trackId }) =>
      competitionId && trackId
        ? { url: 'rounds/acknowledgements/', params: { ...WHOLE_LIST, competitionId, trackId } }
        : undefined,
    read: (rows: Pick<RoundRow, 'round_id' | 'name'>[]) =>
      rows.map(({ round_id, name }) => ({ value: round_id, label: name })),
  },
  activityId: {
    id: 'activity',
    none: 'vyx.admin.FilterActivity.Activity',
    // The round's id is part of the path, and the other parents are ignored: a competition and a
    // track without a round give no request.
    request: ({ roundId }) => (roundId ? { url: `rounds/notRecurrents/${roundId}/activities` } : undefined),
    // The id and title are nested in `activity`, not on the row itself.
    read: (rows: { activity: { activity_id: number; title: string } }[]) =>
      rows.map(({ activity }) => ({ value: activity.activity_id, label: activity.title })),
  },
  activityTypeId: {
    id: 'activityType',
    none: 'vyx.admin.FilterActivityType.Type',
    // One type is offered only to customers listed in the configuration; if that list is missing,
    // nobody gets it. The configuration is read on each call, not when the module loads.
    options: (customerId) =>
      Object.entries(activityTypeTable)
        .filter(([id]) => id !== 'alura' || appConfig().courseProviderCustomers?.includes(customerId))
        .map(([id, { label }]) => ({ value: id, label })),
    isSorted: true,
  },
  profileId: {
    id: 'profileAdmin',
    none: 'vyx.admin.FilterUserProfile.Profile',
    request: () => ({ url: 'adminProfiles' }),
    read: (rows: { profile_id: number; name: string }[]) =>
      rows.map(({ profile_id, name }) => ({ value: profile_id, label: name })),
  },
  certificateId: {
    id: 'certificate',
    none: 'vyx.admin.FilterCertificate',
    request: () => ({ url: 'certificates', params: WHOLE_LIST }),
    read: (rows: { certificate_id: number; name: string }[]) =>
      rows.map(({ certificate_id, name }) => ({ value: certificate_id, label: name })),
  },
  zoomAccountId: {
    id: 'zoomAccount',
    none: 'vyx.admin.all.Select',
    request: () => ({ url: 'integrations/zoom/users', params: WHOLE_LIST }),
    read: (rows: { user_zoom_id: number; user_zoom: string }[]) =>
      rows.map(({ user_zoom_id, user_zoom }) => ({ value: user_zoom_id, label: user_zoom })),
  },
  teamsAccountId: {
    id: 'teamsAccount',
    none: 'vyx.admin.all.Select',
    request: () => ({ url: 'integrations/teams/users', params: WHOLE_LIST }),
    read: (rows: { user_teams_id: number; user_teams: string }[]) =>
      rows.map(({ user_teams_id, user_teams }) => ({ value: user_teams_id, label: user_teams })),
  },
  moderation: {
    id: 'moderation',
    none: 'vyx.admin.moderate.FilterAll',
    name: 'vyx.admin.moderate.status',
    // Here `name` and `none` differ: `RecordSelect` prefers `name` as the accessible name, while
    // `none` labels the empty entry.
    options: () => [
      { value: 'awaiting_moderation', label: 'vyx.admin.moderate.FilterAwait' },
      { value: 'approved', label: 'vyx.admin.moderate.FilterApproved' },
      { value: 'disapproved', label: 'vyx.admin.moderate.FilterReproved' },
    ],
  },
  typeMessage: {
    id: 'typeMessage',
    none: 'vyx.admin.notification.type',
    options: () => [
      { value: 'email', label: 'vyx.admin.UserList.Email' },
      { value: 'notification', label: 'App' },
    ],
  },
  emailType: {
    id: 'emailType',
    none: 'vyx.admin.notification.event',
    options: () => Object.entries(emailTypes).map(([value, label]) => ({ value, label })),
  },
  messageStatus: {
    id: 'messageStatus',
    none: 'vyx.admin.notification.status',
    options: () => [
      { value: 'rascunho', label: 'vyx.admin.notification.draft' },
      { value: 'enviando', label: 'vyx.admin.notification.sending' },
      { value: 'enviado', label: 'vyx.admin.notification.sent' },
      { value: 'automatico', label: 'vyx.admin.notification.default' },
    ],
  },
  messageActive: {
    id: 'messageActive',
    name: 'vyx.admin.notification.active',
    start: 'active',
    // With no empty entry, "all" must be listed here, or people could not lift the filter.
    options: () => [
      { value: 'active', label: 'vyx.admin.notification.active' },
      { value: 'inactive', label: 'vyx.admin.notification.inactive' },
      { value: 'all', label: 'vyx.admin.notification.all' },
    ],
  },
  achievementStatus: {
    id: 'achievementStatus',
    name: 'vyx.admin.AchievementList.Status',
    start: 'active',
    options: statuses,
  },
  status: {
    id: 'userStatus',
    name: 'vyx.admin.AnalyticsFilterItem.UserStatus',
    start: 'active',
    options: statuses,
  },
} satisfies Record<string, Choice>;

/**
 * `satisfies` checks each entry against `Choice` but keeps the exact keys, so a misspelt name
 * fails to compile.
 */
export type ChoiceName = keyof typeof CHOICES;
/**
 * Typed as plain `Choice` so that optional members such as `none` can be read for whichever name
 * is given.
 */
export const choices: Record<ChoiceName, Choice> = CHOICES;
