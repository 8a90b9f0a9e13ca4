import { useEffect, useRef } from 'react';
import { classes } from '../../../shell/ui/classes.ts';
import type { MenuSection } from './menu-sections.ts';

interface CategoryChipsProps {
  sections: readonly MenuSection[];
  active: string;
  onChoose: (nome: string) => void;
}

/** Stays under the header, which leaves a low window to it, with the section that is being read in its middle. */
export function CategoryChips({ sections, active, onChoose }: CategoryChipsProps) {
  const bar = useRef<HTMLElement>(null);
  useEffect(() => {
    const chip = active && bar.current?.querySelector<HTMLElement>('[aria-current]');
    if (!bar.current || !chip) return;
    const left = chip.offsetLeft - (bar.current.clientWidth - chip.offsetWidth) / 2;
    bar.current.scrollTo({ left: Math.max(0, left), behavior: 'smooth' });
  }, [active]);

  return (
    <nav
      ref={bar}
      aria-label="Categorias do cardápio"
      className="sticky top-(--altura-topo-delivery,68px) z-5 -mx-4 flex pointer-coarse:scrollbar-none overflow-x-auto border-b border-line bg-canvas px-2 short:top-0"
    >
      {sections.map(({ nome }) => (
        <button
          key={nome}
          type="button"
          aria-current={nome === active || undefined}
          onClick={() => onChoose(nome)}
          className={classes(
            'h-12 shrink-0 border-b-2 px-3 text-sm whitespace-nowrap outline-offset-[-3px] transition-colors',
            nome === active
              ? 'border-(--delivery-primary) font-semibold text-(--delivery-primary)'
              : 'border-transparent font-medium text-ink-muted hover:text-ink',
          )}
        >
          {nome}
        </button>
      ))}
    </nav>
  );
}
