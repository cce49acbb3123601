import type { InstanceSetting } from '../settings';

interface FullScreenSettings {
  /**
   * class name of the screen, to which `--displayFullScreenWidth` and `--displayFullScreenHeight` are added
   */
  className: string;
  enableNewEnvironmentScreen?: InstanceSetting | null;
  displayFullScreenWidth?: InstanceSetting | null;
  displayFullScreenHeight?: InstanceSetting | null;
}

/**
 * Returns the style classes that stretch a screen. Only companies with the setting
 * `enable_new_environment_screen` can use them.
 */
export function fullScreenClassNames({
  className,
  enableNewEnvironmentScreen,
  ...sides
}: FullScreenSettings) {
  if (!enableNewEnvironmentScreen?.enabled) return '';
  const width = sides.displayFullScreenWidth?.enabled ? ` ${className}--displayFullScreenWidth ` : '';
  const height = sides.displayFullScreenHeight?.enabled ? ` ${className}--displayFullScreenHeight ` : '';
  return width + height;
}
