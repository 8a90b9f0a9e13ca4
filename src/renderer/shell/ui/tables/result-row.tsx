import type { ReactNode } from 'react';
import { bringMarkedIntoView } from '../bring-into-view.ts';

export interface ResultRowPlace {
  id: string;
  index: number;
  isHighlighted: boolean;
}

/** A row of a list that a search field steers. The list itself takes the clicks, by `pointedOption`. */
export function ResultRow({ id, index, isHighlighted, children }: ResultRowPlace & { children: ReactNode }) {
  return (
    <div
      ref={isHighlighted ? bringMarkedIntoView : undefined}
      id={id}
      role="option"
      tabIndex={-1}
      data-index={index}
      aria-selected={isHighlighted}
      className="flex min-h-14 items-center gap-3 rounded-control px-3 py-1.5 hover:bg-canvas aria-selected:bg-accent-soft"
    >
      {children}
    </div>
  );
}
