/*
 * Edits the background layer of a track map: its picture and the way that picture fills the
 * screen. The device chosen in the design decides which of two pictures is edited and whether the
 * fit options or the scroll switches appear. A chosen picture is first turned into attributes by
 * `pictureFor` and then merged into the layer, while the checkboxes and switches write their own
 * attribute by its path.
 */
import { selectSizeLimits } from '~/core/files/uploadLimits';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import type { BackgroundAttributes, LayerOf, TrackLayer } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { FileUploaderLimits } from '~/shell/ui/inputs/FileUploaderLimits';
import { PictureButton } from './ChoosePicture';
import { useDesign, useLayerChange } from './design';
import { SwitchOfLayer, useAttribute } from './layerFields';
import { pictureFor } from './newDesign';

interface FitProps {
  /**
   * Names the attribute to read and write, and also serves as the checkbox's id.
   */
  path: keyof BackgroundAttributes;
  label: string;
  /** true if the page is as large as the picture, so that people can't choose how the picture fits */
  isFull: boolean;
}

/**
 * One checkbox for a fit attribute. `isFull` disables it and swaps the help text, but doesn't
 * change the stored value, so an earlier choice is still displayed.
 */
function FitOfPicture({ path, label, isFull }: FitProps) {
  const t = useTranslate();
  const { value, set } = useAttribute(path);
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  // Recommended picture size, which takes the place of "{0}" in the help text. It goes unused
  // while `isFull` is true, as that help text has no size filled in.
  const size = isExpanded ? '889x500' : '713x496';
  return (
    <Checkbox
      id={path}
      label={t(label)}
      help={
        isFull
          ? t('vyx.admin.TrackEditorPreview.Dimensions.Recomendations.Helper')
          : t('vyx.admin.TrackEditorPreview.ImageSize.Recomendations.Helper').replace('{0}', size)
      }
      disabled={isFull}
      checked={value === true}
      onChange={({ target }) => set(target.checked)}
    />
  );
}

/** How the background picture fills a large screen. */
const LargeScreen = ({ isFull }: { isFull: boolean }) => (
  <>
    <FitOfPicture
      path="desktopFitHorizontal"
      label="vyx.admin.TrackEditorPreview.Background.FitImageHorizontally"
      isFull={isFull}
    />
    <FitOfPicture
      path="desktopFitVertical"
      label="vyx.admin.TrackEditorPreview.Background.FitImageVertically"
      isFull={isFull}
    />
    <SwitchOfLayer
      path="desktopFillMaximumImageSize"
      label="vyx.admin.TrackEditorPreview.Background.ExpandToFullImageSize"
      help="vyx.admin.TrackEditorPreview.Background.ExpandToFullImageSize.Help"
    />
  </>
);

/**
 * Phones get scroll switches instead of fit options, one for each direction.
 */
const Phone = () => (
  <>
    <SwitchOfLayer
      path="mobileAllowScrollHorizontal"
      label="vyx.admin.TrackMap.Field.ScrollHorizontal"
      help="vyx.admin.TrackMap.Field.ScrollHelp"
    />
    <SwitchOfLayer
      path="mobileAllowScrollVertical"
      label="vyx.admin.TrackMap.Field.ScrollVertical"
      help="vyx.admin.TrackMap.Field.ScrollHelp"
    />
  </>
);

export function BackgroundProperties({ layer }: { layer: LayerOf<'background'> }) {
  const t = useTranslate();
  const { device } = useDesign();
  const change = useLayerChange(layer.layerId);
  const limits = useAppSelector(selectSizeLimits);
  const { desktopBgBinary, mobileBgBinary, desktopFillMaximumImageSize } = layer.attr;
  // An undefined `device` stands for the large screen. Any other value selects the mobile picture,
  // the mobile button id and the phone switches.
  const isLarge = device === undefined;
  // Only decides between the labels for changing and for setting a background, so an empty value
  // counts as no picture.
  const picture = isLarge ? desktopBgBinary : mobileBgBinary;

  async function choose(chosen: string) {
    const attributes = await pictureFor(isLarge ? 'desktop' : 'mobile', chosen);
    // Merges into the layer that the updater receives, not into `layer` from the render in which
    // the choice began. Other attributes may have changed while `pictureFor` was awaited, and
    // spreading the older `layer.attr` would undo those edits.
    change((now) => ({ ...now, attr: { ...now.attr, ...attributes } }) as TrackLayer);
  }
  return (
    <>
      <p className="TrackEditorSideMenuProperties__RecommendedSize">
        {t('vyx.admin.General.RecommendedDimensions')}
        <br />
        {t('vyx.admin.TrackEditorPreview.Dimensions.Desktop')}
        <br />
        {t('vyx.admin.TrackEditorPreview.Dimensions.Mobile')}
      </p>
      <PictureButton
        id={isLarge ? 'desktopBgBinary' : 'mobileBgBinary'}
        label={t(picture ? 'vyx.admin.General.ChangeBackground' : 'vyx.admin.General.SetBackground')}
        onChoose={choose}
      />
      <FileUploaderLimits {...limits} />
      {isLarge ? <LargeScreen isFull={desktopFillMaximumImageSize} /> : <Phone />}
    </>
  );
}
