import { useFormContext, useWatch } from 'react-hook-form';
import { trackAnalyticsEvent } from '~/core/statistics/analytics';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import type { EditorCommand } from '~/data/editorCommands';
import { useEditorRoute } from '~/shell/routes/useEditorRoute';
import { Button } from '~/shell/ui/buttons/Button';
import { useFormActions } from '../kit/form/formActions';
import { isScreenOffered } from '../rights';
import type { EnvironmentValues } from './environments';

interface EditorLink {
  /** translation key of the button's label */
  label: string;
  command: EditorCommand;
  /** name of the analytics event */
  event: string;
  /** switch that must be on for the button to be shown */
  needs?: keyof EnvironmentValues;
}

/** A button that saves changes to the environment, then opens another editor for it. */
export function editorLink({ label, command, event, needs }: EditorLink) {
  // biome-ignore lint/correctness/noComponentHookFactories: each row of a form is made once
  function EditorLinkButton() {
    const t = useTranslate();
    const dispatch = useAppDispatch();
    const openEditor = useEditorRoute();
    const { saveFirst } = useFormActions();
    const { control } = useFormContext<EnvironmentValues>();
    const isOn = useWatch({ control, name: needs ?? 'competition_id' });
    const open = () =>
      saveFirst(({ competition_id: competitionId }) => {
        dispatch(trackAnalyticsEvent('Recursos', `Editar Ambiente - ${event}`));
        openEditor(command, { competitionId, filterDisabled: true });
      });
    return (
      <div className="FormEngine__Field">
        <Button
          look="outlined"
          size="small"
          customClass="CompetitionFormV2__InputWithButton"
          disabled={!isOn}
          clickHandler={open}
        >
          {t(label)}
        </Button>
      </div>
    );
  }
  return {
    component: EditorLinkButton,
    isOffered: (state: Parameters<typeof isScreenOffered>[0]) => isScreenOffered(state, command),
  };
}
