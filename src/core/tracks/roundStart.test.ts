/*
 * Runs `decideRoundStart` on a table of modules and compares a short phrase for its result with
 * the expected one. `told` builds the phrase and follows `otherwise` where an introduction has a
 * fallback worth checking. The function takes plain facts, so the cases need neither a store nor a
 * service.
 */
import { expect, test } from 'vitest';
import { decideRoundStart, type RoundStart, type StartFacts } from './roundStart';

const FACTS: StartFacts = {
  competitionId: '5',
  isEditing: false,
  isNewGeneration: false,
  showsTopRanking: false,
};
/**
 * With `competitionId` 5 from `FACTS`, these ids give exactly the address in `PLAYER`.
 */
const ROUND = { roundid: '40', attemptid: '7', status: 'current' };
/**
 * Ids differ from those of `ROUND`, so an address built from the wrong field fails. There is no
 * `attemptid`, which is why the expected module address ends in 0.
 */
const LINK = { typeround: 'link', idcompetitionurl: '6', idtrackurl: '60', idroundurl: '600' };
const PLAYER = '/competition/5/round/40/7';

/**
 * `string & {}` accepts free text such as an address, yet keeps the literal names of `do` as
 * suggestions in an editor.
 */
type Case = [
  rule: string,
  round: Parameters<typeof decideRoundStart>[0],
  expected: RoundStart['do'] | (string & {}),
  facts?: Partial<StartFacts>,
];

/** Describes in a few words what happens when somebody chooses a module. */
function told(start: RoundStart): string {
  // Recursion puts the fallback into the phrase. An introduction that is neither finished nor
  // silent ends up as the bare word 'introduce', so those cases don't check their fallback.
  if (start.do === 'introduce' && start.isFinished) return `another try, or ${told(start.otherwise)}`;
  if (start.do === 'introduce' && start.isSilent) return `a look, then ${told(start.otherwise)}`;
  return start.do === 'open' ? start.address : start.do === 'tell' ? start.reason : start.do;
}

// Several rows set fields for two rules to fix which one wins. The module that is done for good
// also has a challenge, but the ban on reviewing is tested first. A `limittime` of 600 counts only
// while the module isn't done, and a limit of 0 never does, even with `showstopwatch` on.
test.each<Case>([
  ['a module opens', ROUND, PLAYER],
  ['one that was never opened has no attempt yet', { roundid: '40' }, '/competition/5/round/40/0'],
  ['late', { ...ROUND, status: 'done', isstudentlate: 'true' }, PLAYER],
  ['too late', { ...ROUND, status: 'not_done' }, PLAYER],
  ['exempted, with an attempt to look back on', { ...ROUND, status: 'null', idroundexemption: '4' }, PLAYER],
  ['exempted and closed', { status: 'null', roundid: '40', allowclick: 'false' }, 'nothing'],

  ['a closed link', { ...LINK, targettypelink: 'round', allowclick: 'false' }, 'nothing'],
  ['a link to a module', { ...LINK, targettypelink: 'round' }, '/competition/6/round/600/0'],
  ['a link to a track', { ...LINK, targettypelink: 'track', haschallenge: 'true' }, '/menu/6/60'],
  ['a link to an environment', { ...LINK, targettypelink: 'competition' }, '/menu/6'],
  ['a link to nowhere', LINK, 'nothing'],

  ['no module here', {}, 'vyx.track.thereisnomission'],
  ['no module here, for an administrator', { roundid: '' }, 'offerNewRound', { isEditing: true }],

  ['done, to be reviewed', { ...ROUND, status: 'done', allowreview: 'true' }, PLAYER],
  [
    'done for good, whatever it has to say',
    { ...ROUND, status: 'done', allowreview: 'false', haschallenge: 'true' },
    'another try, or vyx.track.cantseemissioncompleted',
  ],
  ['failed', { ...ROUND, status: 'done', lastattemptstatus: 'reprovado' }, `another try, or ${PLAYER}`],
  ['not to be reviewed, but not done either', { ...ROUND, allowreview: 'false' }, PLAYER],

  ['the best players', ROUND, 'introduce', { showsTopRanking: true }],
  ['a challenge, decided', { ...ROUND, status: 'done', haschallenge: 'true' }, 'introduce'],
  ['a challenge screen', { ...ROUND, showchallengescreen: 'true' }, 'introduce'],
  ['a time limit', { ...ROUND, limittime: '600' }, 'introduce'],
  ['a time limit that is past', { ...ROUND, limittime: '600', status: 'done' }, PLAYER],
  ['no time limit', { ...ROUND, limittime: '0', showstopwatch: 'true' }, PLAYER],
  [
    'a clock that is not shown',
    { ...ROUND, limittime: '600' },
    `a look, then ${PLAYER}`,
    { isNewGeneration: true },
  ],
  [
    'a clock that is shown',
    { ...ROUND, limittime: '600', showstopwatch: 'true' },
    'introduce',
    { isNewGeneration: true },
  ],
])('a click on a module: %s', (_, round, expected, facts) => {
  expect(told(decideRoundStart(round, { ...FACTS, ...facts }))).toBe(expected);
});
