import { classNames } from '~/shell/ui/display/classNames';
import './Thumbnail.css';

const SIZES: Record<string, string> = { mini: 'Thumbnail--xs', medium: 'Thumbnail--md' };

interface ThumbnailProps {
  /** The picture's address. Without one, the default picture for environments is shown. */
  thumbnail?: string;
  /** "mini", "small" (the default) or "medium". */
  size?: string;
  customClassName?: string;
}

/** A small decorative picture. Screen readers skip it, because the name stands beside it. */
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
