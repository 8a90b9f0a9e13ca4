import { ShieldCheck, TriangleExclamationPoint } from 'lucide-react';
import type { ReactNode } from 'react';
import { Notice } from '../../../shell/ui/notice.tsx';

interface StoredSecretProps {
  title: string;
  text: string;
  isExpired?: boolean;
  /** The button that replaces it. */
  children: ReactNode;
}

/** Stands in place of the form of what is stored and never shown again: the certificate, the CSC. */
export function StoredSecret({ title, text, isExpired, children }: StoredSecretProps) {
  return (
    <div className="flex flex-col gap-4">
      <Notice
        tone={isExpired ? 'warning' : 'success'}
        icon={isExpired ? <TriangleExclamationPoint /> : <ShieldCheck />}
      >
        <p className="font-semibold">{title}</p>
        <p className="font-normal">{text}</p>
      </Notice>
      <div className="flex max-md:*:grow">{children}</div>
    </div>
  );
}
