import { uniq } from 'es-toolkit';
import type { StoreState } from '~/core/store/store';
import type { RecordSave } from '../kit/editors/saveRecordOf';
import type { FormElement } from '../kit/form/elements';
import { isSame } from '../kit/form/isSame';
import type { ProfileValues } from '../people/trackProfiles/ProfileFields';
import { environmentsOf, KEY_NAMES, keyFault, loadKeyTracks } from '../registerKeys/keyProfile';
import type { KeyEnvironment } from '../registerKeys/registerKeys';
import { Newcomers } from './Newcomers';

/** How people sign in with their account at a provider, as the service keeps it. */
export interface SignInSettings {
  status?: boolean;
  client_id?: string;
  tenant?: string;
  url?: string;
  /** creates missing accounts at the first sign-in */
  provision_user?: boolean;
  /** what they are given */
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

/** The choice that a stored key stands for. */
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

/** As it is stored it stays, also where some of it is not on offer any more. */
const isUntouched = ({ register_key, group_ids, track_profiles }: SignInValues) =>
  Boolean(register_key?.competitions?.length) &&
  isSame({ group_ids, track_profiles }, choiceOf(register_key ?? {}));

/** Key of what the choice lacks. People know of no key here. */
function newcomerFault(values: SignInValues, state: StoreState) {
  const fault = keyFault(values, state);
  return fault?.endsWith('Missing') ? 'vyx.admin.connections.NewcomersMissing' : fault;
}

/** Which tracks there are to choose depends on the groups. */
export const CHOSEN_TOGETHER: (keyof ProfileValues)[] = ['group_ids', 'track_profiles'];

/** How the choice for newcomers is checked and sent. */
export const savesNewcomers: Pick<RecordSave<SignInValues>, 'prepare' | 'check' | 'send'> = {
  prepare: (values, { customerId }) =>
    values.provision_user && !isUntouched(values) ? loadKeyTracks(values, customerId) : undefined,
  check: (values, { state }) =>
    values.status && values.provision_user && !isUntouched(values) ? newcomerFault(values, state) : undefined,
  send({ group_ids, track_profiles, ...settings }, { state }) {
    const values = { ...settings, group_ids, track_profiles };
    if (!settings.provision_user) return { ...settings, register_key: null };
    if (isUntouched(values)) return settings;
    const competitions = environmentsOf(values, state);
    // While the sign-in is off, the choice may be incomplete.
    return competitions.length ? { ...settings, register_key: { competitions } } : settings;
  },
};

/** The choice itself, with the switch before it. */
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
