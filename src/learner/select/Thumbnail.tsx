import { classNames } from '~/shell/ui/display/classNames';
import './Thumbnail.css';

const SIZES: Record<string, string> = { mini: 'Thumbnail--xs', medium: 'Thumbnail--md' };

interface ThumbnailProps {
  /** address of the picture; without one the tile shows that of all environments */
  thumbnail?: string;
  /** "mini", "small" or "medium"; small without it */
  size?: string;
  customClassName?: string;
}

/** A small picture of something whose name stands beside it. */
export function Thumbnail({ thumbnail, size, customClassName }: ThumbnailProps) {
  return (
    <div
      className={classNames(
        'Thumbnail',
        SIZES[size ?? ''] ?? 'Thumbnail--sm',
        'border-color-6',
        customClassName,
      )}
      style={{ backgroundImage: thumbnail && `url(${JSON.stringify(thumbnail)})` }}
    />
  );
}
