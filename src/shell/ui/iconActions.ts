/** What a click on a well-known icon does, as the key of the text that names it for everybody. */
export const ICON_ACTIONS = {
  times: 'vyx.admin.Onboarding.BtnClose',
  'chevron-left': 'vyx.admin.Modal.Previous',
  'chevron-right': 'vyx.admin.Modal.Next',
  'arrow-left': 'vyx.admin.Onboarding.BtnBack',
  search: 'vyx.all.input.search',
  filter: 'vyx.all.input.filter',
  plus: 'vyx.admin.FormEngine.Add',
  pen: 'vyx.admin.ReportFilterList.Edit',
  pencil: 'vyx.admin.ReportFilterList.Edit',
  edit: 'vyx.admin.ReportFilterList.Edit',
  'trash-alt': 'vyx.admin.BlogSelect.Delete',
  copy: 'vyx.admin.LoginFormTOTP.QRCodeCopyButton',
  print: 'vyx.admin.CertificateActivity.PrintOut',
  eye: 'vyx.admin.UserHistory.ToView',
  'external-link-alt': 'vyx.admin.Onboarding.BtnOpen',
  'question-circle': 'vyx.ui.help',
} as const;

export type ActionIcon = keyof typeof ICON_ACTIONS;
