/*
 * Keeps the stack of open forms twice: in state, to render anew when it changes, and in a ref for
 * the actions. Changes are sought in all the forms, while a submit goes to the last one alone.
 */
import { useCallback, useMemo, useRef, useState } from 'react';
import type { OpenForm } from './editorHost';

/** The forms that the open screen has put in front of each other, the last one topmost. */
export function useOpenForms() {
  const [forms, setForms] = useState<OpenForm[]>([]);
  const current = useRef(forms);
  const isSubmitting = useRef(false);

  const change = useCallback((next: OpenForm[]) => {
    current.current = next;
    setForms(next);
  }, []);

  const actions = useMemo(
    () => ({
      openForm(form: OpenForm) {
        change([...current.current, form]);
        return () => change(current.current.filter((other) => other !== form));
      },
      hasChanges: () => current.current.some((form) => form.hasChanges()),
      saving: () => current.current.map((form) => form.saving?.()).find(Boolean),
      async submit() {
        // A second submit is dropped while one runs; `finally` lets the next one through even
        // after a form has thrown.
        if (isSubmitting.current) return;
        isSubmitting.current = true;
        try {
          await current.current.at(-1)?.submit();
        } finally {
          isSubmitting.current = false;
        }
      },
    }),
    [change],
  );
  return { ...actions, hasForm: forms.length > 0 };
}
