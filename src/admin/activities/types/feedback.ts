import { activityEditor } from '../activityEditor';
import { moduleFields } from './moduleFields';

/**
 * Learners rate colleagues and write feedback to them. The scale, and who may receive feedback, are stored in
 * the module.
 */
export default activityEditor({
  type: 'feedback',
  block: 'ActivityFormAcknowledgement',
  words: 'ActivityFormFeedback',
  picture: 'never',
  codePrefix: 'feedback',
  common: { external_code: { required: true }, skill_id: false, comments: false },
  rules: { own: {}, criteria: { name: 'feedback_criteria', fields: ['scale', 'target_audience_id'] } },
  basic: moduleFields({
    warning: 'vyx.admin.ActivityFormFeedbackDetails.MessageAlertWarning',
    block: 'ActivityFormAcknowledgementDetails',
    details: 'ActivityFormAcknowledgement__details',
    fields: [
      { tab: 'basic', heading: 'vyx.admin.ActivityFormFeedbackDetails.LblSent' },
      {
        tab: 'basic',
        type: 'InputNumber',
        name: 'scale',
        label: 'vyx.admin.ActivityFormFeedbackDetails.MaximumConcept',
        help: 'vyx.admin.ActivityFormFeedbackDetails.ScaleHelp',
        min: 0,
        isWhole: true,
        required: true,
        gridSize: 50,
      },
      {
        tab: 'basic',
        type: 'Select',
        name: 'target_audience_id',
        label: 'vyx.admin.ActivityFormFeedbackDetails.TargetAudience',
        options: [
          { value: '', label: 'vyx.admin.ActivityFormFeedbackDetails.TargetAudienceSelect' },
          { value: 'competition', label: 'vyx.admin.ActivityFormFeedbackDetails.TargetAudienceCompetition' },
          { value: 'group', label: 'vyx.admin.ActivityFormFeedbackDetails.TargetAudienceGroup' },
        ],
        required: true,
        gridSize: 50,
      },
    ],
  }),
});
