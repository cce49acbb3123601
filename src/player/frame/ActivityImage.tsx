/*
 * Shows an activity's picture, with a timestamp in its address that stays the same for as long as
 * the component is mounted.
 */
import { useState } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import type { RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import './ActivityImage.css';

export function ActivityImage({ activity: { image } }: { activity: Pick<RoundActivity, 'image'> }) {
  const t = useTranslate();
  // Avoids the browser's cached picture, because administrators can replace a picture without changing its
  // address.
  const [timestamp] = useState(Date.now);
  // Must stay below the hooks, which React needs in the same order at every render.
  if (!image) return null;
  const address = `${image}${image.includes('?') ? '&' : '?'}r=${timestamp}`;
  return (
    <img
      className="ActivityImage"
      src={safeAddress(lastHttpUrl(address))}
      alt={t('vyx.ui.activitypicture')}
      loading="lazy"
    />
  );
}
