/*
 * Turns each found video into a row with two separate actions on the same `value`: the picture
 * area opens it as a link, and `ChooseFound` hands it to `onChoose`. The play icon is drawn
 * whether or not there is a `thumbnail`, so a video without a picture can still be opened.
 * `onLost` isn't used here, so a thumbnail that fails to load doesn't report its video as lost.
 */
import { openUrl } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { pressable } from '~/shell/ui/behaviour/pressable';
import { Icon } from '~/shell/ui/display/Icon';
import { ChooseFound } from './ChooseFound';
import type { FoundListProps } from './robotTabs';

/**
 * Lists the videos that a web search has found. Clicking a picture plays the video on its website; the button
 * beside it chooses the video.
 */
export function RobotVideos({ found, onChoose }: FoundListProps) {
  const t = useTranslate();
  return (
    <ul className="RobotVideos__main">
      {found.map(({ value, title, thumbnail }) => (
        <li key={value} className="RobotMainVideosItem__content">
          <div
            className="RobotMainVideosItem__thumb pointer"
            {...pressable(() => openUrl(value), {
              label: `${t('vyx.admin.MediaLibraryZenu.Watch')} ${title}`,
              role: 'link',
            })}
          >
            {thumbnail && <img src={thumbnail} alt="" loading="lazy" decoding="async" />}
            <span className="RobotMainVideosItem__play">
              <Icon name="play-circle" size="2x" />
            </span>
          </div>
          <span className="RobotMainVideosItem__title">{title}</span>
          <ChooseFound className="RobotMainVideosItem__icon" title={title} onChoose={() => onChoose(value)} />
        </li>
      ))}
    </ul>
  );
}
