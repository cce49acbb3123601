/*
 * Opens editors on prepared records, presses Confirm without touching a field, and compares the
 * company's data before and after the save. Each case has a `prepare` function that changes the
 * sandbox's records and returns the ids for the address, so it must run before the page opens.
 * `changesBetween` then lists the differences, of which there may be none apart from the added
 * fields that `ADDED` names.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { findRound } from '../../../sandbox/world/rounds';
import { changeSetting } from '../../../sandbox/world/settings';
import { findEnvironment } from '../../../sandbox/world/standings';
import { findTrack } from '../../../sandbox/world/tracks';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { isSame } from './form/isSame';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const company = () => world.sandbox.world.instances[0]!;

/**
 * Matches fields that a save may add to a record: who saved it, and names and switches that only the V2
 * editors (V2) store.
 */
const ADDED =
  /\.(customerId|modifiedBy|updated_by|updated_by_name|last_update|environment_name|show_stopwatch|allow_multiple_tries|enable_(coin_bonus|total_bonus_when_approved|prerequisite_between_modules|reprocessing_late_attempts))$/;

type Parent = Record<string, unknown> | null | undefined;
const isParent = (value: unknown) => typeof value === 'object' && value !== null;

/** Names and new values of all changed fields. */
function changesBetween(old: unknown, now: unknown, name = ''): [string, unknown][] {
  // One side being an object is enough to go deeper: a missing side spreads to no keys, so the
  // fields of a new or removed object are listed one by one. Array entries are named by index, as
  // in ".attempts.0.percentage_of_score".
  if (isParent(old) || isParent(now)) {
    const [before, after] = [old, now] as Parent[];
    return Object.keys({ ...before, ...after }).flatMap((key) =>
      changesBetween(before?.[key], after?.[key], `${name}.${key}`),
    );
  }
  // A name in `ADDED` is excused only where the field had no value before; a changed value of the
  // same field is still reported.
  return isSame(old, now) || (old === undefined && ADDED.test(name)) ? [] : [[name, now]];
}

/**
 * `environment` removes these settings altogether. A save that put one back would be reported,
 * since `ADDED` doesn't cover its `setting_id`.
 */
const CLASSIC_LACKS = ['enable_gamification_itens', 'enable_coins', 'enable_ranking'];

function environment() {
  const stored = findEnvironment(company(), '201');
  stored.settings = stored.settings.filter(({ setting_id }) => !CLASSIC_LACKS.includes(setting_id));
  return { competitionId: 201 };
}

/** An environment whose menus link to a blog, though its blog is switched off. */
function menus() {
  changeSetting(findEnvironment(company(), '201').settings, 'enable_blog', { enabled: false });
  return { competitionId: 201 };
}

/**
 * A track with all display options off. Its record names a certificate, although certificates are switched
 * off.
 */
const track = (trackId: number, own?: object) => () => {
  // Runs inside the test. The outer call happens while the cases are being listed, when `world`
  // isn't set yet.
  const { record } = findTrack(company(), String(trackId));
  Object.assign(record, {
    certificate_id: 2,
    enable_track_certificate: false,
    enable_linkedin_button: false,
    show_competition_name_on_track_title: false,
    show_mission_name: false,
    show_mission_date: false,
    show_mission_status: false,
    enable_line_wrapping_of_modules: false,
    ...own,
  });
  return { competitionId: record.competition_id, trackId };
};

const round = (roundId: number, own?: object) => () => {
  const { environment, track, round } = findRound(company(), roundId);
  // Written into the stored record before the editor loads it, so `own` counts as old data and not
  // as a change.
  Object.assign(round, own);
  const { competition_id: competitionId } = environment.record;
  const ids = { competitionId, trackId: track.record.track_id, roundId };
  // The address of a link's editor also needs the type of the module.
  return round.link ? { ...ids, roundType: 'link' } : ids;
};

const PICTURES = { file: 'fundo.jpg', allow_thumbnail: true };
const RULES = {
  number_of_coins: '5',
  total_bonus_when_approved: 10,
  prerequisite: '2010101',
  limit_time: 300,
  attempts: [
    { percentage_of_score: 100, release_period_in_days: 0 },
    { percentage_of_score: 80, release_period_in_days: 1 },
  ],
};

/**
 * Records for editors that exist in two versions, by command and then by the name of the case.
 */
const CLASSIC = {
  'competition/edit': { environment },
  'track/edit': {
    list: track(20101, { file: 'about:blank' }),
    'list with pictures': track(21301, PICTURES),
    icons: track(20102),
    gallery: track(20103, { ...PICTURES, type_id: 'gallery' }),
    page: track(21501),
  },
  'round/edit': {
    module: round(2010303),
    'module without a switch for stars': round(2010304, { show_stars: undefined, scores: [60, 80, 90] }),
    'module with rules': round(2010304, RULES),
    goal: round(2010305),
    acknowledgement: round(2020401, { kind: 'acknowledgements' }),
    feedback: round(2020402, { kind: 'feedbacks' }),
    link: round(2010213),
  },
};
/**
 * These editors have the same command whether the new screens are switched on or off.
 */
const BOTH = { 'ranking/edit': { rankings: environment }, 'menuManagement/edit': { menus } };

/**
 * Lists fifteen records twice, which makes thirty tests. With `isV2`, "track/edit" becomes
 * "trackV2/edit", while "ranking/edit" stays as it is.
 */
const cases = [false, true].flatMap((isV2) =>
  Object.entries({ ...CLASSIC, ...BOTH }).flatMap(([command, records]) =>
    Object.entries(records).map(([name, prepare]) => ({
      name,
      command: isV2 && command in CLASSIC ? command.replace('/', 'V2/') : command,
      isV2,
      prepare,
    })),
  ),
);

test.each(cases)('an untouched Confirm changes nothing: $name in $command', async (opened) => {
  changeSetting(company().settings, 'enable_new_environment_screen', { enabled: opened.isV2 });
  // For the track 20101 this gives "&competitionId=201&trackId=20101".
  const ids = Object.entries(opened.prepare()).map(([name, id]) => `&${name}=${id}`);
  const user = openAdministration(world, 'marina', `#/menu?editor=${opened.command}${ids.join('')}`);
  const confirm = await screen.findByTestId('Modal__BtnConfirm');
  // The dialog shows its button while parts of it may still be loading; the copy and the press
  // have to wait for them.
  await waitFor(() => expect(document.querySelector('.Modal .Spinner')).toBeNull());
  // A copy, since a mere reference would show the saved state too.
  const before = structuredClone(company());
  await user.click(confirm);
  // The array must match in length, so a further notification fails the test as well. Waiting for
  // it also makes sure that the save has ended before the comparison.
  await waitFor(() => expect(world.store.getState().ui.notifications).toMatchObject([{ type: 'success' }]));
  expect(changesBetween(before, company())).toEqual([]);
});
