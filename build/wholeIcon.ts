type Point = [x: number, y: number];

/** Number of values that each SVG path command takes. The last two are its end point. */
const TAKES: Record<string, number> = { m: 2, l: 2, c: 6, s: 4, a: 7 };

const STEPS = [1 / 8, 2 / 8, 3 / 8, 4 / 8, 5 / 8, 6 / 8, 7 / 8];

/** Points on a Bézier curve with the control points `one` and `other`. */
const alongBend = (from: Point, one: Point, other: Point, to: Point): Point[] =>
  STEPS.map((t) => {
    const rest = 1 - t;
    const at = (axis: 0 | 1) =>
      rest ** 3 * from[axis] + 3 * t * rest * (rest * one[axis] + t * other[axis]) + t ** 3 * to[axis];
    return [at(0), at(1)];
  });

/**
 * Returns opposite corners of the square around a semicircle. Returns nothing for shorter arcs, because a
 * rounded corner lies within the rectangle between `from` and `to`.
 */
function alongArc(from: Point, radius: number, to: Point): Point[] {
  if (Math.hypot(to[0] - from[0], to[1] - from[1]) < 1.9 * radius) return [];
  const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2];
  return [
    [x - radius, y - radius],
    [x + radius, y + radius],
  ];
}

/** End points and curve points of an SVG path. */
function* pointsOf(path: string): Generator<Point> {
  let current: Point = [0, 0];
  let start = current;
  let bend = current;
  for (const [, command = '', rest = ''] of path.matchAll(/([a-z])([^a-z]*)/gi)) {
    const kind = command.toLowerCase();
    const count = TAKES[kind];
    if (!count) current = start;
    const numbers = (rest.match(/-?(\d*\.\d+|\d+)/g) ?? []).map(Number);
    for (let at = 0; count && at < numbers.length; at += count) {
      const [fromX, fromY] = command === kind ? current : [0, 0];
      const point = (place: number): Point => [
        fromX + numbers[at + place]!,
        fromY + numbers[at + place + 1]!,
      ];
      const end = point(count - 2);
      const mirrored: Point = [2 * current[0] - bend[0], 2 * current[1] - bend[1]];
      bend = kind === 'c' || kind === 's' ? point(count - 4) : end;
      if (kind === 'c') yield* alongBend(current, point(0), bend, end);
      if (kind === 's') yield* alongBend(current, mirrored, bend, end);
      if (kind === 'a') yield* alongArc(current, numbers[at]!, end);
      yield end;
      current = end;
      if (kind === 'm' && at === 0) start = end;
    }
  }
}

/** Enlarges an icon's `viewBox` where its drawing reaches beyond it, so that nothing is cut off. */
export function wholeIcon(svg: string): string {
  const points = [...pointsOf(/ d="([^"]+)"/.exec(svg)?.[1] ?? '')];
  return svg.replace(/viewBox="([^"]+)"/, (_, frame: string) => {
    const [x = 0, y = 0, width = 0, height = 0] = frame.split(' ').map(Number);
    const xs = [x, x + width, ...points.map((point) => point[0])];
    const ys = [y, y + height, ...points.map((point) => point[1])];
    const [left, top] = [Math.floor(Math.min(...xs)), Math.floor(Math.min(...ys))];
    return `viewBox="${left} ${top} ${Math.ceil(Math.max(...xs)) - left} ${Math.ceil(Math.max(...ys)) - top}"`;
  });
}
