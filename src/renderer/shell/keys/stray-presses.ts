import { focusedAfter, openerOf, openLayers, pressOf } from './presses.ts';

/**
 * Nobody meant this Enter or space for what would get it: since the key went down, or since the first of a double press, a dialog or
 * menu has opened or closed.
 */
export function isStrayPress(event: KeyboardEvent): boolean {
  const start = pressOf(event)?.start;
  if (!start) return false;
  const hasMoved = event.target !== start.event.target;
  const isBackFromMenu = event.target === focusedAfter(start.event.target);
  if (hasMoved && (event.repeat || isBackFromMenu)) return true;
  const layers = openLayers();
  const [meantFor, top] = [start.layers.at(-1), layers.at(-1)];
  if (top === meantFor) return false;
  if (event.repeat) return true;
  if (top && !start.layers.includes(top)) return isQuestion(top);
  // What has closed has given the focus back to the button that had opened it, which would open it again. After a form that is meant,
  // as it begins the next record, unless it comes as soon as in a double press.
  const beginsNext = meantFor && hasEntries(meantFor) && event.timeStamp - start.event.timeStamp > DOUBLE_PRESS_MS;
  if (beginsNext || !isButton(start.event) || !isButton(event)) return false;
  const { target } = event;
  return start.layers.some((layer) => !layers.includes(layer) && target.contains(openerOf(layer)));
}

const DOUBLE_PRESS_MS = 200;

/** One that is marked, or a small dialog with nothing to choose or to fill in. Elsewhere quick hands know the way. */
const isQuestion = (layer: Element) =>
  layer.matches('[data-asks]') || (layer.matches('[data-small]') && !hasEntries(layer));

const hasEntries = (layer: Element) => layer.querySelector(ENTRIES) !== null;

const ENTRIES = 'input, textarea, [role="combobox"], [role="listbox"], [role="radiogroup"], [aria-pressed], [data-row]';

const isButton = (event: Event): event is Event & { target: HTMLButtonElement } =>
  event.target instanceof HTMLButtonElement;
