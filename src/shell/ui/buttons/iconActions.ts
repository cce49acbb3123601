/** Label keys of well-known icons, for their accessible names. */
export const ICON_ACTIONS = {
  times: 'vyx.ui.close',
  'chevron-left': 'vyx.ui.previous',
  'chevron-right': 'vyx.ui.next',
  'arrow-left': 'vyx.all.back',
  search: 'vyx.all.input.search',
  filter: 'vyx.all.input.filter',
  plus: 'vyx.admin.FormEngine.Add',
  pen: 'vyx.ui.edit',
  pencil: 'vyx.ui.edit',
  edit: 'vyx.ui.edit',
  'trash-alt': 'vyx.ui.delete',
  copy: 'vyx.ui.copy',
  print: 'vyx.ui.print',
  eye: 'vyx.ui.view',
  'external-link-alt': 'vyx.ui.open',
  'question-circle': 'vyx.ui.help',
} as const;

/**
 * Taken from the keys, so an icon added to the table can be used in `IconClickable` without a
 * `label` straight away; the type demands one for other icons.
 */
export type ActionIcon = keyof typeof ICON_ACTIONS;
