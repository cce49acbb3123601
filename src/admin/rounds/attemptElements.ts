/*
 * Lists the elements of the attempts tab as plain data: headings, switches and two components,
 * each with a predicate on the store state that decides whether it is offered. The rules and
 * switches need the right to manage modules, while the list of attempts and its heading depend on
 * hasKnownAttempts. AttemptRules follows the switch allow_multiple_tries through the shared form
 * values, so turning that switch on has to leave rules for it to show.
 */
import type { StoreState } from '~/core/store/store';
import { SMALL_SWITCH } from '../kit/form/elements';
import { AttemptRules, FIRST_TRY, nextTry } from './attempts/AttemptRules';
import { RoundAttempts } from './attempts/RoundAttempts';
import { mayManageAttempts, mayManageRounds } from './roundRights';
import { hasRoundInEditor } from './roundRow';
import type { RoundElement } from './roundValues';

const toggle = {
  tab: 'attempts',
  ...SMALL_SWITCH,
  customClass: 'ToggleSwitch__Fixed',
} as const;

/**
 * The list and its heading share this predicate, so that the heading doesn't stand there without
 * the list.
 */
const hasKnownAttempts = (state: StoreState) => hasRoundInEditor(state) && mayManageAttempts(state);

/** Fields for the number of attempts, and the attempts that learners have made. */
export const attemptElements: RoundElement[] = [
  {
    tab: 'attempts',
    heading: 'vyx.admin.RoundFormV2.GroupAttemptConfigurationTitle',
    isOffered: mayManageRounds,
  },
  {
    ...toggle,
    name: 'allow_multiple_tries',
    label: 'vyx.admin.RoundFormV2.AllowAttemps',
    help: 'vyx.admin.RoundFormV2.AllowAttempsHelp',
    isOffered: mayManageRounds,
    // Turning the switch on puts in two rules, for 100 and 95 percent, unless there is already a
    // second one at index 1. Stored rules such as 100, 90 and 50 thus survive switching off and on
    // again. Turning it off changes no rules here.
    onChange: (isOn, form) =>
      isOn && !form.getValues('attempts.1') && form.setValue('attempts', [FIRST_TRY, nextTry(1)]),
  },
  {
    tab: 'attempts',
    component: AttemptRules,
    checks: 'attempts',
    names: { attempts: 'vyx.admin.RoundFormV2.GroupAttemptConfigurationTitle' },
    isOffered: mayManageRounds,
  },
  {
    ...toggle,
    name: 'reopen_attempts_when_mission_structure_changed',
    label: 'vyx.admin.RoundFormV2.ReopenAttempsWhenModuleStructureChanges',
    help: 'vyx.admin.RoundFormV2.ReopenAttempsWhenModuleStructureChangesHelp',
    isOffered: mayManageRounds,
  },
  {
    ...toggle,
    name: 'reopen_attempts_when_activity_content_changes',
    label: 'vyx.admin.RoundFormV2.ReopenAttempsWhenActivityContentChanges',
    help: 'vyx.admin.RoundFormV2.ReopenAttempsWhenActivityContentChangesHelp',
    isOffered: mayManageRounds,
  },
  {
    ...toggle,
    name: 'enable_reprocessing_late_attempts',
    label: 'vyx.admin.RoundFormV2.ReprocessingLateAttempts',
    help: 'vyx.admin.RoundFormV2.ReprocessingLateAttemptsHelp',
    isOffered: mayManageRounds,
  },
  { tab: 'attempts', heading: 'vyx.admin.RoundFormV2.GroupAttempsTitle', isOffered: hasKnownAttempts },
  { tab: 'attempts', component: RoundAttempts, isOffered: hasKnownAttempts },
];
