import type { ReactNode } from 'react';
import { selectIsFetching } from '../store/services';
import { useAppSelector } from '../store/store';
import './Placeholder.css';

/** Hides texts behind a blinking bar while the instance's texts are being loaded. */
export function Placeholder({ children }: { children?: ReactNode }) {
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'labels'));
  return isFetching ? <span className="Placeholder" /> : children;
}
