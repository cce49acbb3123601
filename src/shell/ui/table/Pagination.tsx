import { useTranslate } from '~/core/translation/translate';
import { pressable } from '../behaviour/pressable';
import { classNames } from '../display/classNames';
import { pageItems } from './pageLinks';
import './Pagination.css';

interface PaginationProps {
  /** number of the shown page, from 1 */
  currentPage: number;
  totalPages: number;
  onPageChange: (page: number) => void;
}

/** Page navigation for screens that load their lists page by page. */
export function Pagination({ currentPage, totalPages, onPageChange }: PaginationProps) {
  const t = useTranslate();
  const title = t('vyx.admin.Pagination.SelectThePage');
  return (
    // biome-ignore lint/a11y/useSemanticElements: a row of buttons, not a part of a form
    <div role="group" className="Pagination" aria-label={title}>
      <span className="Pagination__selectPage">{title}</span>
      {pageItems(currentPage, totalPages).map((item) =>
        typeof item === 'number' ? (
          <span
            key={item}
            className={classNames('Pagination__item', item === currentPage && 'Pagination__item--active')}
            aria-current={item === currentPage ? 'page' : undefined}
            {...pressable(() => onPageChange(item))}
          >
            {item}
          </span>
        ) : (
          <span key={item} className="Pagination__ellipsis">
            ...
          </span>
        ),
      )}
    </div>
  );
}
