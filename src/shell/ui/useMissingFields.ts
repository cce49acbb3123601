import { useState } from 'react';
import { flushSync } from 'react-dom';
import { useTranslate } from '~/core/translation/translate';

/** Says at the fields of a small form what is missing, from when somebody has tried to send it until it is there. */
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
