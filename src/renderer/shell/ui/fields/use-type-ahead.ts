import { useRef } from 'react';

/** Letters typed over a list make one word until the typing pauses. */
export function useTypeAhead() {
  const typed = useRef({ text: '', at: 0 });
  const isTyping = () => Date.now() - typed.current.at < typingPause;

  /** Answers the word so far. */
  function add(letter: string): string {
    typed.current = { text: (isTyping() ? typed.current.text : '') + letter, at: Date.now() };
    return typed.current.text;
  }

  return { isTyping, add };
}

const typingPause = 800;
