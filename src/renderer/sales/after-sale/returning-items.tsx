import type { ReactNode } from 'react';

/** What undoing a sale puts back on the shelves; its children are the list's lines. */
export function ReturningItems({ children }: { children: ReactNode }) {
  return (
    <section className="rounded-card bg-canvas px-4 py-3">
      <h3 className="font-medium">Itens que retornarão ao estoque:</h3>
      <ul className="mt-1 max-h-28 overflow-y-auto wrap-break-word text-ink-muted">{children}</ul>
    </section>
  );
}
