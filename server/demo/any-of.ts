/**
 * Picks a random entry; the list must hold at least one.
 */
export function anyOf<T>(list: readonly T[]): T {
  return list[Math.floor(Math.random() * list.length)] as T;
}
