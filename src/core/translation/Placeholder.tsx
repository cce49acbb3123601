import type { ReactNode } from 'react';
import { selectIsFetching } from '../store/services';
import { useAppSelector } from '../store/store';
import './Placeholder.css';

/** Shows a blinking bar in place of texts until the labels have loaded. */
export function Placeholder({ children }: { children?: ReactNode }) {
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'labels'));
  return isFetching ? <span className="Placeholder" /> : children;
}
