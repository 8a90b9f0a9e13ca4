import { PackageOpen, ShieldCheck, Undo2, Wrench } from 'lucide-react';
import type { OperacaoNotaAvulsa } from '../../relatorio-fiscal-record.ts';
import { NOTA_AVULSA_KINDS } from '../nota-avulsa-record.ts';

interface KindCardsProps {
  chosen?: OperacaoNotaAvulsa;
  onChoose: (kind: OperacaoNotaAvulsa) => void;
}

export function KindCards({ chosen, onChoose }: KindCardsProps) {
  return (
    <div className="grid gap-2 sm:grid-cols-2">
      {NOTA_AVULSA_KINDS.map(({ value, titulo, descricao }) => (
        <button
          key={value}
          type="button"
          aria-pressed={value === chosen}
          onClick={() => onChoose(value)}
          className="flex items-center gap-3 rounded-card border border-line-strong px-3 py-2.5 text-left transition-colors hover:bg-sunken aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink [&>svg]:size-5 [&>svg]:shrink-0"
        >
          {icons[value]}
          <span>
            <span className="block font-medium">{titulo}</span>
            <span className="block text-xs text-ink-muted">{descricao}</span>
          </span>
        </button>
      ))}
    </div>
  );
}

const icons = {
  remessa_conserto: <Wrench />,
  remessa_garantia: <ShieldCheck />,
  devolucao_venda: <Undo2 />,
  outra_saida: <PackageOpen />,
};
