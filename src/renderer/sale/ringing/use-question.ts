import { useEffect, useState } from 'react';
import { createStore, useStore } from '../../shell/store.ts';

export interface Question<Subject, Answer> {
  /** What the dialog asks about; null while it is closed. */
  subject: Subject | null;
  /** Answers null when the dialog is dismissed or its screen is left. */
  ask(subject: Subject): Promise<Answer | null>;
  answer(answer: Answer): void;
  dismiss(): void;
}

/** A dialog as a step that can be waited for. */
export function useQuestion<Subject, Answer>(): Question<Subject, Answer> {
  const [{ open, show, ...steps }] = useState(createQuestion<Subject, Answer>);
  useEffect(show, [show]);
  return { subject: useStore(open)?.subject ?? null, ...steps };
}

function createQuestion<Subject, Answer>() {
  const open = createStore<{ subject: Subject; resolve: (answer: Answer | null) => void } | null>(null);
  let isShown = false;

  function answer(given: Answer | null) {
    open.get()?.resolve(given);
    open.set(null);
  }

  return {
    open,
    answer,
    dismiss: () => answer(null),
    ask: (subject: Subject) =>
      new Promise<Answer | null>((resolve) => (isShown ? open.set({ subject, resolve }) : resolve(null))),
    show() {
      isShown = true;
      return () => {
        isShown = false;
        answer(null);
      };
    },
  };
}
