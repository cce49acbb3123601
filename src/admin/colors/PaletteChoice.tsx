/*
 * Provides the two parts of the colour editor that aren't colour fields: a note with a link, and a
 * select of ready-made palettes. The select isn't a field of the form itself. It writes a
 * palette's colours into the surrounding form, where they can still be changed one by one before
 * saving, so it must be rendered inside that form's context.
 */
import { useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { safeAddress } from '~/core/addresses/addresses';
import { appConfig } from '~/core/config';
import type { InstanceColors } from '~/core/instance/selectors';
import { useTranslate } from '~/core/translation/translate';
import { instanceColorPalettes, type PaletteName } from '~/data/colorPalettes';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Select } from '~/shell/ui/inputs/Select';

/** Links to an article that explains which elements use which colour. */
export function ColorsExplanation() {
  const t = useTranslate();
  const address = safeAddress(appConfig().colorsArticleAddress);
  // The text makes sense only with its link, so without a usable address the whole note is left
  // out.
  if (!address) return null;
  return (
    <div className="FormEngine__Field">
      <MessageAlert>
        {t('vyx.admin.instanceColorsForm.ColorsExplanation')}{' '}
        <a href={address} target="_blank" rel="noopener noreferrer">
          {t('vyx.admin.instanceColorsForm.ColorsExplanationLink')}
        </a>{' '}
        {t('vyx.admin.instanceColorsForm.ColorsExplanationTwo')}.
      </MessageAlert>
    </div>
  );
}

/**
 * Fills the form with a ready-made palette. Without a palette, the form gets back the colours that it was
 * opened with.
 */
export function PaletteChoice() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<InstanceColors>();
  // The initial function runs only at the first render, so this keeps the colours from that moment
  // through all later changes. The form must therefore already hold the loaded colours when this
  // component appears.
  const [opened] = useState(() => getValues());
  const [chosen, setChosen] = useState<PaletteName | ''>('');

  // Overwrites colours typed by hand as well. Going back to the empty option restores the colours
  // from the opening, not the typed ones.
  function choose(name: PaletteName | '') {
    setChosen(name);
    const colors = name ? instanceColorPalettes[name].colors : opened;
    // Validates each field as it is set, so that an error message about an earlier invalid colour
    // disappears when a palette replaces it.
    for (const [field, color] of Object.entries(colors)) {
      setValue(field as keyof InstanceColors, color, { shouldValidate: true });
    }
  }
  return (
    <Select
      customClass="FormEngine__Field InstanceColorsForm__ColorSelector"
      label={t('vyx.admin.instanceColorsForm.SelectColor')}
      value={chosen}
      options={[
        { value: '', label: t('vyx.admin.instanceColorsForm.Select') },
        ...Object.entries(instanceColorPalettes).map(([value, { label }]) => ({ value, label: t(label) })),
      ]}
      onChange={({ target }) => choose(target.value as PaletteName | '')}
    />
  );
}
