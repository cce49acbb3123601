import {
  ArcElement,
  BarController,
  BarElement,
  CategoryScale,
  Chart,
  type ChartOptions,
  DoughnutController,
  LinearScale,
  LineController,
  LineElement,
  PointElement,
  Tooltip,
} from 'chart.js';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { shorten } from '~/core/texts/texts';
import { selectTextLanguage } from '~/core/translation/translate';
import type { Meaning } from '../meanings';
import './ChartCanvas.css';
import { fillOf } from './fillOf';

Chart.register(
  ...[LineController, BarController, DoughnutController, Tooltip],
  ...[CategoryScale, LinearScale, LineElement, PointElement, BarElement, ArcElement],
);

interface ChartDataset {
  label?: string;
  data: number[];
  /** colour and pattern for all values, or for each value */
  meaning: Meaning | Meaning[];
  /** data sets with the same stack name are stacked, others stand side by side */
  stack?: string;
}

export interface ChartCanvasProps {
  type?: 'line' | 'bar' | 'horizontalBar' | 'doughnut';
  labels?: string[];
  datasets?: ChartDataset[];
  /** fixes the axis to 0 to 100 */
  isPercent?: boolean;
  /** options of the chart library that override the usual ones */
  options?: ChartOptions;
  /** CSS length */
  height?: string;
}

/** Number of letters of a name that an axis shows. The tooltip shows longer names in full. */
const NAME_LENGTH = 25;

/** A line chart marks each value with a dot, but not if there are more values than this. */
const MOST_POINTS = 31;

/** The chart library's settings for a data set. */
function datasetFor(type: string, { data, label, meaning, stack }: ChartDataset, page: CSSStyleDeclaration) {
  const [first] = [meaning].flat();
  if (type === 'line')
    return {
      ...{ data, label, borderColor: first?.color, backgroundColor: first?.color, borderWidth: 2 },
      borderDash: first?.dashed ? [5, 5] : [],
      pointRadius: data.length > MOST_POINTS ? 0 : 2.5,
    };
  const parts = data.filter(Boolean).length;
  // Without any values, draw an empty ring.
  if (type === 'doughnut' && !parts)
    return { data: [1], backgroundColor: page.borderTopColor, borderWidth: 0 };
  const backgroundColor = Array.isArray(meaning) ? meaning.map((one) => fillOf(one)) : fillOf(meaning);
  if (type === 'doughnut')
    return { data, backgroundColor, borderWidth: parts > 1 ? 1 : 0, borderColor: page.backgroundColor };
  return { data, label, stack, backgroundColor, borderRadius: 3, maxBarThickness: 28 };
}

/** Whether an element has been visible. Charts are drawn only then, since a page may have hundreds. */
function useSeen(ref: React.RefObject<HTMLElement | null>) {
  const [isSeen, setIsSeen] = useState(false);
  useEffect(() => {
    if (!ref.current || isSeen) return;
    const observer = new IntersectionObserver(
      (entries) => entries.some(({ isIntersecting }) => isIntersecting) && setIsSeen(true),
      { rootMargin: '400px' },
    );
    observer.observe(ref.current);
    return () => observer.disconnect();
  }, [ref, isSeen]);
  return isSeen;
}

/** Draws one chart. Screen readers skip it: the same figures stand beside it or in a table. */
export function ChartCanvas(props: ChartCanvasProps) {
  const { type = 'line', labels = [], datasets = [], options, height = '100%' } = props;
  const frameRef = useRef<HTMLDivElement>(null);
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const isSeen = useSeen(frameRef);
  const locale = useAppSelector(selectTextLanguage);

  const draw = useEffectEvent((canvas: HTMLCanvasElement) => {
    // Read the colours from the style sheet, because a canvas can't use CSS variables.
    const page = getComputedStyle(canvas);
    const { color, borderTopColor, fontFamily } = page;
    const ticks = { color, font: { family: fontFamily, size: 12 } };
    const isSideways = type === 'horizontalBar';
    const names = { ...ticks, autoSkip: !isSideways, autoSkipPadding: 12, maxRotation: 0 };
    const categories = {
      grid: { display: false },
      border: { color: borderTopColor },
      ticks: isSideways
        ? {
            ...names,
            callback: (index: string | number) => shorten(labels[Number(index)] ?? '', NAME_LENGTH),
          }
        : names,
    };
    const values = {
      stacked: type !== 'line',
      beginAtZero: true,
      max: props.isPercent ? 100 : undefined,
      grid: { display: !isSideways, color: borderTopColor },
      border: { display: false },
      ticks: { ...ticks, precision: 0, maxTicksLimit: 6 },
    };
    return new Chart<'line' | 'bar' | 'doughnut'>(canvas, {
      type: isSideways ? 'bar' : type,
      data: { labels, datasets: datasets.map((one) => datasetFor(type, one, page)) },
      options: {
        locale,
        animation: false,
        maintainAspectRatio: false,
        indexAxis: isSideways ? 'y' : 'x',
        interaction: { mode: 'index', axis: isSideways ? 'y' : 'x', intersect: false },
        plugins: { legend: { display: false }, tooltip: { enabled: type !== 'doughnut' } },
        ...(type === 'doughnut'
          ? { cutout: '62%' }
          : { scales: isSideways ? { x: values, y: categories } : { x: categories, y: values } }),
        ...(options as object),
      },
    });
  });
  const drawn = JSON.stringify([type, labels, datasets, locale]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever it shows something else
  useEffect(() => {
    if (!isSeen || !canvasRef.current) return;
    const chart = draw(canvasRef.current);
    return () => chart.destroy();
  }, [isSeen, drawn]);

  return (
    <div ref={frameRef} className="ChartCanvas" style={{ height }} aria-hidden="true">
      <canvas ref={canvasRef} />
    </div>
  );
}
