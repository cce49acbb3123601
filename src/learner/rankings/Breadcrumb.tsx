import { useTranslate } from '~/core/translation/translate';
import './Breadcrumb.css';

interface BreadcrumbProps {
  items: { key: string; label: string; onClick: () => void }[];
}

/** Path from the top of a ranking to the shown group, with links to each step. */
export function Breadcrumb({ items }: BreadcrumbProps) {
  const t = useTranslate();
  // The names load with the ranking. An empty element reserves their height.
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
