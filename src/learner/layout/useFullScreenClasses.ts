import { fullScreenClassNames } from '~/core/environment/fullScreen';
import { selectCompetitionSetting, selectInstanceSetting } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';

/**
 * Returns a function that gives an element its classes for full width and height, if the environment uses
 * these settings.
 */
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
