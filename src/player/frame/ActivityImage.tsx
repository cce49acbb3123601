import { useState } from 'react';
import { safeAddress } from '~/core/addresses';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import type { RoundActivity } from '~/core/round/payload';
import { useTranslate } from '~/core/translation/translate';
import './ActivityImage.css';

/** The picture above an activity, when it has one. */
export function ActivityImage({ activity: { image } }: { activity: Pick<RoundActivity, 'image'> }) {
  const t = useTranslate();
  // The picture may have been exchanged under the same address since the last visit.
  const [timestamp] = useState(Date.now);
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
