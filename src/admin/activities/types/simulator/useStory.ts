import { useCallback, useState } from 'react';
import { useFormContext, useWatch } from 'react-hook-form';
import { encodeJsonParam, parseJsonParam } from '~/core/addresses/addresses';
import { logFailure } from '~/core/log';
import { useTranslate } from '~/core/translation/translate';
import type { SimulatorParameters } from '~/player/players/simulator/script';
import type { ActivityValues } from '../../activityValues';
import { placeLostNodes } from './storyEdits';
import { defaultStory } from './storyNodes';

function parse(text: string): SimulatorParameters | undefined {
  try {
    const { scenes = [], config = {} } = parseJsonParam<Partial<SimulatorParameters>>(text);
    return { scenes: placeLostNodes(scenes), config };
  } catch (error) {
    logFailure(error);
  }
}

/**
 * Converts a story to text for the form, and back. After a change, unchanged scenes are the same objects as
 * before, so that React doesn't redraw them.
 */
function storyReader() {
  let last: { text: string; story: SimulatorParameters | undefined } | undefined;
  return {
    read(text: string) {
      if (last?.text !== text) last = { text, story: parse(text) };
      return last.story;
    },
    write(story: SimulatorParameters) {
      last = { text: encodeJsonParam(story), story };
      return last.text;
    },
  };
}

/**
 * The story in the activity's form, or undefined if its text can't be parsed. Changes are written into the
 * form at once.
 */
export function useStory() {
  const t = useTranslate();
  const { getValues, setValue } = useFormContext<ActivityValues>();
  const text = useWatch<ActivityValues, 'parameters'>({ name: 'parameters' });
  const [reader] = useState(storyReader);
  const storyOf = useCallback(
    (entered: string | null | undefined) => (entered ? reader.read(entered) : defaultStory(t)),
    [reader, t],
  );
  const change = useCallback(
    (edit: (story: SimulatorParameters) => SimulatorParameters) => {
      const story = storyOf(getValues('parameters'));
      if (story) setValue('parameters', reader.write(edit(story)));
    },
    [getValues, setValue, reader, storyOf],
  );
  return { story: storyOf(text), change, reset: () => setValue('parameters', reader.write(defaultStory(t))) };
}
