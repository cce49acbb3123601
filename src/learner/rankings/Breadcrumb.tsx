import { useTranslate } from '~/core/translation/translate';
import './Breadcrumb.css';

interface BreadcrumbProps {
  items: { key: string; label: string; onClick: () => void }[];
}

/** The way down to what is shown; each step leads back to it. */
export function Breadcrumb({ items }: BreadcrumbProps) {
  const t = useTranslate();
  // The ranking tells its names; its rows would move down with them.
  if (!items.length) return <div className="Breadcrumb" />;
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
