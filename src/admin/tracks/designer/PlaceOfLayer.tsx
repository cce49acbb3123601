/*
 * Shows two number fields for a layer's coordinates, which are stored separately for each screen.
 */
import { useDesign } from './design';
import { NumberOfLayer } from './layerFields';

/** Fields for the layer's place on the chosen screen. */
export function PlaceOfLayer() {
  const { device } = useDesign();
  // Completes the attribute names: an undefined `device` gives "desktopX" and "desktopY", any
  // other value "mobileX" and "mobileY".
  const screen = device === undefined ? 'desktop' : 'mobile';
  return (
    <div className="TrackEditorSideMenuProperties__pair">
      <NumberOfLayer path={`${screen}X`} label="vyx.admin.TrackMap.Field.X" />
      <NumberOfLayer path={`${screen}Y`} label="vyx.admin.TrackMap.Field.Y" />
    </div>
  );
}
