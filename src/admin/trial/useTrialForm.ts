import { type FormEvent, useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';

const SHORTEST = 5;

/**
 * A form that asks administrators a single question, and requires an answer of a minimum length. Further
 * clicks are ignored while the answer is being sent.
 */
export function useTrialForm(answer: string, missingKey: string, send: () => Promise<void>) {
  const t = useTranslate();
  const formRef = useRef<HTMLFormElement>(null);
  const [isMissing, setIsMissing] = useState(false);
  const [isBusy, setIsBusy] = useState(false);

  async function submit(event: FormEvent) {
    event.preventDefault();
    if (isBusy) return;
    if (answer.trim().length < SHORTEST) {
      flushSync(() => setIsMissing(true));
      formRef.current?.querySelector<HTMLElement>('[aria-invalid]')?.focus();
      return;
    }
    setIsBusy(true);
    await send();
    setIsBusy(false);
  }
  return {
    isBusy,
    /** false if people have left the form while their answer was being sent */
    isOpen: () => formRef.current !== null,
    meta: { touched: isMissing, error: t(missingKey) },
    clearError: () => setIsMissing(false),
    props: { ref: formRef, noValidate: true, onSubmit: submit },
  };
}
