/*
 * Draws a heading, with a description and a button below it if they are given. An `actionButton`
 * without `onClick` draws no button, so a label alone has no effect.
 */
import type { ReactNode } from 'react';
import { Placeholder } from '~/core/translation/Placeholder';
import { Button } from '../buttons/Button';
import './FriendlyWarningMessage.css';

export interface FriendlyWarningMessageProps {
  title: ReactNode;
  description?: ReactNode;
  /** button for the next step */
  actionButton?: { label: ReactNode; onClick?: () => void };
  /**
   * Goes to the button, not to the box around it, and is unused when no button is drawn; `testId`
   * marks the box.
   */
  id?: string;
  testId?: string;
}

/** Shown instead of a list or a record that is empty or missing. */
export function FriendlyWarningMessage(props: FriendlyWarningMessageProps) {
  const { title, description, actionButton, id, testId } = props;
  return (
    <div className="FriendlyWarningMessage" data-testid={testId}>
      <h2>
        <Placeholder>{title}</Placeholder>
      </h2>
      {description && (
        <p>
          <Placeholder>{description}</Placeholder>
        </p>
      )}
      {actionButton?.onClick && (
        <Button id={id} size="small" clickHandler={actionButton.onClick}>
          {actionButton.label}
        </Button>
      )}
    </div>
  );
}
