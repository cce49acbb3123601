/*
 * Shows a card for each integration that the current administrator may connect, and opens the
 * matching editor on a press. The rows and their conditions come from integrationRowsOf; without
 * rows, a message takes the place of the cards.
 */
import { shallowEqual } from 'react-redux';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';
import { textOf } from '../kit/texts';
import { integrationRowsOf } from './integrationRows';

/** Links to the screens for connecting outside services. */
export default function IntegrateList() {
  const t = useTranslate();
  const openEditor = useEditorRoute();
  // The selector filters into a new array on each call. Its elements are the same constant
  // objects, so shallowEqual avoids a render while the selection is unchanged.
  const rows = useAppSelector(integrationRowsOf, shallowEqual);
  if (rows.length === 0) return <FriendlyWarningMessage title={t('vyx.admin.OtherConfigList.Empty')} />;
  return (
    <div className="IntegrateList">
      <CardButtonGroup
        options={rows.map(({ label, icon, command }) => ({
          icon,
          labelTranslated: textOf(t, label),
          onClick: () => openEditor(command),
        }))}
      />
    </div>
  );
}
