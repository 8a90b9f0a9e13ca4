import type { ReactNode } from 'react';
import { StaffPhoto } from './staff-photo.tsx';

interface StaffHeadingProps {
  nome: string;
  foto: string | null | undefined;
  /** Lines under the name. */
  children: ReactNode;
  /** The sum that the dialog is about, or its buttons. */
  aside?: ReactNode;
}

/** Whom a dialog about pay concerns. */
export function StaffHeading({ nome, foto, children, aside }: StaffHeadingProps) {
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-3">
      <StaffPhoto url={foto} className="size-14" />
      <div className="min-w-0 flex-1 basis-32 text-ink-muted">
        <p className="truncate text-lg font-semibold text-ink" title={nome}>
          {nome}
        </p>
        {children}
      </div>
      {aside}
    </div>
  );
}
