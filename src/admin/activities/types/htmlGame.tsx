/*
 * Defines the editor for `ludica_html` activities, whose game is a required zip archive that the
 * media library field is told to unzip. The alert above that field and the field's target folder
 * both depend on the activity's id, which they read from the surrounding form, so they follow the
 * form when the id appears. The field also lists `STORED` as a prerequisite, in line with the
 * alert, which has one text for activities with an id and another for those without.
 */
import { useMemo } from 'react';
import { useWatch } from 'react-hook-form';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { useEditorAddress } from '../../kit/editors/useEditorAddress';
import { selectRelationships } from '../activities';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import { STORED } from '../commonElements';
import { ownFolder } from '../ownFolder';

/**
 * Reads the id through the form's context, so callers must render inside the form's provider.
 * `useWatch` renders them again when the id changes.
 */
const useActivityId = (): ActivityValues['activity_id'] => useWatch({ name: 'activity_id' });

/** Learners' pages look for the game in the activity's folder, so a new archive replaces the files there. */
function useGameFolder() {
  const id = useActivityId();
  // The memo returns the same object until the id changes, so renders for other reasons don't hand
  // the field new props.
  return useMemo(() => ({ path: ownFolder(id) }), [id]);
}

/** Explains the next step: the game can be uploaded only once the activity has an id. */
function ActivityFormLudicHtmlWarning() {
  const t = useTranslate();
  const id = useActivityId();
  const file: ActivityValues['file'] = useWatch({ name: 'file' });
  const { address } = useEditorAddress('activityId');
  // Only the truthiness matters here: a relationship in the store is enough, and so is a round id
  // in the editor's address.
  const isInModule = useAppSelector((state) => selectRelationships(state, id).length > 0) || address.roundId;
  // Extra sentence at the end of either alert, left empty for an activity that already belongs to
  // a module.
  const link = isInModule ? '' : t('vyx.admin.ActivityFormLudicWarning.warningMessage');
  return (
    <div className="ActivityFormLudicHtmlWarning FormEngine__Field">
      <div className="ActivityFormLudicHtmlWarning__Content">
        {id ? (
          <MessageAlert type={file ? 'info' : 'warning'}>
            {t('vyx.admin.ActivityFormLudicHtml.MessageAlert')}{' '}
            {!file && t('vyx.admin.ActivityFormLudicHtml.NoGameYet')}
            {link}
          </MessageAlert>
        ) : (
          <MessageAlert type="warning">
            {t('vyx.admin.ActivityFormLudicHtml.MessageAlertWarning')}
            {link}
          </MessageAlert>
        )}
      </div>
    </div>
  );
}

/** A game made of HTML pages. */
export default activityEditor({
  type: 'ludica_html',
  startsPermissionAnew: true,
  reopensNew: true,
  basic: [
    { tab: 'basic', component: ActivityFormLudicHtmlWarning },
    {
      tab: 'basic',
      type: 'InputMediaLibrary',
      name: 'file',
      label: 'vyx.admin.ActivityFormLudicHtml.File',
      placeholder: 'vyx.admin.ActivityFormLudicHtml.FileHelp',
      extensions: FILE_EXTENSIONS.onlyZip.extensions,
      useProps: useGameFolder,
      unzip: true,
      showMediaLibrary: true,
      selectFileAfterUpload: true,
      required: true,
      prerequisites: [STORED],
    },
  ],
});
