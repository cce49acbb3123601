import { Suspense, useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ChartCanvasProps } from './ChartCanvas';
import './ChartFigure.css';

const ChartCanvas = lazyScreen(() => import('./ChartCanvas'), 'ChartCanvas');

/** Loads the chart library before the first figures arrive. */
export const fetchCharts = () => void ChartCanvas.preload();

interface ChartFigureProps extends ChartCanvasProps {
  /** heading for the labels; adds a table for charts whose values are shown nowhere else */
  labelsAre?: string;
}

/** A chart that keeps its space on the page while the library loads. */
export function ChartFigure({ labelsAre, height = '300px', ...chart }: ChartFigureProps) {
  const { labels = [], datasets = [] } = chart;
  const t = useTranslate();
  const [isTableOpen, setIsTableOpen] = useState(false);
  return (
    <figure className="ChartFigure">
      <div style={{ height }}>
        <Suspense fallback={<Spinner />}>
          <ChartCanvas {...chart} />
        </Suspense>
      </div>
      {labelsAre && labels.length > 0 && (
        <details
          className="ChartFigure__data"
          onToggle={({ currentTarget }) => setIsTableOpen(currentTarget.open)}
        >
          <summary>{t('vyx.admin.AnalyticsCard.AsTable')}</summary>
          {/* Render the table only when people open it: for a period of several years, it has thousands of
              rows. */}
          {isTableOpen && (
            // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls
            <div className="ChartFigure__table" tabIndex={0}>
              <table>
                <thead>
                  <tr>
                    <th scope="col">{labelsAre}</th>
                    {datasets.map(({ label }) => (
                      <th key={label} scope="col">
                        {label}
                      </th>
                    ))}
                  </tr>
                </thead>
                <tbody>
                  {labels.map((label, row) => (
                    // biome-ignore lint/suspicious/noArrayIndexKey: names may be the same
                    <tr key={row}>
                      <th scope="row">{label}</th>
                      {datasets.map(({ label: name, data }) => (
                        <td key={name}>{data[row]}</td>
                      ))}
                    </tr>
                  ))}
                </tbody>
              </table>
            </div>
          )}
        </details>
      )}
    </figure>
  );
}
