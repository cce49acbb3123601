/*
 * Builds the form fields that activity types share, as plain descriptions that depend on the
 * type's `ActivityEditorRow`. `activityEditor` joins them in the order basic, picture, advanced
 * and comments, with the type's own fields in between. It lets the row's `common` change or remove
 * the basic, advanced and comment fields, but not the picture, which only the row's `picture`
 * setting can remove. `hintBehind` stands apart, as `activityEditor` does not add it.
 */
import { useWatch } from 'react-hook-form';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { activityTypeTable } from '~/data/activityTypeTable';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormPrerequisite } from '../kit/form/elements';
import type { ActivityEditorRow } from './activityEditor';
import type { ActivityElement, ActivityValues } from './activityValues';
import { mayReopenAttempts } from './reopening';
import { skillField } from './skillField';

/**
 * Names no value, unlike `COMMENTED`, because the id differs for each activity and only its
 * presence matters.
 */
export const STORED: FormPrerequisite<ActivityValues> = { field: 'activity_id' };
const COMMENTED: FormPrerequisite<ActivityValues> = { field: 'display_comment', value: true };

/** Id of the rule that learners may comment at any time. */
export const COMMENT_ALWAYS = 1;
/** Id of the choice that everybody in the environment may see comments. */
export const WHOLE_ENVIRONMENT = 3;

/** The basic fields of every activity. */
export const basicElements = ({ isGiven, hasShortStatement }: ActivityEditorRow): ActivityElement[] => [
  {
    tab: 'basic',
    type: 'InputText',
    name: 'title',
    label: 'vyx.admin.ActivityForm.Name',
    placeholder: 'vyx.admin.ActivityForm.PlaceholderName',
    required: true,
    maxLength: 200,
    disabled: isGiven,
  },
  {
    tab: 'basic',
    type: 'TextArea',
    name: 'statement',
    label: 'vyx.admin.ActivityForm.Statement',
    placeholder: 'vyx.admin.ActivityForm.PlaceholderStatement',
    maxLength: hasShortStatement ? 1500 : 99_999,
    disabled: isGiven,
  },
  {
    tab: 'basic',
    type: 'InputNumber',
    name: 'workload',
    label: 'vyx.admin.General.Workload',
    help: 'vyx.admin.General.Workload.Help',
    min: 0,
    max: 999_999_999,
    isWhole: true,
    disabled: isGiven,
    gridSize: 50,
  },
];

/**
 * Holds what is the same for all types. `pictureElements` spreads it into a new object, so one
 * type's settings never reach another's.
 */
const picture: ActivityElement = {
  tab: 'advanced',
  type: 'InputMediaLibrary',
  name: 'image',
  label: 'vyx.admin.ActivityForm.Image',
  placeholder: 'vyx.admin.ActivityForm.PlaceholderImage',
  path: 'atividades/imagens',
  extensions: FILE_EXTENSIONS.imagem.extensions,
};

/** Names the picture after the type and, for a stored activity, its id. */
const nameOfPicture = (type: string) => () => {
  // This runs as a hook under the name `useProps`, and `useWatch` gets no `control` here, so the
  // field has to be rendered inside the form's provider. Watching the id updates the name after
  // the first save: for the type name `Teams` it changes from `activityTeams` to
  // `activityTeams_12` once the id is 12. The filter drops a missing id, which would otherwise
  // leave a trailing underscore.
  const id = useWatch<ActivityValues, 'activity_id'>({ name: 'activity_id' });
  return { called: [`activity${type}`, id].filter(Boolean).join('_') };
};

/**
 * Returns a list even for one field or none, so that the caller can spread the result without a
 * check.
 */
export const pictureElements = ({
  type,
  picture: when,
  compressesPicture: enableCompression,
  isGiven: disabled,
}: ActivityEditorRow): ActivityElement[] => {
  if (when === 'never') return [];
  const useProps = nameOfPicture(activityTypeTable[type].name);
  // With `when` missing, the list of prerequisites is empty and the picture is offered for new
  // activities too.
  const prerequisites = when === 'onceStored' ? [STORED] : [];
  return [{ ...picture, enableCompression, disabled, useProps, prerequisites }];
};

/**
 * Fields for a hint to learners, shown once the switch `offer` is on. The name of that switch depends on the
 * type of activity.
 */
export const hintBehind = (offer: 'allow_hint' | 'enable_hint'): ActivityElement[] => [
  {
    tab: 'advanced',
    type: 'Checkbox',
    name: offer,
    label: 'vyx.admin.ActivityForm.EnableHint',
    gridSize: 30,
  },
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'hint',
    label: 'vyx.admin.ActivityForm.Hint',
    placeholder: 'vyx.admin.ActivityForm.HintHelp',
    prerequisites: [{ field: offer, value: true }],
    gridSize: 70,
  },
];

/**
 * `alwaysReopens` only lifts the check of the settings in `mayReopenAttempts`; the prerequisite
 * `STORED` still hides the checkbox for a new activity.
 */
export const advancedElements = ({ alwaysReopens }: ActivityEditorRow): ActivityElement[] => [
  {
    tab: 'advanced',
    type: 'InputNumber',
    name: 'order',
    label: 'vyx.admin.ActivityForm.Order',
    gridSize: 50,
    // The comparison turns any result other than true into false, so the field stays hidden unless
    // the setting is clearly on. A new activity still gets an order without it, from the address
    // or else 1, through `start` in `activityEditor`.
    isOffered: (state) =>
      selectInstanceSettingEnabled(state, 'inform_order_activity_on_management_screen') === true,
  },
  skillField,
  {
    tab: 'advanced',
    type: 'InputText',
    name: 'external_code',
    label: 'vyx.admin.ActivityForm.ExternalCode',
    help: 'vyx.admin.ActivityForm.ExternalCodeHelp',
    gridSize: 50,
  },
  {
    tab: 'advanced',
    type: 'Checkbox',
    name: 'reopen_attempts',
    label: 'vyx.admin.ActivityForm.ReopenAttempts',
    help: 'vyx.admin.activityFormReopenAttempts.helper',
    isOffered: alwaysReopens ? undefined : mayReopenAttempts,
    // A new activity has no attempts to reopen.
    prerequisites: [STORED],
  },
];

/**
 * Left out by `commentElements` unless the row has `hasAudience`, and shown only while comments
 * are switched on. The option values are stored ids, so their sequence 1, 3, 2 is just the order
 * of display.
 */
const audience: ActivityElement = {
  tab: 'comments',
  type: 'Select',
  name: 'comment_target_audience_id',
  label: 'vyx.admin.CommentsActivity.TargetAudience',
  help: 'vyx.admin.CommentsActivity.TargetAudienceHelo',
  options: [
    { value: 1, label: 'vyx.admin.CommentsActivity.TargetAudienceGroup' },
    { value: WHOLE_ENVIRONMENT, label: 'vyx.admin.CommentsActivity.TargetAudienceCompetition' },
    { value: 2, label: 'vyx.admin.CommentsActivity.TargetAudienceNobody' },
  ],
  prerequisites: [COMMENTED],
  gridSize: 50,
};

export const commentElements = ({
  hasAudience,
  startsPermissionAnew,
}: ActivityEditorRow): ActivityElement[] => [
  {
    tab: 'comments',
    type: 'Checkbox',
    name: 'display_comment',
    label: 'vyx.admin.CommentsActivity.AllowComment',
    // Runs when comments are switched on and also when they are switched off. With
    // `startsPermissionAnew`, both directions set the permission to 1, even if 2 was chosen
    // before. Without it, switching on keeps a stored 2 and fills in 1 only where no permission is
    // set, and switching off changes nothing.
    onChange(isOn, form) {
      // Here `audience` is the id chosen in the form and hides the field description of the same
      // name above.
      const [moment, audience] = form.getValues(['comment_moment_answer_id', 'comment_target_audience_id']);
      // Old activities lack these rules, so they start with those of a new activity.
      if (startsPermissionAnew || (isOn && !moment))
        form.setValue('comment_moment_answer_id', COMMENT_ALWAYS);
      // Types without `hasAudience` have no such field, so no audience is set for them that people
      // could neither see nor change.
      if (hasAudience && isOn && !audience) form.setValue('comment_target_audience_id', WHOLE_ENVIRONMENT);
    },
  },
  ...(hasAudience ? [audience] : []),
  {
    tab: 'comments',
    type: 'Select',
    name: 'comment_moment_answer_id',
    label: 'vyx.admin.CommentsActivity.CommentPermission',
    help: 'vyx.admin.CommentsActivity.CommentPermissionHelp',
    options: [
      { value: COMMENT_ALWAYS, label: 'vyx.admin.CommentsActivity.CommentPermissionAlways' },
      { value: 3, label: 'vyx.admin.CommentsActivity.CommentPermissionAfterActivity' },
      { value: 2, label: 'vyx.admin.CommentsActivity.CommentPermissionNever' },
    ],
    prerequisites: [COMMENTED],
    gridSize: 50,
  },
];
