import { Chart, Filler, LineElement, PointElement, RadarController, RadialLinearScale } from 'chart.js';
import { useEffect, useRef } from 'react';
import './RadarChart.css';

Chart.register(RadarController, RadialLinearScale, PointElement, LineElement, Filler);

interface RadarChartProps {
  /** name and value, in percent, of each corner of the chart */
  values: [label: string, percent: number][];
}

const LINE_LENGTH = 12;

/** Breaks a long name into several lines, which leaves the chart more room. */
function inLines(name: string): string[] {
  const lines: string[] = [];
  for (const word of name.split(' ')) {
    const longer = [lines.at(-1), word].filter(Boolean).join(' ');
    if (lines.length > 0 && longer.length <= LINE_LENGTH) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

/** A radar chart. Screen readers ignore it, because the numbers are also beside it as text. */
export function RadarChart({ values }: RadarChartProps) {
  const canvasRef = useRef<HTMLCanvasElement>(null);
  const drawn = JSON.stringify(values);
  useEffect(() => {
    const canvas = canvasRef.current;
    if (!canvas) return;
    // The canvas can't use the company's colours directly, so the style sheet passes them as properties.
    const { color, textDecorationColor, borderTopColor, outlineColor, fontFamily } = getComputedStyle(canvas);
    const shown = JSON.parse(drawn) as RadarChartProps['values'];
    const chart = new Chart(canvas, {
      type: 'radar',
      data: {
        labels: shown.map(([label]) => inLines(label)),
        datasets: [
          {
            data: shown.map(([, percent]) => percent),
            backgroundColor: textDecorationColor,
            borderColor: color,
            borderWidth: 2,
            pointBackgroundColor: color,
            pointRadius: 3,
          },
        ],
      },
      options: {
        animation: false,
        maintainAspectRatio: false,
        events: [],
        scales: {
          r: {
            min: 0,
            max: 100,
            ticks: { display: false, stepSize: 20 },
            grid: { color: borderTopColor },
            angleLines: { color: borderTopColor },
            pointLabels: { color: outlineColor, font: { family: fontFamily, size: 12, weight: 600 } },
          },
        },
      },
    });
    return () => chart.destroy();
  }, [drawn]);
  return (
    <div className="RadarChart" aria-hidden="true">
      <canvas ref={canvasRef} />
    </div>
  );
}
