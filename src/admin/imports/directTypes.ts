/**
 * Types of data that people can import at once, without the queue. The service has one name for the template
 * of a type and another for its upload.
 */
export const DIRECT_TYPES = [
  {
    template: { value: 'Alternative', label: 'vyx.admin.ImportData.ExportAlternatives' },
    upload: { value: 'Alternatives', label: 'vyx.admin.ImportData.ImportAlternatives' },
  },
  {
    template: { value: 'Activity', label: 'vyx.admin.ImportData.ExportActivities' },
    upload: { value: 'Activities', label: 'vyx.admin.ImportData.ImportActivities' },
  },
  {
    template: { value: 'Attributes/values', label: 'vyx.admin.ImportData.ImportAttributeValues' },
    upload: { value: 'Attributes/values', label: 'vyx.admin.ImportData.ImportAttributeValues' },
  },
  {
    template: { value: 'Exemption', label: 'vyx.admin.ImportData.ExportExemption' },
    upload: { value: 'Exemptions', label: 'vyx.admin.ImportData.ImportExemption' },
  },
  {
    template: { value: 'Group', label: 'vyx.admin.ImportData.ExportGroup' },
    upload: { value: 'Groups', label: 'vyx.admin.ImportData.ImportGroup' },
  },
  {
    template: { value: 'Score', label: 'vyx.admin.ImportData.ExportScore' },
    upload: { value: 'Answers', label: 'vyx.admin.ImportData.ImportAnswers' },
  },
  {
    template: { value: 'Round', label: 'vyx.admin.ImportData.ExportRounds' },
    upload: { value: 'Rounds', label: 'vyx.admin.ImportData.ImportRounds' },
  },
  {
    template: { value: 'RecurrentRound', label: 'vyx.admin.ImportData.ExportRecurrentRound' },
    upload: { value: 'Rounds/Recurrents', label: 'vyx.admin.ImportData.ImportRoundsAndRoundRecurrents' },
  },
  {
    template: { value: 'Label', label: 'vyx.admin.ImportData.ExportLabels' },
    upload: { value: 'Labels', label: 'vyx.admin.ImportData.ImportLabels' },
  },
  {
    template: { value: 'User', label: 'vyx.admin.ImportData.ExportUsers' },
    upload: { value: 'Users', label: 'vyx.admin.ImportData.ImportUsers' },
  },
  {
    template: { value: 'Users/importAttributes', label: 'vyx.admin.ImportData.ImportUserAttributes' },
    upload: { value: 'Users/importAttributes', label: 'vyx.admin.ImportData.ImportUserAttributes' },
  },
  {
    template: { value: 'UserGroup', label: 'vyx.admin.ImportData.ExportUserGroup' },
    upload: { value: 'Users/Groups', label: 'vyx.admin.ImportData.ImportUserGroup' },
  },
  {
    template: { value: 'UserTrackProfile', label: 'vyx.admin.ImportData.ExportUserTrackProfile' },
    upload: { value: 'GameProfiles', label: 'vyx.admin.ImportData.ImportUserTrackProfile' },
  },
  {
    template: { value: 'RoundActivity', label: 'vyx.admin.ImportData.ExportRoundActivity' },
    upload: { value: 'Rounds/RoundActivities', label: 'vyx.admin.ImportData.ImportRoundActivity' },
  },
  {
    template: { value: 'RoundsLink', label: 'vyx.admin.ImportData.ExportRoundLink' },
    upload: { value: 'RoundsLink', label: 'vyx.admin.ImportData.ImportRoundLink' },
  },
];
