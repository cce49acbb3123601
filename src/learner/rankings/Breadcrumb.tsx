import { useTranslate } from '~/core/translation/translate';
import './Breadcrumb.css';

interface BreadcrumbProps {
  items: { key: string; label: string; onClick: () => void }[];
}

/** The way down to what is shown; each step leads back to it. */
export function Breadcrumb({ items }: BreadcrumbProps) {
  const t = useTranslate();
  if (!items.length) return null;
  return (
    <nav className="Breadcrumb" aria-label={t('vyx.leade.title')}>
      {items.map(({ key, label, onClick }, index) => (
        <button
          key={key}
          type="button"
          className="Breadcrumb__item"
          aria-current={index === items.length - 1 ? 'page' : undefined}
          onClick={onClick}
        >
          {label}
        </button>
      ))}
    </nav>
  );
}
