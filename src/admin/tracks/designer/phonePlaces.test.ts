/*
 * Checks how pins and progress bars get their places on phones from those on large screens. The
 * table runs `placeOnPhones` once for a single layer. The last test goes through `editOnPhones`
 * and then places the result again, since a layer's later behaviour depends on the
 * `isMobilePlaceChosen` flag that both functions write.
 */
import { expect, test } from 'vitest';
import { addTrackLayer, setLayerAttr } from '~/admin/tracks/designer/layerList';
import { newTrackLayer } from '~/core/trackMap/catalogue';
import type { MapBackground, Pixels, TrackLayer, TrackLayerType } from '~/core/trackMap/layers';
import { editOnPhones, placeOnPhones } from './phonePlaces';

/**
 * Attributes are merged by index after the layers were added: index 0 is the background, index 1
 * the layer under test.
 */
const mapWith = (type: TrackLayerType, attr: object, background: MapBackground = {}) =>
  [newTrackLayer('background'), newTrackLayer(type)]
    .reduce<TrackLayer[]>(addTrackLayer, [])
    .map(
      (layer, index) => ({ ...layer, attr: { ...layer.attr, ...[background, attr][index] } }) as TrackLayer,
    );

const at = (desktopX: Pixels, desktopY: Pixels, more = {}) => ({ desktopX, desktopY, ...more });
const at00 = { mobileX: 0, mobileY: 0 };
const FULL = { desktopFillMaximumImageSize: true, desktopBgWidth: 2000, desktopBgHeight: 1000 };
const AREA = { shape: { id: 'hotspot', width: 300, height: 90, mobileWidth: '100', mobileHeight: 60 } };

// The expected numbers follow from a phone map of 414 by 736. In full size, 1000 of 2000 becomes
// 207 of 414. At the right edge, a pin of 45 stops at 414 - 45 = 369 and 736 - 45 = 691; the area
// of 100 by 60 stops at 314 and 676.
test.each<[string, TrackLayerType, object, MapBackground, Pixels[]]>([
  ['a pin', 'pin', at(300, '248'), {}, [174, 368]],
  ['a pin at the right edge', 'pin', at(700, 490), {}, [369, 691]],
  ['a pin beyond the left edge', 'pin', at(-40, 248), {}, [0, 368]],
  ['a wide area', 'pin', at(650, 480, AREA), {}, [314, 676]],
  ['the progress bar', 'progressBar', at(500, 20), {}, [214, 30]],
  ['a pin of a picture in full size', 'pin', at(1000, 500), FULL, [207, 368]],
  [
    'a pin of a phone map that scrolls sideways',
    'pin',
    at(700, 248),
    { mobileBgWidth: 1000, mobileBgHeight: 500, mobileAllowScrollHorizontal: true },
    [955, 250],
  ],
  ['a pin that has a place there', 'pin', at(300, 248, { mobileX: 0, mobileY: 7 }), {}, [0, 7]],
  ['a pin that was moved to 0/0', 'pin', at(300, 248, { ...at00, isMobilePlaceChosen: true }), {}, [0, 0]],
  ['a pin for which 0/0 was typed', 'pin', at(300, 248, { mobileX: '0', mobileY: '0' }), {}, ['0', '0']],
])(
  'on phones, %s without a position of its own lies within the map',
  (_, type, attr, background, expected) => {
    const [, layer] = placeOnPhones(mapWith(type, attr, background), false);
    expect(layer?.attr).toMatchObject({ mobileX: expected[0], mobileY: expected[1] });
  },
);

test('a stored map’s pins follow the large screen until people move them on a phone, and grow inside the map', () => {
  const drawn = addTrackLayer(mapWith('pin', at(300, 248, AREA)), newTrackLayer('pin'));
  const [back, area, pin] = placeOnPhones(drawn, false);
  // The area moves on the large screen after it was placed, and must still follow, as its flag is
  // `false`. Growing from 100 to 200 leaves `mobileX` at 314 during the edit, so it doesn't count
  // as moved; placing it again gives 414 - 200 = 214.
  const map = [back!, setLayerAttr(setLayerAttr(area!, 'desktopX', 700), 'desktopY', 490), pin!];
  const edited = editOnPhones(
    map,
    ([background, grown, moved]) => [
      background!,
      setLayerAttr(grown!, 'shape.mobileWidth', '200'),
      setLayerAttr(moved!, 'mobileX', 50),
    ],
    false,
  );
  const [, grown, moved] = placeOnPhones(edited, false);
  expect(grown?.attr).toMatchObject({ mobileX: 214, mobileY: 676 });
  expect(moved?.attr).toMatchObject({ mobileX: 50 });
});
