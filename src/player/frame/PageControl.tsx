/*
 * Draws a dot for each activity and marks the current one. Screen readers get a single image
 * named, for example, "2 / 5".
 */
import type { CSSProperties } from 'react';
import './PageControl.css';

interface PageControlProps {
  maxPage: number;
  currentPage: number;
}

/** Dots that show the learner's place among the activities. */
export function PageControl({ maxPage, currentPage }: PageControlProps) {
  // Counts from 1, like `currentPage`: a `maxPage` of 3 gives 1, 2, 3.
  const pages = Array.from({ length: maxPage }, (_, index) => index + 1);
  return (
    <div
      className="PageControl"
      role="img"
      aria-label={`${currentPage} / ${maxPage}`}
      style={{ '--pages': maxPage } as CSSProperties}
    >
      {pages.map((page) => (
        <span
          key={page}
          className={`PageControl__dot bg-color-2${page === Number(currentPage) ? ' PageControl__dot--current' : ''}`}
        />
      ))}
    </div>
  );
}
