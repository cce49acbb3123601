/*
 * Edits a pin of a track map: its shape, pictures, size, action and place. The chosen shape and
 * action each select further fields through a lookup table, and an entry absent from its table
 * adds none. The fields receive no layer, only a path such as "shape.width", through which they
 * read and write their attribute. Size and place depend on the device as well.
 */
import type { ReactNode } from 'react';
import { selectSizeLimits } from '~/core/files/uploadLimits';
import { useAppSelector } from '~/core/store/store';
import { PIN_STATUSES, pinActionOptions, pinShapeOptions } from '~/core/trackMap/catalogue';
import type { LayerOf, PinActionId, PinShapeId } from '~/core/trackMap/layers';
import { useTranslate } from '~/core/translation/translate';
import type { RoundStatusEntry } from '~/data/activityStatuses';
import { Badge } from '~/shell/ui/display/Badge';
import { NamedPart } from '~/shell/ui/display/PartName';
import { FileUploaderLimits } from '~/shell/ui/inputs/FileUploaderLimits';
import { PictureButton } from './ChoosePicture';
import { useDesign } from './design';
import { InputBackgroundImage } from './InputBackgroundImage';
import { ChoiceOfLayer, NumberOfLayer, SwitchOfLayer, TextOfLayer, useAttribute } from './layerFields';
import { PlaceOfLayer } from './PlaceOfLayer';

/**
 * Large screens and phones have separate sizes, so a change here leaves the size for the other
 * screen alone. An undefined `device` means the large screen.
 */
function SizeOfPin() {
  const { device } = useDesign();
  const [width, height] = device === undefined ? ['width', 'height'] : ['mobileWidth', 'mobileHeight'];
  return (
    <div className="TrackEditorSideMenuProperties__pair">
      <NumberOfLayer path={`shape.${width}`} label="vyx.admin.TrackMap.Field.Width" />
      <NumberOfLayer path={`shape.${height}`} label="vyx.admin.TrackMap.Field.Height" />
    </div>
  );
}

/**
 * One picture for the pin, whatever its status. The preview appears only for a non-empty string,
 * since the attribute's value may be of another type or unset.
 */
function PictureOfPin() {
  const t = useTranslate();
  const path = 'shape.imageBinary';
  const { value, set } = useAttribute(path);
  const limits = useAppSelector(selectSizeLimits);
  return (
    <>
      {typeof value === 'string' && value && (
        <img className="TrackEditorSideMenuProperties__picture" src={value} alt="" />
      )}
      <PictureButton id={path} label={t('vyx.admin.TrackMap.Field.ChooseImage')} onChoose={set} />
      <FileUploaderLimits {...limits} />
    </>
  );
}

/**
 * Badge colour for each status. A status that is absent here gets a badge without a tone.
 */
const TONES: Record<string, 'success' | 'warning' | 'danger'> = {
  'status-aprovada': 'success',
  'status-fora-prazo-aprovado': 'success',
  'status-ativa': 'warning',
  'status-not-done': 'danger',
  'status-reprovada': 'danger',
  'status-fora-prazo': 'danger',
};

/**
 * One row of the list: a thumbnail that can be replaced or removed, and the status name as a
 * badge. Removal passes null to `set`.
 */
function PictureOfStatus({ status, textStatus }: RoundStatusEntry) {
  const t = useTranslate();
  // Each status has its own entry, for example "shape.imageBinaryByStatus.status-ativa". The same
  // path is the id of the file input, so ids stay distinct between the rows.
  const path = `shape.imageBinaryByStatus.${status}`;
  const { value, set } = useAttribute(path);
  // The tone becomes the name of a boolean prop: "status-ativa" gives "warning", which is spread
  // as `warning: true`. For an unlisted status the spread of undefined adds nothing.
  const tone = TONES[status];
  return (
    <NamedPart name={t(textStatus)}>
      <li>
        <InputBackgroundImage id={path} value={value as string | null | undefined} onChange={set} />
        <Badge {...(tone && { [tone]: true })}>{t(textStatus)}</Badge>
      </li>
    </NamedPart>
  );
}

const PicturesByStatus = () => (
  <ul className="TrackEditorSideMenuProperties__statuses">
    {PIN_STATUSES.map((entry) => (
      <PictureOfStatus key={entry.status} {...entry} />
    ))}
  </ul>
);

/**
 * Picture fields by shape. A shape without an entry shows none.
 */
const PICTURES: Partial<Record<PinShapeId, () => ReactNode>> = {
  image: PictureOfPin,
  imageByStatus: PicturesByStatus,
};

/**
 * Builds the competition field for several actions, which differ only in the help text. They all
 * write "action.competitionId", so the actions share one stored attribute.
 */
const environment = (help: string) => (
  <NumberOfLayer
    path="action.competitionId"
    label="vyx.admin.TrackMap.Field.CompetitionId"
    help={`vyx.admin.TrackMap.Field.${help}`}
  />
);

/** Fields in which people choose where an action of a pin leads. */
const TARGETS: Partial<Record<PinActionId, ReactNode>> = {
  goTrack: (
    <>
      <NumberOfLayer path="action.trackId" label="vyx.admin.TrackMap.Field.TrackId" />
      {environment('CompetitionOfTrack')}
      <SwitchOfLayer
        path="showTrackProgress"
        label="vyx.admin.TrackMap.Field.TrackProgress"
        help="vyx.admin.TrackMap.Field.TrackProgressHelp"
      />
    </>
  ),
  goCompetition: environment('CompetitionToOpen'),
  goLeaderboard: environment('CompetitionOfRanking'),
  goInternalUrl: (
    <TextOfLayer
      path="action.url"
      label="vyx.admin.TrackMap.Field.InternalUrl"
      help="vyx.admin.TrackMap.Field.InternalUrlHelp"
      placeholder="vyx.admin.TrackMap.Field.InternalUrlExample"
    />
  ),
  goExternalUrl: <TextOfLayer path="action.url" label="vyx.admin.TrackMap.Field.ExternalUrl" />,
};

/**
 * The shape "default" has no size fields, and the round number switch appears only for the action
 * "goRound". The target block is keyed by the action id, so its fields are mounted anew when the
 * action changes. Without the key, React would reuse the field between "goCompetition" and
 * "goLeaderboard", or between the two URL actions, along with any state it holds.
 */
export function PinProperties({ layer }: { layer: LayerOf<'pin'> }) {
  const { shape, action } = layer.attr;
  // Needs a capital letter, because JSX takes a lower-case tag for an HTML element.
  const Pictures = PICTURES[shape.id];
  return (
    <>
      <ChoiceOfLayer path="shape.id" label="vyx.admin.TrackMap.Field.Shape" options={pinShapeOptions} />
      {Pictures && <Pictures />}
      {shape.id !== 'default' && <SizeOfPin />}
      <SwitchOfLayer
        path="showStatusIcon"
        label="vyx.admin.TrackMap.Field.StatusIcon"
        help="vyx.admin.TrackMap.Field.StatusIconHelp"
      />
      {action.id === 'goRound' && (
        <SwitchOfLayer
          path="showRoundNumber"
          label="vyx.admin.TrackMap.Field.RoundNumber"
          help="vyx.admin.TrackMap.Field.RoundNumberHelp"
        />
      )}
      <ChoiceOfLayer path="action.id" label="vyx.admin.TrackMap.Field.Action" options={pinActionOptions} />
      <div key={action.id} className="TrackEditorSideMenuProperties__target">
        {TARGETS[action.id]}
      </div>
      <PlaceOfLayer />
    </>
  );
}
