import { Component, type ReactNode } from 'react';
import { LoadFailure } from './LoadFailure';

interface LoadErrorBoundaryProps {
  /** changes with each move to another page, which ends the failure, too */
  visit: string;
  /** what a part that the page can do without leaves in its place */
  instead?: ReactNode;
  children: ReactNode;
}

interface LoadErrorBoundaryState {
  hasFailed: boolean;
}

/** A screen that breaks, or whose file no longer arrives after a new release, leaves a way out. */
export class LoadErrorBoundary extends Component<LoadErrorBoundaryProps, LoadErrorBoundaryState> {
  override state: LoadErrorBoundaryState = { hasFailed: false };

  static getDerivedStateFromError(): LoadErrorBoundaryState {
    return { hasFailed: true };
  }

  override componentDidUpdate({ visit }: LoadErrorBoundaryProps) {
    if (this.state.hasFailed && visit !== this.props.visit) this.setState({ hasFailed: false });
  }

  override render() {
    const { children, instead = <LoadFailure /> } = this.props;
    return this.state.hasFailed ? instead : children;
  }
}
