/*
 * Draws a tile with a folder icon and a name that can be pressed, and leaves the reaction to its
 * parent. It keeps no state; `isHorizontal` merely adds a class for another layout.
 */
import { pressable } from '~/shell/ui/behaviour/pressable';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';

interface MediaLibraryFolderProps {
  name: string;
  onClick: () => void;
  isHorizontal?: boolean;
}

export function MediaLibraryFolder({ name, onClick, isHorizontal }: MediaLibraryFolderProps) {
  return (
    <div
      className={classNames(
        'MediaLibraryFolder pointer text-noselect',
        isHorizontal && 'MediaLibraryFolder--horizontal',
      )}
      {...pressable(onClick)}
    >
      <Icon name="folder" size="2x" />
      <span className="text-xs text-truncate">{name}</span>
    </div>
  );
}
