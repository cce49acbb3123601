import { useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';

/** Marks the missing fields of a small form, from the first attempt to send it until they are filled in. */
export function useMissingFields(textKey = 'vyx.admin.FormEngine.MessageAlertRequired') {
  const t = useTranslate();
  const [isTried, setIsTried] = useState(false);
  return {
    /** of a field with this text or choice */
    metaOf: (value: string) => ({ touched: isTried && !value.trim(), error: t(textKey) }),
    /** Leads to the first field that has nothing in it; false when all have. */
    isMissing(form: HTMLElement | null, ...values: string[]) {
      const isMissing = values.some((value) => !value.trim());
      flushSync(() => setIsTried(isMissing));
      if (isMissing) form?.querySelector<HTMLElement>('[aria-invalid]')?.focus();
      return isMissing;
    },
  };
}
