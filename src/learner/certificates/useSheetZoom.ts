import { useLayoutEffect, useRef, useState } from 'react';

/** Width in pixels for which certificates are designed. */
const SHEET_WIDTH = 1029;

/** Scales a certificate down as a whole when its frame is narrower. */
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
