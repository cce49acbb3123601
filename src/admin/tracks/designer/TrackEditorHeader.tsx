/*
 * Switches the designer between the large screen and a phone, and moves maps in and out of it. The
 * chosen screen lives in the shared design, where an undefined device means the large screen,
 * while the last phone is remembered here. Exporting downloads the same placed layers that
 * confirming the dialog would pack. The import button depends on an instance setting and opens the
 * template picker.
 */
import { useState } from 'react';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { ButtonGroup } from '~/shell/ui/buttons/ButtonGroup';
import { Select } from '~/shell/ui/inputs/Select';
import { useSaving } from '../../kit/host/useSaving';
import { DEVICES, useDesign } from './design';
import { TemplatePicker } from './TemplatePicker';
import { downloadTrackPackage } from './trackPackage';

/**
 * The value is the position in DEVICES, which is also what the design stores as its device. The
 * first entry becomes value 0 with the label "414 × 736 px".
 */
const devices = DEVICES.map(({ width, height }, value) => ({ value, label: `${width} × ${height} px` }));

/** Chooses the screen size to draw for, and imports and exports maps. */
export function TrackEditorHeader() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const { placed, device, setDevice, select } = useDesign();
  const hasLibrary = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen'),
  );
  // Survives a visit to the large screen, where device is undefined. After choosing 390 × 844,
  // number 3, and going to the large screen, the phone button calls lookOn(3).
  const [lastDevice, setLastDevice] = useState(0);
  // Kept here because the picker is unmounted when it closes and would lose the choice.
  const [template, setTemplate] = useState<string>();
  const [isPickerOpen, setIsPickerOpen] = useState(false);
  const { isSaving: isExporting, wait } = useSaving();

  // Called without an argument, it chooses the large screen. The selection is cleared, so the side
  // menu shows the list of layers after either button.
  function lookOn(next?: number) {
    select(undefined);
    setDevice(next);
  }
  // The failure is handled inside the promise, so wait receives one that settles after people have
  // been told.
  const download = () =>
    downloadTrackPackage(placed).catch((error: unknown) => dispatch(tellFailure(error, ERROR_SAVE_KEY)));

  return (
    <div className="TrackEditorHeader">
      <div className="TrackEditorHeader__device">
        {device !== undefined && (
          <Select
            id="device"
            ariaLabel={t('vyx.admin.TrackMap.Device')}
            options={devices}
            value={device}
            onChange={({ target }) => {
              // The field delivers text, while the design counts phones by number. Both states are
              // set, or the phone button would later return to an older choice.
              setDevice(Number(target.value));
              setLastDevice(Number(target.value));
            }}
          />
        )}
      </div>
      <ButtonGroup activeButton={device === undefined ? 1 : 2}>
        <Button icon="desktop" label={t('vyx.admin.TrackMap.LargeScreen')} clickHandler={() => lookOn()} />
        <Button
          icon="mobile-alt"
          label={t('vyx.admin.TrackMap.Phone')}
          clickHandler={() => lookOn(lastDevice)}
        />
      </ButtonGroup>
      <div className="TrackEditorHeader__files">
        {hasLibrary && (
          <Button size="small" look="outlined" icon="folder-open" clickHandler={() => setIsPickerOpen(true)}>
            {t('vyx.admin.TrackEditorHeader.ImportFromLibrary')}
          </Button>
        )}
        <Button
          size="small"
          look="outlined"
          icon="download"
          disabled={isExporting}
          clickHandler={() => void wait(download())}
        >
          {t('vyx.admin.TrackEditorHeader.Export')}
        </Button>
      </div>
      {isPickerOpen && (
        <TemplatePicker chosen={template} onChoose={setTemplate} onClose={() => setIsPickerOpen(false)} />
      )}
    </div>
  );
}
