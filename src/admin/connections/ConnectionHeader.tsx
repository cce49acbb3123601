import { openUrl } from '~/core/addresses/addresses';
import { type AppConfig, appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { CardButton } from '~/shell/ui/buttons/CardButton';
import { classNames } from '~/shell/ui/display/classNames';
import type { IconName } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import './ConnectionHeader.css';

/** An introduction to a connection. All texts are translation keys. */
export interface ConnectionAbout {
  icon: IconName;
  text: string;
  /** sentence that introduces the steps, if the header lists steps to follow */
  steps?: string;
  /** advantages of the connection, or steps to set it up */
  points?: readonly string[];
  /** steps to take in the other system first */
  notice?: string;
  /** help article; without its address in the configuration, there is no button */
  article?: { label: string; address: keyof AppConfig & `${string}ArticleAddress` };
  customClass?: string;
  /** style classes of the icon and of the text */
  iconClass?: string;
  textClass?: string;
}

export function ConnectionHeader(about: ConnectionAbout) {
  const { icon, text, steps, points = [], notice, article, customClass, iconClass, textClass } = about;
  const t = useTranslate();
  const address = article && appConfig()[article.address];
  return (
    <header className={classNames('ConnectionHeader FormEngine__Field', customClass)}>
      <div className={iconClass}>
        <CardButton icon={icon} />
      </div>
      <div className={textClass}>
        <p>{t(text)}</p>
        {steps && <p>{t(steps)}</p>}
        {points.length > 0 && (
          <ul>
            {points.map((point) => (
              <li key={point}>{t(point)}</li>
            ))}
          </ul>
        )}
      </div>
      {notice && <MessageAlert type="info">{t(notice)}</MessageAlert>}
      {article && address && (
        <Button look="plain" size="small" icon="external-link-alt" clickHandler={() => openUrl(address)}>
          {t(article.label)}
        </Button>
      )}
    </header>
  );
}
