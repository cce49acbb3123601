import { fullScreenClassNames } from '~/core/environment/fullScreen';
import { selectCompetitionSetting, selectInstanceSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';

/** Gives a block of the frame the classes that stretch it, where the environment asks for that. */
export function useFullScreenClasses(): (block: string) => string {
  const enableNewEnvironmentScreen = useAppSelector((state) =>
    selectInstanceSetting(state, 'enable_new_environment_screen'),
  );
  const displayFullScreenWidth = useAppSelector((state) =>
    selectCompetitionSetting(state, 'display_full_screen_width'),
  );
  const displayFullScreenHeight = useAppSelector((state) =>
    selectCompetitionSetting(state, 'display_full_screen_height'),
  );
  return (className) =>
    fullScreenClassNames({
      className,
      enableNewEnvironmentScreen,
      displayFullScreenWidth,
      displayFullScreenHeight,
    }).trim();
}
