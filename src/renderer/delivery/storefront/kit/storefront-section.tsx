import type { ReactNode } from 'react';

interface StorefrontSectionProps {
  titulo?: string;
  acao?: ReactNode;
  children: ReactNode;
}

export function StorefrontSection({ titulo, acao, children }: StorefrontSectionProps) {
  return (
    <section className="mb-2 bg-surface px-4 py-5">
      {(titulo || acao) && (
        <header className="mb-3 flex items-center justify-between gap-3">
          {titulo && <h3 className="text-base font-semibold">{titulo}</h3>}
          {acao}
        </header>
      )}
      {children}
    </section>
  );
}
