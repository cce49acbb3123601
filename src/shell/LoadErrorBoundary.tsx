import { Component, type ReactNode } from 'react';
import { LoadFailure } from './LoadFailure';

interface LoadErrorBoundaryState {
  hasFailed: boolean;
}

/** A screen that breaks, or whose file no longer arrives after a new release, leaves a way out. */
export class LoadErrorBoundary extends Component<{ children: ReactNode }, LoadErrorBoundaryState> {
  override state: LoadErrorBoundaryState = { hasFailed: false };

  static getDerivedStateFromError(): LoadErrorBoundaryState {
    return { hasFailed: true };
  }

  override render() {
    return this.state.hasFailed ? <LoadFailure /> : this.props.children;
  }
}
