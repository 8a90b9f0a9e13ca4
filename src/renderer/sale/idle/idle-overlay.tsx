import { useQuery } from '@tanstack/react-query';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { produtosEmPromocaoQuery } from '../../products/promocoes.ts';
import { appLogoUrl } from '../../shell/app-logo.ts';
import { CaixaLivreScreen } from './caixa-livre-screen.tsx';

interface IdleOverlayProps {
  company: Empresa | null | undefined;
  onWake: () => void;
}

/** Covers its positioned parent. The button that wakes it lies over all of it and leaves the focus in the search box. */
export function IdleOverlay({ company, onWake }: IdleOverlayProps) {
  const exibirPromocoes = Boolean(company?.exibir_produtos_promocionais_home);
  const promoted = useQuery({ ...produtosEmPromocaoQuery(), enabled: exibirPromocoes });
  return (
    <div data-testid="idle-overlay" className="absolute inset-0 flex flex-col bg-surface select-none">
      <CaixaLivreScreen
        logoEmpresa={company?.url_logo || appLogoUrl}
        produtosPromocao={promoted.data}
        exibirPromocoes={exibirPromocoes}
      />
      <button
        type="button"
        tabIndex={-1}
        onMouseDown={(event) => event.preventDefault()}
        onClick={onWake}
        className="flex h-foot shrink-0 flex-col items-center justify-center gap-3 px-6 text-base text-balance text-ink-muted after:absolute after:inset-0"
      >
        Toque na tela ou escaneie um produto para começar
        <span className="flex gap-1.5 *:size-2 *:animate-bounce *:rounded-full *:bg-accent motion-reduce:*:animate-none">
          <span />
          <span style={{ animationDelay: '150ms' }} />
          <span style={{ animationDelay: '300ms' }} />
        </span>
      </button>
    </div>
  );
}
