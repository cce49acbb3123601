import { useState } from 'react';
import { lastHttpUrl } from '~/core/files/fileAddresses';
import type { RoundActivity } from '~/core/round/payload';
import './ActivityImage.css';

/** The picture above an activity, when it has one. */
export function ActivityImage({ activity }: { activity: Pick<RoundActivity, 'image'> }) {
  // The picture may have been exchanged under the same address since the last visit.
  const [timestamp] = useState(Date.now);
  if (!activity.image) return null;
  return (
    <img
      className="ActivityImage"
      src={lastHttpUrl(`${activity.image}?r=${timestamp}`)}
      alt="Imagem da atividade"
      loading="lazy"
    />
  );
}
