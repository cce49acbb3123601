import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';
import { pageWindow } from './pageLinks';
import './TablePagination.css';

interface TablePaginationProps {
  /** number of the shown page, from 1 */
  cur: number;
  max: number;
  onPageChange: (page: number) => void;
}

/** Narrow screens only show links to pages at most this far from the current one. */
const NEAR = 1;

export function TablePagination({ cur, max, onPageChange }: TablePaginationProps) {
  const t = useTranslate();

  const link = (page: number, key: string, text: string | number, isEnd = false) => (
    <button
      key={key}
      type="button"
      className={classNames(
        'TablePagination__page pointer text-noselect',
        page === cur && 'TablePagination__page--current',
        !isEnd && Math.abs(page - cur) > NEAR && 'TablePagination__page--far',
      )}
      aria-current={page === cur && !isEnd ? 'page' : undefined}
      onClick={() => onPageChange(page)}
    >
      {text}
    </button>
  );

  return (
    // biome-ignore lint/a11y/useSemanticElements: a row of buttons, not a part of a form
    <div role="group" className="TablePagination" aria-label={t('vyx.admin.Pagination.SelectThePage')}>
      {link(1, 'first', t('vyx.admin.TablePagination.First'), true)}
      {pageWindow(cur, max).map((page) => link(page, String(page), page))}
      {link(max, 'last', t('vyx.admin.TablePagination.Last'), true)}
    </div>
  );
}
