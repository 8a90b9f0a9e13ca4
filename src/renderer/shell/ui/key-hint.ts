import { isTouchScreen } from './touch-screen.ts';

/** Names a key after the words of a control or a title. Nothing on a touch screen, which has no such key. */
export function keyHint(words: string): string {
  return isTouchScreen() ? '' : words;
}
