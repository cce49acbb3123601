/*
 * Keeps the open forms twice: in state, so that the screen renders again, and in a ref, so that
 * the memoized actions read the newest list without being rebuilt. Forms and other work register
 * through functions that return their own removal. Questions about changes and saving go to both
 * kinds, while a submit goes to the topmost form alone.
 */
import { useCallback, useMemo, useRef, useState } from 'react';
import type { OpenWork } from '~/shell/leaving/heldWork';
import type { OpenForm } from '../kit/host/editorHost';

/**
 * Lists the open forms of an administration screen, the topmost last, and the screen's other unsaved work.
 */
export function useOpenForms() {
  const [forms, setForms] = useState<OpenForm[]>([]);
  const current = useRef(forms);
  const [isBlocked, setIsBlocked] = useState(false);
  const isSubmitting = useRef(false);
  const beside = useRef(new Set<OpenWork>());

  const change = useCallback((next: OpenForm[]) => {
    // The ref is set at once, so that a second form opened before the next render is added to the
    // first instead of replacing it.
    current.current = next;
    setForms(next);
  }, []);

  const actions = useMemo(() => {
    const all = () => [...current.current, ...beside.current];
    return {
      openForm(form: OpenForm) {
        change([...current.current, form]);
        return () => change(current.current.filter((other) => other !== form));
      },
      openWork(work: OpenWork) {
        beside.current.add(work);
        return () => void beside.current.delete(work);
      },
      blockConfirm() {
        setIsBlocked(true);
        return () => setIsBlocked(false);
      },
      hasChanges: () => all().some((work) => work.hasChanges()),
      saving: () =>
        all()
          .map((work) => work.saving?.())
          .find(Boolean),
      async submit() {
        // A second call does nothing while a submit is running; `finally` lets the next one
        // through even if the form's submit throws.
        if (isSubmitting.current) return;
        isSubmitting.current = true;
        try {
          await current.current.at(-1)?.submit();
        } finally {
          isSubmitting.current = false;
        }
      },
    };
  }, [change]);
  return { ...actions, hasForm: forms.length > 0, canConfirm: !isBlocked };
}
