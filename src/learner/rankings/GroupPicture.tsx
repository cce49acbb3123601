/*
 * Draws a group's icon in the group's two colours.
 */
import { Icon } from '~/shell/ui/display/Icon';
import './GroupPicture.css';
import type { RankingRow } from './rankingRows';

/**
 * Six hex digits without `#` are needed: `ff8800` becomes `#ff8800`, while `f80` gives undefined
 * and leaves the colour unset.
 */
const hex = (digits: string | undefined) => (/^[0-9a-f]{6}$/i.test(digits ?? '') ? `#${digits}` : undefined);

export function GroupPicture({ color, color2 }: Pick<RankingRow, 'color' | 'color2'>) {
  return (
    <div className="GroupPicture" style={{ backgroundColor: hex(color), color: hex(color2) }}>
      <Icon name="users" />
    </div>
  );
}
