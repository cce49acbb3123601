import { useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { encodeJsonParam } from '~/core/addresses/addresses';
import { selectTranslate, useTranslate } from '~/core/translation/translate';
import { activityEditor } from '../../activityEditor';
import type { ActivityValues } from '../../activityValues';
import { ActivitySelectTemplate } from '../../templates/ActivitySelectTemplate';
import { ActivityFormSimulatorParams } from './ActivityFormSimulatorParams';
import { defaultStory } from './storyNodes';

/** Offers templates for the story. */
function StoryTemplate() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<ActivityValues>();
  /** the values that the last template has filled in */
  const [given, setGiven] = useState({ parameters: '', statement: '' });
  const selected = useWatch<ActivityValues, 'template_id'>({ name: 'template_id' });
  return (
    <ActivitySelectTemplate
      activityTypeTemplates="simulador"
      templateTitleModal={t('vyx.admin.ActivityFormSimulator.TemplateTitle')}
      customClass="ActivityFormSimulator__ActivitySelectTemplate"
      selectedTemplate={selected}
      hasOwnContent={() =>
        (['parameters', 'statement'] as const).some(
          (name) => (getValues(name) || given[name]) !== given[name],
        )
      }
      onChangeTemplate={({ templateId }, story) => {
        setValue('template_id', templateId);
        if (!story) return;
        const filled = { parameters: encodeJsonParam(story.params), statement: story.track.statement };
        setGiven(filled);
        setValue('parameters', filled.parameters);
        setValue('statement', filled.statement);
      }}
    />
  );
}

/** The service stores stories as a game with this id. */
const GAME = 'race';

/** A story in which learners make choices. */
export default activityEditor({
  type: 'simulador',
  form: 'editorActivitySimulator',
  picture: 'never',
  common: { reopen_attempts: { tab: 'scenes' } },
  startsPermissionAnew: true,
  basic: [
    {
      tab: 'basic',
      component: StoryTemplate,
    },
    {
      tab: 'scenes',
      component: ActivityFormSimulatorParams,
      names: { parameters: 'vyx.admin.ActivityFormSimulator.Parameters' },
    },
  ],
  clean: (activity, _, { state }) => ({
    ...activity,
    minigame_id: GAME,
    // If people save without opening the tab with the story, store the default one that the tab would show.
    parameters: activity.parameters || encodeJsonParam(defaultStory(selectTranslate(state))),
  }),
});
