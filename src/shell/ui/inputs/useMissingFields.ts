import { useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';

/** Marks empty required fields of a small form after the first attempt to send it. */
export function useMissingFields(textKey = 'vyx.admin.FormEngine.MessageAlertRequired') {
  const t = useTranslate();
  const [isTried, setIsTried] = useState(false);
  return {
    /** returns the `meta` of the field that contains `value`: an error if the field is empty */
    metaOf: (value: string) => ({ touched: isTried && !value.trim(), error: t(textKey) }),
    /** Focuses the first empty field, and returns whether there is one. */
    isMissing(form: HTMLElement | null, ...values: string[]) {
      const isMissing = values.some((value) => !value.trim());
      flushSync(() => setIsTried(isMissing));
      if (isMissing) form?.querySelector<HTMLElement>('[aria-invalid]')?.focus();
      return isMissing;
    },
  };
}
