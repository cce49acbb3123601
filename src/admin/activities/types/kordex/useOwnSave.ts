import { useFormContext } from 'react-hook-form';
import { useLocation } from 'react-router';
import { addNotificationWarning } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { editorQuery } from '~/shell/routes/useEditorRoute';
import { useEditorAddress } from '../../../kit/editors/useEditorAddress';
import { useFormActions } from '../../../kit/form/formActions';
import { useEditorHost } from '../../../kit/host/editorHost';
import type { ActivityValues } from '../../activityValues';

/** number of the tab with the authoring tool */
const TOOL_TAB = 2;

/**
 * Returns a function that saves the activity without a click on Confirm. After saving a new activity, reopens
 * the editor at the authoring tool, so that people can continue editing the course.
 */
export function useOwnSave() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { pathname } = useLocation();
  const { address, isNew } = useEditorAddress('activityId');
  const { openInstead } = useEditorHost();
  const { saveFirst, confirm } = useFormActions();
  const { getValues } = useFormContext<ActivityValues>();

  return () => {
    if (!getValues('title')?.trim())
      dispatch(addNotificationWarning(t('vyx.admin.ActivityFormKordexIFrame.NeedsName')));
    if (!isNew) return confirm();
    saveFirst(({ activity_id: activityId }) =>
      openInstead(pathname + editorQuery('activity/edit', { ...address, activityId, activeTab: TOOL_TAB })),
    );
  };
}
