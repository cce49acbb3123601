import { useTranslate } from '~/core/translation/translate';
import { NavTab } from '~/shell/ui/buttons/NavTab';
import { NavTabs } from '~/shell/ui/buttons/NavTabs';
import { useDesign } from './design';
import { TrackEditorSideMenuLayer } from './TrackEditorSideMenuLayer';
import { TrackEditorSideMenuProperties } from './TrackEditorSideMenuProperties';

/** Lists the layers of the map, and shows the properties of the selected layer. */
export function TrackEditorSideMenu() {
  const t = useTranslate();
  const { selected, select, device } = useDesign();
  return (
    <div className="TrackEditorSideMenu">
      <NavTabs activeTab={selected ? 2 : 1}>
        <NavTab label={t('vyx.admin.General.Buttons')} clickHandler={() => select(undefined)}>
          <TrackEditorSideMenuLayer />
        </NavTab>
        {/* People open the properties by selecting a layer, so a click on this tab does nothing. */}
        <NavTab label={t('vyx.admin.General.Properties')} clickHandler={() => {}}>
          {selected && (
            <TrackEditorSideMenuProperties
              key={`${selected.layerId} ${device === undefined}`}
              layer={selected}
            />
          )}
        </NavTab>
      </NavTabs>
    </div>
  );
}
