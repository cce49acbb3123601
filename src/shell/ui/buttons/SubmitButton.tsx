import type { ReactNode } from 'react';
import { classNames } from '../display/classNames';
import './SubmitButton.css';

interface SubmitButtonProps {
  children: ReactNode;
  id?: string;
  isBusy?: boolean;
  /** true while the form is not filled in yet */
  disabled?: boolean;
  customClass?: string;
  testId?: string;
}

/** A form's submit button. While busy it isn't `disabled`, because it would lose the focus. */
export function SubmitButton({ children, id, isBusy, disabled, customClass, testId }: SubmitButtonProps) {
  return (
    <button
      type="submit"
      id={id}
      data-testid={testId}
      className={classNames(
        'SubmitButton Button Button--grow text-bold bg-color-2 border-color-2 color-light',
        disabled && 'Button--disabled',
        customClass,
      )}
      disabled={disabled}
      aria-disabled={isBusy || undefined}
      aria-busy={isBusy || undefined}
    >
      <span>{children}</span>
    </button>
  );
}
