/*
 * Builds the first steps of a creation: choose a name and position, store the environment, add its
 * menus and set whether learners can open their profile. Nothing is sent until a step's `run` is
 * dispatched. The steps pass data on through the context: the second reads the first's result from
 * `made.place`, and the last two need the `competitionId` of the environment that the second has
 * stored. They therefore have to run in the order of the list.
 */
import { omit } from 'es-toolkit';
import type { CompetitionRecord } from '~/core/environment/environment';
import { storedFileAddress } from '~/core/files/fileAddresses';
import { findAdded } from '~/core/requests/findAdded';
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { sanitizeCompetition } from '../environments/cleaning';
import {
  postInitialCompetitionMenuItems,
  postOrPutCompetitionAsync,
  putCompetitionSettingAsync,
} from '../environments/environmentSaves';
import { type EnvironmentRow, type EnvironmentValues, loadCompetitions } from '../environments/environments';
import { newEnvironment } from '../environments/newEnvironment';
import { fetchNewest } from '../kit/changeStored';
import { nextOrder, proposeDefaultName } from '../kit/defaultName';
import { type CreationStep, type StepContext, silently, traceOfStep } from './creationStep';

interface Place {
  name: string;
  order: number;
}

/**
 * Chooses the new environment's name and position only once, so that another attempt finds the same
 * environment.
 */
const findPlace =
  ({ customerId }: StepContext): AppThunk<Promise<Place>> =>
  async (dispatch) => {
    const text = await dispatch(translateAsync('vyx.admin.General.Academy'));
    // A response without `results` counts as an empty list, so the first environment of a company
    // gets a name and position too.
    const others = await dispatch(
      fetchNewest(loadCompetitions(customerId), ({ results = [] }: ListBody<EnvironmentRow>) => results),
    );
    const names = others.map(({ name }) => name);
    return { name: proposeDefaultName(text, names), order: nextOrder(others) };
  };

const createEnvironment =
  (context: StepContext, own: Partial<EnvironmentValues>): AppThunk<Promise<CompetitionRecord>> =>
  async (dispatch, getState) => {
    const { customerId, userId, made } = context;
    const place = made.place as Place;
    const pictureOf = (folder: string, file: string) => storedFileAddress(`${customerId}/${folder}`, file);
    // Later entries win: `own` can replace the default pictures, for example with another
    // `competition_logo_url`, but not the name or order from `place`. The lookup below relies on
    // that name.
    const values = {
      ...newEnvironment(undefined, getState()),
      competition_logo_url: pictureOf('custom', 'game_initLogo.png'),
      uploadMascotFemale: pictureOf('avatares/mascotes', 'f.png'),
      uploadMascotMale: pictureOf('avatares/mascotes', 'm.png'),
      ...own,
      ...place,
    } as EnvironmentValues;
    // The fields after the cleaned values replace fields of the same name, so they are sent
    // exactly as written here. `userId` can be a number, hence the conversion to a string.
    const record = {
      ...omit(sanitizeCompetition(values, getState()), ['group_ids']),
      virtualId: 'competition',
      type: 'competition',
      title: place.name,
      createdby: String(userId),
      customerId,
    };
    const look = findAdded({
      list: loadCompetitions(customerId, '', 'all').options(),
      id: 'competition_id',
      // `made.place` keeps this name the same in every attempt. If it were chosen anew, an
      // environment stored as 'Academia 1' without a response would count among the others, and
      // the next attempt would look for a different name.
      isIt: ({ name }) => name === place.name,
    });
    const notices = silently(traceOfStep(context, 'environment', look));
    // `trackSteps` copies this name into each track as `environment_name`, so it is set here even
    // if the response lacks it.
    return { ...(await dispatch(postOrPutCompetitionAsync(record, notices))), name: place.name };
  };

/**
 * Runs without a trace: after a lost response, the next attempt sends the menus for the same
 * environment again.
 */
const addMenus = ({ customerId, competitionId }: StepContext) =>
  postInitialCompetitionMenuItems({
    customerId,
    competitionId,
    newScreenVersion: true,
    disableSuccessMessage: true,
  });

/** Lets learners open their profile in the new environment, if the company uses profiles. */
const showProfiles =
  ({ customerId, competitionId, userId }: StepContext): AppThunk<Promise<unknown>> =>
  (dispatch, getState) =>
    dispatch(
      putCompetitionSettingAsync({
        setting_id: 'enable_viewing_my_profile_in_environment',
        enabled: selectInstanceSettingEnabled(getState(), 'enable_my_profile_view') === true,
        value: null,
        customerId,
        competitionId,
        modifiedBy: userId,
        disableSuccessMessage: true,
      }),
    );

/** Creates the environment with its menus. `own` contains fields that differ from the defaults. */
export const environmentSteps = (own: Partial<EnvironmentValues> = {}): CreationStep[] => [
  { name: 'place', stage: 'environment', run: findPlace },
  { name: 'environment', stage: 'environment', run: (context) => createEnvironment(context, own) },
  { name: 'menus', stage: 'menu', run: addMenus },
  { name: 'profiles', stage: 'settings', run: showProfiles },
];
