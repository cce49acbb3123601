/*
 * Describes the editing form for an activity of type `acknowledgement`, whose settings are mostly
 * numbers and choices about the module. `rules` splits the setting names in two: the two dates
 * stand under `own`, and the other seven are listed as criteria under `acknowledgement_criteria`.
 * `moduleFields` receives an input for each of those nine names, grouped into boxes with `inBox`,
 * whose results are spread so that headings and inputs form one flat list. A setting thus appears
 * twice, as a name in `rules` and as an input in `basic`, and the two places must agree. The end
 * date is also checked with `endFault`.
 */
import { inBox } from '../../kit/form/elements';
import { endFault } from '../../rounds/period';
import { activityEditor } from '../activityEditor';
import type { ActivityElement, ActivityValues } from '../activityValues';
import { moduleFields } from './moduleFields';

/**
 * Builds one whole-number input for the "sent" and "received" boxes, so that its five uses share
 * the same limits. Zero is accepted but an empty input is not: to give no coins, an administrator
 * enters 0. The largest value is 999,999,999. `name` must be a key of `ActivityValues`, so a
 * misspelt setting fails type checking. The `gridSize` values of a box add up to 100: 40 + 30 + 30
 * for what is sent, 50 + 50 for what is received. Naming this constant `number` leaves the type
 * `number` usable, because TypeScript keeps values and types apart.
 */
const number = (
  name: keyof ActivityValues,
  label: string,
  help: string,
  gridSize: number,
): ActivityElement => ({
  tab: 'basic',
  type: 'InputNumber',
  name,
  label,
  help,
  min: 0,
  max: 999_999_999,
  isWhole: true,
  required: true,
  gridSize,
});

/**
 * Learners thank colleagues. How many thanks they must send, and what each is worth, is stored in the module.
 */
export default activityEditor({
  type: 'acknowledgement',
  picture: 'never',
  codePrefix: 'goal',
  common: {
    statement: { required: true },
    external_code: { required: true },
    skill_id: false,
    comments: false,
  },
  rules: {
    own: { start_date: 'start_date', end_date: 'end_date' },
    criteria: {
      name: 'acknowledgement_criteria',
      fields: [
        'number_of_acknowledgements_sent',
        'points_per_acknowledgement_sent',
        'coins_per_acknowledgement_sent',
        'points_per_acknowledgement_received',
        'coins_per_acknowledgement_received',
        'target_audience_id',
        'round_acknowledgement_type_id',
      ],
    },
  },
  basic: moduleFields({
    warning: 'vyx.admin.ActivityFormAcknowledgementDetails.MessageAlertWarning',
    block: 'ActivityFormIndividualGoalDetails',
    details: 'ActivityFormAcknowledgement__details',
    fields: [
      { tab: 'basic', heading: 'vyx.admin.ActivityForm.ModuleRules' },
      ...inBox<ActivityElement>('ActivityFormAcknowledgement__spacebetween', [
        {
          tab: 'basic',
          type: 'InputDateTime',
          name: 'start_date',
          label: 'vyx.admin.ActivityFormAcknowledgementDetails.Start',
          help: 'vyx.admin.ActivityFormAcknowledgementDetails.StartHelp',
          showTimeSelect: true,
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'InputDateTime',
          name: 'end_date',
          label: 'vyx.admin.ActivityFormAcknowledgementDetails.EndDate',
          help: 'vyx.admin.ActivityFormAcknowledgementDetails.EndDateHelp',
          check: endFault,
          showTimeSelect: true,
          gridSize: 50,
        },
      ]),
      ...inBox<ActivityElement>('ActivityFormAcknowledgement__send', [
        { tab: 'basic', heading: 'vyx.admin.ActivityFormAcknowledgementDetails.LblSent', isPart: true },
        number(
          'number_of_acknowledgements_sent',
          'vyx.admin.ActivityFormAcknowledgementDetails.NumberOfAcknowledgementsSent',
          'vyx.admin.ActivityFormAcknowledgementDetails.NumberOfAcknowledgementsSentHelp',
          40,
        ),
        number(
          'points_per_acknowledgement_sent',
          'vyx.admin.ActivityFormAcknowledgementDetails.ScoreSent',
          'vyx.admin.ActivityFormAcknowledgementDetails.ScoreSentHelp',
          30,
        ),
        number(
          'coins_per_acknowledgement_sent',
          'vyx.admin.ActivityFormAcknowledgementDetails.CoinsSent',
          'vyx.admin.ActivityFormAcknowledgementDetails.CoinsSentHelp',
          30,
        ),
      ]),
      ...inBox<ActivityElement>('ActivityFormAcknowledgement__receive', [
        { tab: 'basic', heading: 'vyx.admin.ActivityFormAcknowledgementDetails.LblReceive', isPart: true },
        number(
          'points_per_acknowledgement_received',
          'vyx.admin.ActivityFormAcknowledgementDetails.ScoreReceived',
          'vyx.admin.ActivityFormAcknowledgementDetails.ScoreReceivedHelp',
          50,
        ),
        number(
          'coins_per_acknowledgement_received',
          'vyx.admin.ActivityFormAcknowledgementDetails.MoedasReceived',
          'vyx.admin.ActivityFormAcknowledgementDetails.MoedasReceivedHelp',
          50,
        ),
      ]),
      ...inBox<ActivityElement>('ActivityFormAcknowledgement__spacebetween', [
        {
          tab: 'basic',
          type: 'Select',
          name: 'target_audience_id',
          label: 'vyx.admin.ActivityFormAcknowledgementDetails.TargetAudience',
          options: [
            { value: '', label: 'vyx.admin.ActivityFormAcknowledgementDetails.TargetAudienceSelect' },
            {
              value: 'competition',
              label: 'vyx.admin.ActivityFormAcknowledgementDetails.TargetAudienceCompetition',
            },
            { value: 'group', label: 'vyx.admin.ActivityFormAcknowledgementDetails.TargetAudienceGroup' },
          ],
          required: true,
          gridSize: 50,
        },
        {
          tab: 'basic',
          type: 'Select',
          name: 'round_acknowledgement_type_id',
          label: 'vyx.admin.ActivityFormAcknowledgementDetails.RoundAcknowledgementTypeId',
          options: [
            {
              value: '',
              label: 'vyx.admin.ActivityFormAcknowledgementDetails.RoundAcknowledgementTypeIdSelect',
            },
            {
              value: 'automatically',
              label: 'vyx.admin.ActivityFormAcknowledgementDetails.RoundAcknowledgementTypeIdAuto',
            },
            {
              value: 'moderated',
              label: 'vyx.admin.ActivityFormAcknowledgementDetails.RoundAcknowledgementTypeIdModeration',
            },
          ],
          required: true,
          gridSize: 50,
        },
      ]),
    ],
  }),
});
