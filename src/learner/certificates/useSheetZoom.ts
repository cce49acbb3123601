import { useLayoutEffect, useRef, useState } from 'react';

/** The width that certificates are designed for. */
const SHEET_WIDTH = 1029;

/** Makes a sheet smaller where its frame is: like a picture, with everything in its place. */
export function useSheetZoom() {
  const ref = useRef<HTMLDivElement>(null);
  const [zoom, setZoom] = useState(1);
  useLayoutEffect(() => {
    const frame = ref.current;
    if (!frame) return;
    const resize = () => setZoom(Math.min(1, (frame.clientWidth || SHEET_WIDTH) / SHEET_WIDTH));
    resize();
    const observer = new ResizeObserver(resize);
    observer.observe(frame);
    return () => observer.disconnect();
  }, []);
  return { ref, zoom };
}
