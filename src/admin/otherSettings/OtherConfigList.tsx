/*
 * Shows the setting rows that the current administrator may see as cards and carries out the
 * chosen one. A row either opens an editor, opens the file manager above the list, or switches the
 * editing of texts on or off. Which rows appear is decided in settingRowsOf; this component only
 * reacts to a row's act and command.
 */
import { useState } from 'react';
import { shallowEqual } from 'react-redux';
import { adminAccessEvent } from '~/core/statistics/analytics';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { setLabelEditMode } from '~/core/store/ui';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { useEditorHost } from '../kit/host/editorHost';
import { FileManager } from './FileManager';
import { type SettingRow, settingRowsOf } from './settingRows';

/** Links to settings that the administration's menu does not list. */
export default function OtherConfigList() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const openEditor = useEditorRoute();
  const { close } = useEditorHost();
  // Needs shallowEqual, because the selector returns a new array of unchanged row objects on each
  // call.
  const rows = useAppSelector(settingRowsOf, shallowEqual);
  const isEditingTexts = useAppSelector(({ ui }) => ui.labelEditMode);
  const [showsFiles, setShowsFiles] = useState(false);

  // Handles act before command, because the row for editing texts has both: its command
  // "label/edit" helps to decide whether the row is visible and must not be opened here. Rows
  // without an area are not reported to analytics.
  function choose({ act, command, area }: SettingRow) {
    if (area) dispatch(adminAccessEvent(`Outras Configurações - ${area}`));
    if (act === 'openFiles') return setShowsFiles(true);
    if (act !== 'editTexts') return command && openEditor(command);
    // A second press on the same row ends the editing mode, since the current value is inverted.
    // The host closes in both cases.
    dispatch(setLabelEditMode(!isEditingTexts));
    close();
  }

  if (rows.length === 0) return <FriendlyWarningMessage title={t('vyx.admin.OtherConfigList.Empty')} />;
  return (
    <div className="OtherConfigList">
      <CardButtonGroup
        options={rows.map((row) => ({
          icon: row.icon,
          iconClassName: row.command === 'importQueue/all' ? 'OtherConfigList__DataImport' : undefined,
          labelTranslated: t(row.label),
          onClick: () => choose(row),
        }))}
      />
      {showsFiles && <FileManager onClose={() => setShowsFiles(false)} />}
    </div>
  );
}
