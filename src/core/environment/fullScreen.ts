import type { InstanceSetting } from '../settings';

interface FullScreenSettings {
  /** name of the style block */
  className: string;
  enableNewEnvironmentScreen?: InstanceSetting | null;
  displayFullScreenWidth?: InstanceSetting | null;
  displayFullScreenHeight?: InstanceSetting | null;
}

/** Classes that stretch a screen, to be appended to its others. Only the new environment screen can stretch. */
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
