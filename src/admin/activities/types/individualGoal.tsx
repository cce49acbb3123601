/*
 * Defines the editor for `individualGoal` activities, whose fields mostly describe the module that
 * goes with the activity. The form uses its own names for some of them, and the `own` map pairs
 * each with the module's name: `module_name` with `name`, and `module_code` with `external_code`.
 * The activity's `external_code` is switched off under `common`, so the code typed here is the
 * module's. When you add a module field, give it an entry in that map as well as an element in the
 * list. Points must be whole numbers from 0 to 999,999,999, and `endFault` checks the end date.
 */
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { inBox } from '../../kit/form/elements';
import { endFault } from '../../rounds/period';
import { activityEditor } from '../activityEditor';
import type { ActivityElement } from '../activityValues';
import { moduleFields } from './moduleFields';

/** Links to an article on how other systems report learners' progress. */
function AboutGoals() {
  // Hooks must run in the same order in every render, so this call stays above the early return.
  const t = useTranslate();
  // The article's address comes from the configuration, so an installation can choose its own
  // article or have none.
  const { goalArticleAddress } = appConfig();
  // Without an address the whole alert disappears, since its text leads up to the link and makes
  // no sense alone. An empty string counts as no address.
  if (!goalArticleAddress) return null;
  // The link opens in a new tab, so the form and its unsaved values stay open. With `noopener
  // noreferrer`, the article's page gets no handle on this window and isn't told which address the
  // reader came from.
  return (
    <div className="FormEngine__Field">
      <MessageAlert>
        {t('vyx.admin.ActivityFormIndividualGoalDetails.MessageAlertIndividualGoal')}{' '}
        <a className="text-bold" href={goalArticleAddress} target="_blank" rel="noopener noreferrer">
          {t('vyx.admin.All.ClickHere')}
        </a>
      </MessageAlert>
    </div>
  );
}

/**
 * A goal that each learner must reach within a period. Target and dates are stored in the activity's module,
 * which gets the goal's text as its name.
 */
export default activityEditor({
  type: 'individualGoal',
  picture: 'never',
  codePrefix: 'goal',
  common: {
    statement: false,
    order: false,
    external_code: false,
    skill_id: false,
    comments: false,
    reopen_attempts: { tab: 'modules' },
  },
  gone: {
    why: 'vyx.admin.ActivityFormIndividualGoal.WarningMessage',
    description: 'vyx.admin.ActivityFormIndividualGoal.WarningMessageDescription',
    back: 'vyx.admin.ActivityFormIndividualGoal.Back',
  },
  rules: {
    own: {
      module_name: 'name',
      points: 'points',
      start_date: 'start_date',
      end_date: 'end_date',
      module_code: 'external_code',
      allow_partial_score: 'allow_partial_score',
      overcome_goal: 'overcome_goal',
    },
  },
  basic: moduleFields({
    warning: 'vyx.admin.ActivityFormIndividualGoalDetails.MessageAlert',
    block: 'ActivityFormIndividualGoalDetails',
    details: 'ActivityFormIndividualGoalDetails__details',
    fields: [
      { tab: 'basic', heading: 'vyx.admin.ActivityForm.ModuleRules' },
      {
        tab: 'basic',
        type: 'InputText',
        name: 'module_name',
        label: 'vyx.admin.ActivityFormIndividualGoalDetails.Goal',
        help: 'vyx.admin.ActivityFormIndividualGoalDetails.GoalHelp',
        maxLength: 200,
        required: true,
      },
      ...inBox<ActivityElement>('ActivityFormIndividualGoalDetails__spacebetween', [
        {
          tab: 'basic',
          type: 'InputDateTime',
          name: 'start_date',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.StartDate',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.StartDateHelp',
          showTimeSelect: true,
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'InputDateTime',
          name: 'end_date',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.EndDate',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.EndDateHelp',
          check: endFault,
          showTimeSelect: true,
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'InputNumber',
          name: 'points',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.Score',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.ScoreHelp',
          min: 0,
          max: 999_999_999,
          isWhole: true,
          required: true,
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'InputText',
          name: 'module_code',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.ExternalCode',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.ExternalCodeHelp',
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'Checkbox',
          name: 'allow_partial_score',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.AllowPartialScore',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.AllowPartialScoreHelp',
        },
        {
          tab: 'basic',
          type: 'Checkbox',
          name: 'overcome_goal',
          label: 'vyx.admin.ActivityFormIndividualGoalDetails.OvercomeGoal',
          help: 'vyx.admin.ActivityFormIndividualGoalDetails.OvercomeGoalHelp',
        },
        { tab: 'basic', component: AboutGoals },
      ]),
    ],
  }),
});
