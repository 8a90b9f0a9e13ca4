import { LoaderCircle } from 'lucide-react';
import type { ReactNode } from 'react';
import { ignoreClick } from '../../../shell/ui/button.tsx';

interface StorefrontPrimaryButtonProps {
  onClick?: () => void;
  /** It does nothing meanwhile, but keeps the focus. */
  carregando?: boolean;
  desabilitado?: boolean;
  tipo?: 'button' | 'submit';
  /** The id of the form that it submits from outside. */
  form?: string;
  children: ReactNode;
}

export function StorefrontPrimaryButton({
  onClick,
  carregando = false,
  desabilitado = false,
  tipo = 'button',
  form,
  children,
}: StorefrontPrimaryButtonProps) {
  return (
    <button
      type={tipo}
      form={form}
      onClick={carregando ? ignoreClick : onClick}
      disabled={desabilitado && !carregando}
      aria-disabled={carregando || undefined}
      aria-busy={carregando || undefined}
      className="flex h-13 w-full items-center justify-center gap-2 rounded-card bg-(--delivery-primary) px-5 text-base font-semibold text-white transition-colors hover:bg-(--delivery-primary-hover) disabled:opacity-50 aria-busy:cursor-default aria-busy:opacity-50"
    >
      {carregando && <LoaderCircle className="size-5 shrink-0 animate-spin" />}
      {children}
    </button>
  );
}
