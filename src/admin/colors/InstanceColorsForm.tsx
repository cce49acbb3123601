/*
 * Builds the editor for the company's colours from a description that `recordEditor` turns into a
 * form. Loaded colours pass through `instanceColorsOf` to become form values, each field is
 * checked as a hexadecimal colour, and a save sends them back as a list of keys and values. The
 * palette choice sits in the same form and writes into the same nine fields.
 */
import { type InstanceColors, instanceColorsOf } from '~/core/instance/selectors';
import { defineLoad } from '~/core/requests/defineLoad';
import { recordEditor } from '../kit/editors/recordEditor';
import type { FormElement } from '../kit/form/elements';
import './InstanceColorsForm.css';
import { ColorsExplanation, PaletteChoice } from './PaletteChoice';

const loadEditedColors = defineLoad({
  entity: 'instanceColors__inEditor',
  // Declines offline data, so that editing doesn't begin from an older copy of the colours.
  request: (customerId: string) => ({
    url: `/${customerId}/infos/instanceColors`,
    shouldUseOfflineData: false,
  }),
});

/**
 * Three or six hexadecimal digits without a leading `#`, in either case: `fff` and `7D7D82` pass,
 * while `#fff`, `12` and an empty text don't.
 */
const COLOR = /^([\da-f]{3}|[\da-f]{6})$/i;

const colorField = (name: keyof InstanceColors): FormElement<InstanceColors> => ({
  type: 'InputColor',
  name,
  label: `vyx.admin.instanceColorsForm.${name}`,
  // Returns undefined for a valid colour and otherwise the translation key of the message.
  check: (colors) => (COLOR.test(colors[name]) ? undefined : 'vyx.admin.instanceColorsForm.NoColor'),
});

const ColorsEditor = recordEditor({
  form: 'editorManageInstanceColorsForm',
  block: 'InstanceColorsForm__Container',
  entity: 'instanceColors__inEditor',
  load: loadEditedColors,
  path: 'infos/instanceColors',
  // Uses the same function as `start`, so loaded and initial values have the same shape.
  read: ({ colors }): InstanceColors => instanceColorsOf(colors),
  start: instanceColorsOf(undefined),
  // If two administrators change colours at the same time, one palette wins as a whole: a mix would not
  // match.
  together: [Object.keys(instanceColorsOf(undefined)) as (keyof InstanceColors)[]],
  elements: [
    { component: ColorsExplanation },
    { component: PaletteChoice },
    colorField('color1'),
    colorField('color2'),
    colorField('color3'),
    colorField('color4'),
    colorField('color5'),
    colorField('color6'),
    colorField('color7'),
    colorField('colorlight'),
    colorField('colordark'),
  ],
  // Turns the form's object into the service's list: `{ color1: '123456' }` becomes `[{ key:
  // 'color1', value: '123456' }]`.
  send: (colors) => Object.entries(colors).map(([key, value]) => ({ key, value })),
  reload: ['instanceColors'],
});

/** The editor for the company's nine colours, which all pages use once saved. */
export default function InstanceColorsForm() {
  return (
    <div className="InstanceColorsForm">
      <ColorsEditor />
    </div>
  );
}
