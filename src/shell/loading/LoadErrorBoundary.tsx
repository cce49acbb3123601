import { Component, type ReactNode } from 'react';
import { LoadFailure, openPageAgain } from './LoadFailure';

interface LoadErrorBoundaryProps {
  /** a new value, such as the key of another page, clears the failure */
  visit: string;
  /**
   * shown after a failure; by default a message with a reload button. A function receives an action for its
   * button that draws the children again.
   */
  instead?: ReactNode | ((drawAgain: () => void) => ReactNode);
  onFailure?: () => void;
  children: ReactNode;
}

interface LoadErrorBoundaryState {
  hasFailed: boolean;
  /** whether people have had the children drawn again since they opened the page */
  isRedrawn: boolean;
}

/** Catches errors of a screen, also when its file is gone after a new release. */
export class LoadErrorBoundary extends Component<LoadErrorBoundaryProps, LoadErrorBoundaryState> {
  override state: LoadErrorBoundaryState = { hasFailed: false, isRedrawn: false };

  static getDerivedStateFromError(): Partial<LoadErrorBoundaryState> {
    return { hasFailed: true };
  }

  override componentDidCatch() {
    this.props.onFailure?.();
  }

  override componentDidUpdate({ visit }: LoadErrorBoundaryProps) {
    if (this.state.hasFailed && visit !== this.props.visit)
      this.setState({ hasFailed: false, isRedrawn: false });
  }

  /** The second time, loads the page again, because only that replaces data that can't be drawn. */
  drawAgain = () =>
    this.state.isRedrawn ? openPageAgain() : this.setState({ hasFailed: false, isRedrawn: true });

  override render() {
    const { children, instead = <LoadFailure /> } = this.props;
    if (!this.state.hasFailed) return children;
    return typeof instead === 'function' ? instead(this.drawAgain) : instead;
  }
}
