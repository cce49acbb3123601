/*
 * Puts together the classic module editor from lists of elements and hands them to recordEditor,
 * which gets the steps for reading, starting, sending and storing a module. A new module starts
 * with the general elements only; activities, attempts and scoring join them once the editor holds
 * a stored module. Counts from the store decide which tabs are visible or alerting. The address
 * decides whether this form or LinkForm is shown.
 */
import { type UseFormReturn, useWatch } from 'react-hook-form';
import { useLocation } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses/addresses';
import { selectResults } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { endOfNewModule, serviceDateTime } from '~/core/time/dates';
import { recordEditor } from '../kit/editors/recordEditor';
import { offeredIf } from '../kit/form/elements';
import { DRAW_NAMES } from './activities/drawRules';
import { RoundActivities } from './activities/RoundActivities';
import { FIRST_TRY } from './attempts/AttemptRules';
import { selectLatestAttempts } from './attempts/attempts';
import { LatestAttempts } from './attempts/RoundAttempts';
import { advancedElements, basicElements, settingElements } from './classic/elements';
import { nameElements } from './classic/nameElements';
import type { ClassicRoundElement } from './classic/tabs';
import { isInPicturedList, pictureElement } from './generalElements';
import LinkForm from './LinkForm';
import { readScores, sanitizeClassicRound } from './roundCleaning';
import { storeLink } from './roundLinks';
import { mayManageAttempts, mayManageRounds } from './roundRights';
import {
  hasRoundInEditor,
  kindInEditor,
  mayEditGeneral,
  nameAndPlace,
  needsOfEditor,
  roundRow,
} from './roundRow';
import type { RoundValues } from './roundValues';
import { AssignScore } from './scoring/AssignScore';

/** New modules may have a picture even if their track shows none yet. */
const mayHavePicture = (state: StoreState) => !hasRoundInEditor(state) || isInPicturedList(state);

/**
 * The picture element is copied rather than changed, because pictureElement is imported and a
 * change would reach its other users. Wrapping comes last, so the mayEditGeneral condition is
 * applied to the picture as well.
 */
const general = [
  ...nameElements,
  ...basicElements,
  ...advancedElements,
  { ...pictureElement, tab: 'advanced', isOffered: mayHavePicture } as ClassicRoundElement,
  ...settingElements,
].map((element) => offeredIf(mayEditGeneral, element));

const later: ClassicRoundElement[] = [
  { tab: 'activities', component: RoundActivities, names: DRAW_NAMES, isOffered: mayManageRounds },
  { tab: 'attempts', component: LatestAttempts, isOffered: mayManageAttempts },
  {
    tab: 'scoring',
    component: AssignScore,
    // Both conditions must hold: without the right to manage attempts the tab is missing for every
    // kind, and for recurrents it is missing whatever the rights.
    isOffered: (state) => mayManageAttempts(state) && kindInEditor(state) !== 'recurrents',
  },
];

/**
 * With 3 activities and no attempts, activities and scoring both show 3 without an alert, while
 * attempts shows 0 with one. With no activities, attempts is hidden and the other two alert.
 * Comparing with true makes an unset link switch count as a played module, so settings stays
 * visible.
 */
function useTabs({ control }: UseFormReturn<RoundValues>) {
  const isLink = useWatch({ control, name: 'is_link_module_type' }) === true;
  const activities = useAppSelector((state) => selectResults(state, 'roundActivities').length);
  const attempts = useAppSelector((state) => selectLatestAttempts(state).length);
  const ofActivities = { count: activities, alert: activities === 0 };
  return {
    settings: { visible: !isLink },
    activities: ofActivities,
    attempts: { visible: activities > 0, count: attempts, alert: attempts === 0 },
    scoring: ofActivities,
  };
}

const PlayedForm = recordEditor({
  ...roundRow,
  form: 'editorRoundForm',
  needs: needsOfEditor,
  read: (round): RoundValues => readScores(round as unknown as RoundValues),
  // Only the order is taken from nameAndPlace, not the rest of its result. Position matters here:
  // readScores({}) is spread after show_stars, so what it returns wins over the lines above it and
  // loses to those below.
  start: ({ trackId }, state): Partial<RoundValues> => ({
    track_id: Number(trackId),
    order: nameAndPlace(state, trackId).order,
    is_link_module_type: false,
    start_date: serviceDateTime(Date.now()),
    end_date: endOfNewModule(),
    show_stars: true,
    ...readScores({}),
    equalize_mission_time_with_round_end_date: true,
    attempts: [FIRST_TRY],
    send_round_opening_reminder: true,
    send_round_closing_reminder: true,
    points: 100,
    allow_partial_score: true,
    display_mission_score: true,
    allow_points_after_disapproval: true,
    show_score_panel: true,
    display_score_ranking_type: 'all',
    allow_navigation: true,
    show_feedback: true,
    allow_review_after_finishing_mission: true,
    visible: true,
    question_group_rules: [],
    total_of_activities: 999,
  }),
  elements: (state) => (hasRoundInEditor(state) ? [...general, ...later] : general),
  tabs: {
    general: { label: 'vyx.admin.RoundForm.TabBasic' },
    advanced: { label: 'vyx.admin.RoundForm.TabAdvanced' },
    settings: { label: 'vyx.admin.RoundForm.TabSettings' },
    activities: { label: 'vyx.admin.RoundForm.TabActivities' },
    attempts: { label: 'vyx.admin.RoundForm.TabAttempts' },
    scoring: { label: 'vyx.admin.RoundForm.assignscore' },
  },
  useTabs,
  // The stored module, undefined for a new one, is passed along with the form's values so that the
  // cleaning can take both into account. modifiedBy comes last so that the current user replaces
  // any earlier value.
  send: (round: RoundValues, { state, userId: modifiedBy }) => ({
    ...sanitizeClassicRound(round, roundRow.find(state) as RoundValues | undefined),
    modifiedBy,
  }),
  store: storeLink,
  otherEditor: LinkForm,
});

/**
 * Opens the classic editor of a module. Modules that are only links to another place have a form of
 * their own.
 */
export default function RoundForm() {
  // Only the exact value link selects LinkForm; a missing or different roundType gives the played
  // form. The stored module isn't consulted, so addresses that open a link must carry the
  // parameter, as those from RoundList do.
  const isLink = getQuerystringByKey(useLocation(), 'roundType') === 'link';
  return <div className="RoundForm">{isLink ? <LinkForm /> : <PlayedForm />}</div>;
}
