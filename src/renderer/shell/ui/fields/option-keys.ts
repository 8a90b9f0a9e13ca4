import type { ReactNode } from 'react';
import { searchKey } from '../../../data/search-text.ts';

export interface Option<Value extends string = string> {
  value: Value;
  label: string;
  /** Before the label in a `Select`. */
  icon?: ReactNode;
  disabled?: boolean;
  /** A warning beside the label in a `Select`'s list. */
  note?: string;
  /** Further words by which a `Combobox` finds it. */
  keywords?: string;
}

/** Where a key leads in an open list; null when the key doesn't move. */
export function optionAfterKey(options: readonly Option[], from: number, key: string): number | null {
  const last = options.length - 1;
  switch (key) {
    case 'ArrowDown':
      return nearestEnabled(options, from + 1, 1) ?? from;
    case 'ArrowUp':
      return nearestEnabled(options, from < 0 ? last : from - 1, -1) ?? from;
    case 'Home':
      return nearestEnabled(options, 0, 1);
    case 'End':
      return nearestEnabled(options, last, -1);
    case 'PageDown':
      return nearestEnabled(options, Math.min(from + pageLength, last), -1);
    case 'PageUp':
      return nearestEnabled(options, Math.max(from - pageLength, 0), 1);
    default:
      return null;
  }
}

/**
 * The option that begins with what was typed, whatever its case and accents, looked for from the current one on.
 * One letter typed again and again goes through all that begin with it.
 */
export function optionByTyping(options: readonly Option[], from: number, typed: string): number | null {
  const text = plain(typed);
  const repeated = [...text].every((letter) => letter === text[0]);
  const wanted = repeated ? text.slice(0, 1) : text;
  const start = repeated ? from + 1 : Math.max(from, 0);
  for (let step = 0; step < options.length; step++) {
    const index = (start + step) % options.length;
    const option = options[index];
    if (option && !option.disabled && plain(option.label).startsWith(wanted)) return index;
  }
  return null;
}

/** The options that hold what was typed. First come those that begin with it, a whole word before its beginning: 33 before 330. */
export function matchingOptions(options: readonly Option[], typed: string): readonly Option[] {
  const search = searchKey(typed);
  if (!search) return options;
  const found = options.filter(({ label, keywords = '' }) => searchKey(`${label} ${keywords}`).includes(search));
  const begunBy = (text: string) => found.filter(({ label }) => `${searchKey(label)} `.startsWith(text));
  return [...new Set([...begunBy(`${search} `), ...begunBy(search), ...found])];
}

const pageLength = 7;

function nearestEnabled(options: readonly Option[], from: number, step: 1 | -1): number | null {
  for (let index = from; index >= 0 && index < options.length; index += step) {
    if (!options[index]?.disabled) return index;
  }
  return null;
}

const plain = (text: string) => text.normalize('NFD').replace(/\p{M}/gu, '').toLowerCase();
