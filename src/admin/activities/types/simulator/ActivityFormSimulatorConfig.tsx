/*
 * Shows a dialog for the settings that apply to a story as a whole. `EditDialog` receives the
 * current settings as the part to edit and gives the render function a draft with a way to change
 * it. Each input changes one setting in that draft, and the caller gets the result through
 * `onConfirm`.
 */
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorConfig } from '~/player/players/simulator/script';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputNumber } from '~/shell/ui/inputs/InputNumber';
import { EditDialog } from './EditDialog';
import './storyDialogs.css';

interface ConfigProps {
  /**
   * Settings that the dialog starts from. Any of them may be missing: a missing switch shows as
   * off and a missing number as an empty field.
   */
  config: SimulatorConfig;
  /**
   * Receives the complete settings, including those that weren't touched, so the caller can
   * replace the old ones with them.
   */
  onConfirm: (config: SimulatorConfig) => void;
  onClose: () => void;
}

/** Settings of the whole story: lives, time limit and repeated questions. */
export function ActivityFormSimulatorConfig({ config, ...dialog }: ConfigProps) {
  const t = useTranslate();
  return (
    <EditDialog
      title={t('vyx.admin.ActivityFormSimulatorParams.ConfigureTitle')}
      part={config}
      block="ActivityFormSimulatorConfig"
      {...dialog}
    >
      {(edited, change) => {
        // Merges into the latest draft, not into the one from the last render, so two changes in a
        // row don't undo each other. Switching lives or the timer off changes only the switch:
        // with 3 lives entered, the number field is disabled but keeps the 3 for when lives are
        // switched on again.
        const set = (changes: SimulatorConfig) => change((before) => ({ ...before, ...changes }));
        return (
          <>
            <div className="ActivityFormSimulatorConfig__row">
              <Checkbox
                label={t('vyx.admin.ActivityFormSimulatorParams.EnableLives')}
                checked={edited.enableLives ?? false}
                onChange={({ target }) => set({ enableLives: target.checked })}
              />
              <InputNumber
                label={t('vyx.admin.ActivityFormSimulatorParams.Lives')}
                isWhole
                min={0}
                value={edited.maxLives ?? ''}
                disabled={!edited.enableLives}
                onChange={({ target }) => set({ maxLives: target.value })}
              />
            </div>
            <div className="ActivityFormSimulatorConfig__row">
              <Checkbox
                label={t('vyx.admin.ActivityFormSimulatorParams.EnableTimer')}
                checked={edited.enableTimer ?? false}
                onChange={({ target }) => set({ enableTimer: target.checked })}
              />
              <InputNumber
                label={t('vyx.admin.ActivityFormSimulatorParams.Timer')}
                isWhole
                min={0}
                value={edited.maxTimer ?? ''}
                disabled={!edited.enableTimer}
                onChange={({ target }) => set({ maxTimer: target.value })}
              />
            </div>
            <Checkbox
              label={t('vyx.admin.ActivityFormSimulatorParams.Revisited')}
              help={t('vyx.admin.ActivityFormSimulatorParams.RevisitedHelp')}
              checked={edited.allowScoreInRevisitedQuestions ?? false}
              onChange={({ target }) => set({ allowScoreInRevisitedQuestions: target.checked })}
            />
          </>
        );
      }}
    </EditDialog>
  );
}
