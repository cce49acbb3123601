import { mapValues, pick, uniq } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import { withoutBlanksAround } from '~/core/texts/texts';
import type { RecordSave } from '../kit/editors/saveRecordOf';
import type { FormElement } from '../kit/form/elements';
import { isSame } from '../kit/form/isSame';
import type { ProfileValues } from '../people/trackProfiles/ProfileFields';
import { environmentsOf, KEY_NAMES, keyFault, loadKeyTracks } from '../registerKeys/keyProfile';
import type { KeyEnvironment } from '../registerKeys/registerKeys';
import { Newcomers } from './Newcomers';

/** Settings for signing in with an account at a provider. */
export interface SignInSettings {
  status?: boolean;
  client_id?: string;
  tenant?: string;
  url?: string;
  /** creates missing accounts at the first sign-in */
  provision_user?: boolean;
  /** groups and tracks for new accounts */
  register_key?: { competitions?: KeyEnvironment[] } | null;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    microsoftSignIn: ResultBody<SignInSettings>;
    googleSignIn: ResultBody<SignInSettings>;
    ownSignInPage: ResultBody<SignInSettings>;
  }
}

export type SignInValues = SignInSettings & ProfileValues;

const PLAYER = 2;

const ascending = (ids: (number | string)[]) => uniq(ids.map(Number)).sort((one, other) => one - other);

/** The groups and tracks for people who sign in without an account, as lists of ids for the form. */
function choiceOf({ competitions = [] }: NonNullable<SignInSettings['register_key']>): ProfileValues {
  const groups = competitions.flatMap((environment) => environment.groups);
  const tracks = competitions.flatMap((environment) => environment.tracks);
  return {
    group_ids: ascending(groups.map(({ group_id }) => group_id)),
    track_profiles: ascending(tracks.map(({ track_id }) => track_id)).map((track_id) => ({
      track_id,
      game_profile_id: PLAYER,
    })),
  };
}

export const readSignIn = (settings: SignInSettings): SignInValues => ({
  ...settings,
  status: settings.status ?? false,
  provision_user: settings.provision_user ?? false,
  ...choiceOf(settings.register_key ?? {}),
});

/**
 * Whether the groups and tracks for new accounts are as stored. They are then neither checked nor changed,
 * even if some are no longer offered.
 */
const isUntouched = ({ register_key, group_ids, track_profiles }: SignInValues) =>
  Boolean(register_key?.competitions?.length) &&
  isSame({ group_ids, track_profiles }, choiceOf(register_key ?? {}));

/**
 * Returns the translation key of an error in the groups and tracks for new accounts. Replaces messages of
 * `keyFault` that mention a registration key, because this form shows no such key.
 */
function newcomerFault(values: SignInValues, state: StoreState) {
  const fault = keyFault(values, state);
  return fault?.endsWith('Missing') ? 'vyx.admin.connections.NewcomersMissing' : fault;
}

/**
 * If two administrators change groups and tracks at the same time, keep both from one person: the groups
 * decide which tracks can be chosen.
 */
export const CHOSEN_TOGETHER: (keyof ProfileValues)[] = ['group_ids', 'track_profiles'];

type Ids = Partial<Record<'client_id' | 'tenant' | 'client_secret', string>>;

/** Removes blanks around pasted ids, with which every sign-in would fail. */
export const trimIds = <Values extends Ids>(values: Values): Values => ({
  ...values,
  ...mapValues(
    pick(values as Ids, ['client_id', 'tenant', 'client_secret']),
    (id) => id && withoutBlanksAround(id),
  ),
});

/** Checks and sends the groups and tracks for new accounts. */
export const savesNewcomers: Pick<RecordSave<SignInValues>, 'prepare' | 'check' | 'send'> = {
  prepare: (values, { customerId }) =>
    values.provision_user && !isUntouched(values) ? loadKeyTracks(values, customerId) : undefined,
  check: (values, { state }) =>
    values.status && values.provision_user && !isUntouched(values) ? newcomerFault(values, state) : undefined,
  send({ group_ids, track_profiles, ...entered }, { state }) {
    const settings = trimIds(entered);
    const values = { ...settings, group_ids, track_profiles };
    if (!settings.provision_user) return { ...settings, register_key: null };
    if (isUntouched(values)) return settings;
    const competitions = environmentsOf(values, state);
    // While the sign-in is off, the chosen groups and tracks may be incomplete. The stored ones are kept
    // then.
    return competitions.length ? { ...settings, register_key: { competitions } } : settings;
  },
};

/** The switch for new accounts, and the choice of their groups and tracks. */
export const newcomerElements = (help: string): FormElement<SignInValues>[] => [
  {
    type: 'ToggleSwitch',
    name: 'provision_user',
    label: 'vyx.admin.connections.RegisterNewcomers',
    help,
    size: 'sm',
    prerequisites: [{ field: 'status', value: true }],
  },
  {
    component: Newcomers,
    names: KEY_NAMES,
    prerequisites: [
      { field: 'status', value: true },
      { field: 'provision_user', value: true },
    ],
  },
];
