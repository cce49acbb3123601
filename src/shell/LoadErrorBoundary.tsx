import { Component, type ReactNode } from 'react';
import './LoadErrorBoundary.css';

/** Known before any text of the company is there, and when loading texts is what fails. */
const TEXTS: Record<string, [message: string, action: string]> = {
  pt: ['Não foi possível abrir esta página.', 'Tentar de novo'],
  en: ['This page could not be opened.', 'Try again'],
  es: ['No se pudo abrir esta página.', 'Intentar de nuevo'],
};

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
    if (!this.state.hasFailed) return this.props.children;
    const language = (document.documentElement.lang || navigator.language).slice(0, 2).toLowerCase();
    const [message, action] = TEXTS[language] ?? (TEXTS.pt as [string, string]);
    return (
      <main className="LoadErrorBoundary" role="alert">
        <p>{message}</p>
        <button type="button" onClick={() => window.location.reload()}>
          {action}
        </button>
      </main>
    );
  }
}
