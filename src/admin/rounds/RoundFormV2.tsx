/*
 * Puts together the V2 module editor, in which a new module can already get its attempt settings
 * while activities, scoring and track bonds wait for a stored one. Stored values pass through read
 * into the form, edits pass through send to storeLink, and reprocessIfLater is handed over as an
 * extra step. Some form fields, such as star1, don't exist under that name in the stored module
 * and are derived on reading.
 */
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { selectCertificates } from '~/core/certificates/certificates';
import { selectResults } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { endOfNewModule, serviceDateTime } from '~/core/time/dates';
import { needsCertificates } from '../environments/newEnvironment';
import { recordEditor } from '../kit/editors/recordEditor';
import { offeredIf } from '../kit/form/elements';
import { DRAW_NAMES } from './activities/drawRules';
import { RoundActivities } from './activities/RoundActivities';
import { attemptElements } from './attemptElements';
import { FIRST_TRY } from './attempts/AttemptRules';
import { selectTriedCount } from './attempts/attempts';
import { generalElements } from './generalElements';
import LinkForm from './LinkForm';
import { readSwitches, sanitizeRound } from './roundCleaning';
import { storeLink } from './roundLinks';
import { mayManageAttempts, mayManageRounds } from './roundRights';
import {
  hasRoundInEditor,
  kindInEditor,
  mayEditGeneral,
  nameAndPlace,
  needsOfEditor,
  reprocessIfLater,
  roundRow,
} from './roundRow';
import type { RoundElement, RoundValues } from './roundValues';
import { AssignScore } from './scoring/AssignScore';
import { TracksOfRound } from './TracksOfRound';

const activities: RoundElement = {
  tab: 'activities',
  component: RoundActivities,
  names: DRAW_NAMES,
  isOffered: mayManageRounds,
};
const later: RoundElement[] = [
  {
    tab: 'scoring',
    component: AssignScore,
    // Users need the right to manage attempts and the module must not be of the kind recurrents;
    // failing either one removes the scoring tab.
    isOffered: (state) => mayManageAttempts(state) && kindInEditor(state) !== 'recurrents',
  },
  { tab: 'bond', component: TracksOfRound, isOffered: mayManageRounds },
];

/**
 * Activities stand between the general and the attempt elements, which is why they are kept apart
 * from the later ones. The attempt elements aren't tied to a stored module here, so any limits on
 * them come from their own definitions.
 */
const elements = [
  ...generalElements.map((element) => offeredIf(mayEditGeneral, element)),
  offeredIf(hasRoundInEditor, activities),
  ...attemptElements,
  ...later.map((element) => offeredIf(hasRoundInEditor, element)),
];

/**
 * Shows the numbers of activities and attempts on the editor's tabs. Modules that are only links to another
 * place have no attempts.
 */
function useTabs({ control }: UseFormReturn<RoundValues>) {
  const isLink = useWatch({ control, name: 'is_link_module_type' }) === true;
  const isStored = useAppSelector(hasRoundInEditor);
  const activities = useAppSelector((state) => selectResults(state, 'roundActivities').length);
  const tried = useAppSelector(selectTriedCount);
  const isTriedKnown = useAppSelector(mayManageAttempts);
  const ofActivities = { count: activities, alert: activities === 0 };
  // For a new module the spread of false adds nothing, so its attempts tab has neither count nor
  // alert. For a stored module, 0 raises the alert only if the user may manage attempts; without
  // that right, 0 isn't taken as proof that nobody tried.
  return {
    activities: ofActivities,
    attempts: { visible: !isLink, ...(isStored && { count: tried, alert: isTriedKnown && tried === 0 }) },
    scoring: ofActivities,
  };
}

/**
 * The certificates are added to the needs because send reads them from the store; without them the
 * cleaning would work with whatever the store holds at that moment.
 */
const PlayedForm = recordEditor({
  ...roundRow,
  form: 'editorRoundFormV2',
  needs: [...needsOfEditor, needsCertificates],
  // Fallbacks apply to null and undefined only. Scores of [60, 80, 100] give a star1 of 60, a
  // first score of 0 stays 0, and a module without scores gets 70. Likewise, a stored false for
  // late reprocessing stays false. These derived fields come after the spreads so that they win.
  read(record): RoundValues {
    const round = record as unknown as RoundValues;
    return {
      ...round,
      ...readSwitches(round),
      star1: round.scores?.[0] ?? 70,
      enable_reprocessing_late_attempts: round.reprocessing_late_attempts ?? true,
    };
  },
  // star1 and the first score are both 70 and should change together, since read takes star1 from
  // scores[0] when the module is opened again. The same goes for the fallback of 70 in read.
  start: ({ trackId }, state): Partial<RoundValues> => ({
    ...nameAndPlace(state, trackId),
    track_id: Number(trackId),
    is_link_module_type: false,
    start_date: serviceDateTime(Date.now()),
    end_date: endOfNewModule(),
    status: true,
    visible: true,
    show_stars: true,
    star1: 70,
    scores: [70, 100, 100],
    certificate_view_rule: 'round_completed',
    enable_linkedin_button: true,
    enable_send_notification_certificate_available: true,
    send_round_opening_reminder: true,
    send_round_closing_reminder: true,
    points: 100,
    allow_partial_score: true,
    display_mission_score: true,
    show_score_panel: true,
    show_feedback: true,
    allow_points_after_disapproval: true,
    challenge: { target_audience_id: 'competicao' },
    attempts: [FIRST_TRY],
    enable_reprocessing_late_attempts: true,
    display_score_ranking_type: 'all',
  }),
  elements,
  tabs: {
    general: { label: 'vyx.admin.RoundFormV2.TabGeneral' },
    activities: { label: 'vyx.admin.RoundFormV2.TabActivities' },
    attempts: { label: 'vyx.admin.RoundFormV2.TabAttempts' },
    scoring: { label: 'vyx.admin.RoundFormV2.TabAssignScore' },
    bond: { label: 'vyx.admin.RoundFormV2.TabBond' },
  },
  useTabs,
  // A round_id marks a stored module: with one, the user is sent as updated_by, without one as
  // createdby. modifiedBy is sent in both cases.
  send: (round: RoundValues, { state, userId }) => ({
    ...sanitizeRound(round, selectCertificates(state), roundRow.find(state) as RoundValues | undefined),
    modifiedBy: userId,
    ...(round.round_id ? { updated_by: userId } : { createdby: userId }),
  }),
  store: storeLink,
  otherEditor: LinkForm,
  also: reprocessIfLater,
});

/**
 * Opens the V2 editor of a module. Modules that are only links to another place have a form of their
 * own.
 */
export default function RoundFormV2() {
  // The row type that RoundList puts in the address arrives here; without it, the played form
  // opens.
  const isLink = getQuerystringByKey(useLocation(), 'roundType') === 'link';
  return (
    <div id="step1_Training" className="RoundFormV2">
      {isLink ? <LinkForm /> : <PlayedForm />}
    </div>
  );
}
