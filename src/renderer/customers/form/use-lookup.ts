import { useRef, useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { onlyDigits } from '../../data/digits.ts';
import { fillAroundTyping } from '../../shell/ui/fields/fill-around-typing.ts';
import { toast } from '../../shell/ui/toast.ts';

export interface PublicRegister<Answer> {
  /** Digits of a whole number. */
  length: number;
  ask: (digits: string) => Promise<Answer>;
  failureTitle: string;
  failureAdvice: string;
}

/** Asks a public register as soon as a whole number is typed. The same number is asked again only after a failure. */
export function useLookup<Answer>(register: PublicRegister<Answer>, onFound: (answer: Answer) => void) {
  const [isRunning, setIsRunning] = useState(false);
  const lastAsked = useRef('');

  async function lookUp(typed: string) {
    const digits = onlyDigits(typed);
    if (digits.length !== register.length || digits === lastAsked.current) return;
    lastAsked.current = digits;
    setIsRunning(true);
    try {
      const answer = await register.ask(digits);
      fillAroundTyping(() => onFound(answer));
    } catch (error) {
      lastAsked.current = '';
      toast.error(register.failureTitle, apiErrorMessage(error, register.failureAdvice));
    } finally {
      setIsRunning(false);
    }
  }

  return { isRunning, lookUp };
}
