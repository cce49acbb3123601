import { openUrl } from '~/core/addresses/addresses';
import { useTranslate } from '~/core/translation/translate';
import { IconClickable } from '~/shell/ui/buttons/IconClickable';
import { ChooseFound } from './ChooseFound';
import type { FoundListProps } from './robotTabs';

/** Web pages, which people can open and read before choosing one. */
export function RobotMainReading({ found, onChoose }: FoundListProps) {
  const t = useTranslate();
  return (
    <ul className="RobotMainReading__main">
      {found.map(({ value, title, snippet }) => (
        <li key={value} className="RobotMainReadingItem__content">
          <div className="RobotMainReadingItem__top">
            {/* With a keyboard, people choose the page by the button below it. */}
            {/* biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: see above */}
            <span className="RobotMainReadingItem__title pointer" onClick={() => onChoose(value)}>
              {title}
            </span>
            <IconClickable
              icon="external-link-alt"
              label={`${t('vyx.admin.MediaLibraryZenu.Read')} ${title}`}
              onClick={() => openUrl(value)}
            />
          </div>
          {snippet && <p className="RobotMainReadingItem__text">{snippet}</p>}
          <ChooseFound
            className="RobotMainReadingItem__icon"
            title={title}
            onChoose={() => onChoose(value)}
          />
        </li>
      ))}
    </ul>
  );
}
