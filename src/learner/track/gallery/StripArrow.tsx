/*
 * Draws the arrow at one end of a strip of cards: a button while the strip can move that way,
 * otherwise a bare icon without a click handler. The parent measures the strip and decides through
 * `isActive`.
 */
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { Icon } from '~/shell/ui/display/Icon';

/**
 * `label` is a translation key, and `hidden` is the class of the inactive arrow.
 */
const SIDES = {
  left: { icon: 'chevron-left', label: 'vyx.ui.previous', hidden: 'TrackThumbnailTrack__scrollLeftHide' },
  right: { icon: 'chevron-right', label: 'vyx.ui.next', hidden: 'TrackThumbnailTrack__scrollRightHide' },
};

interface StripArrowProps {
  side: keyof typeof SIDES;
  isActive: boolean;
  onClick: () => void;
}

export function StripArrow({ side, isActive, onClick }: StripArrowProps) {
  const t = useTranslate();
  const { icon, label, hidden } = SIDES[side];
  return (
    <div className="TrackThumbnailTrack__arrow">
      {isActive ? (
        <IconClickable icon={icon} label={t(label)} onClick={onClick} />
      ) : (
        <div className={hidden}>
          <Icon name={icon} />
        </div>
      )}
    </div>
  );
}
