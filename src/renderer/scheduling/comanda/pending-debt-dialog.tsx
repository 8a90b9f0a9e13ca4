import { Eye, HandCoins } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR, parseDateBr } from '../../data/dates.ts';
import { formatCentavos } from '../../data/money.ts';
import type { VendaPendente } from '../../sales/conta-receber-record.ts';
import { SaleDetailsById } from '../../sales/details/sale-details-by-id.tsx';
import { saleDebt } from '../../sales/receivables/sale-debt-rules.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';

interface PendingDebtDialogProps {
  open: boolean;
  /** Goes on without a debt. */
  onClose: () => void;
  clienteNome: string;
  vendasPendentes: readonly VendaPendente[];
  selecionadas: ReadonlySet<string>;
  onToggle: (id: string) => void;
  onSelecionarTodas: () => void;
  onLimparSelecao: () => void;
  onConfirmar: () => void;
}

/** Which debts of a customer are paid along with the bill. */
export function PendingDebtDialog({
  open,
  onClose,
  clienteNome,
  vendasPendentes,
  selecionadas,
  onToggle,
  onSelecionarTodas,
  onLimparSelecao,
  onConfirmar,
}: PendingDebtDialogProps) {
  const [shownId, setShownId] = useState<string | null>(null);
  const chosen = vendasPendentes.filter(({ id }) => selecionadas.has(id));
  const isWhole = chosen.length === vendasPendentes.length;
  const count = vendasPendentes.length === 1 ? '1 venda pendente' : `${vendasPendentes.length} vendas pendentes`;
  return (
    <FormModal
      isOpen={open}
      onClose={onClose}
      size="md"
      headerIcon={<HandCoins />}
      title="Cliente tem dívida pendente"
      customFooter={
        <>
          <p className="flex items-baseline justify-between gap-2 sm:mr-auto">
            <span className="text-ink-muted">Total selecionado</span>
            <b className="money text-base font-semibold">
              {formatCentavos(chosen.reduce((sum, sale) => sum + saleDebt(sale).totalAtualizadoCentavos, 0))}
            </b>
          </p>
          <Button onClick={onClose}>Não incluir agora</Button>
          <Button variant="primary" disabled={chosen.length === 0} onClick={onConfirmar}>
            Incluir selecionadas
          </Button>
        </>
      }
    >
      <p>
        {clienteNome || 'Este cliente'} tem {count}. Selecione quais quer incluir no faturamento de agora — o valor já
        entra somado e a dívida é quitada automaticamente.
      </p>
      <div className="mt-3 mb-2 flex items-center justify-between">
        <Button onClick={isWhole ? onLimparSelecao : onSelecionarTodas}>
          {isWhole ? 'Desmarcar todas' : 'Selecionar todas'}
        </Button>
        {chosen.length > 0 && (
          <span role="status" className="text-ink-muted">
            {chosen.length} {chosen.length === 1 ? 'selecionada' : 'selecionadas'}
          </span>
        )}
      </div>
      <ul className="space-y-2">
        {vendasPendentes.map((sale) => (
          <li
            key={sale.id}
            className={classes(
              'flex items-center rounded-card border pr-2 transition-colors',
              selecionadas.has(sale.id) ? 'border-accent bg-accent-soft' : 'border-line-strong',
            )}
          >
            <Checkbox
              checked={selecionadas.has(sale.id)}
              onCheckedChange={() => onToggle(sale.id)}
              className="min-w-0 flex-1 gap-3 py-2.5 pl-4 -outline-offset-2"
            >
              <SaleSummary sale={sale} />
            </Checkbox>
            <IconButton label="Ver detalhes da venda" onClick={() => setShownId(sale.id)}>
              <Eye />
            </IconButton>
          </li>
        ))}
      </ul>
      {shownId !== null && <SaleDetailsById isReadOnly saleId={shownId} onClose={() => setShownId(null)} />}
    </FormModal>
  );
}

function SaleSummary({ sale }: { sale: VendaPendente }) {
  const { diasAtraso, jurosCentavos, multaCentavos, totalAtualizadoCentavos } = saleDebt(sale);
  const made = parseDateBr(sale.dataCriacao);
  return (
    <span className="flex min-w-0 flex-1 items-center justify-between gap-3">
      <span className="min-w-0">
        <span className="flex flex-wrap items-center gap-x-2 gap-y-1">
          <span className="text-base font-semibold">Venda #{sale.numero_venda}</span>
          {diasAtraso > 0 && <Badge tone="danger">{diasAtraso}d atraso</Badge>}
        </span>
        <span className="block text-ink-muted">
          {Number.isNaN(made.getTime()) ? sale.dataCriacao : formatDateBR(made)}
        </span>
        {jurosCentavos + multaCentavos > 0 && (
          <span className="block text-xs font-medium text-warning-ink">
            Inclui juros {formatCentavos(jurosCentavos)} + multa {formatCentavos(multaCentavos)}
          </span>
        )}
      </span>
      <span className="money text-base font-semibold">{formatCentavos(totalAtualizadoCentavos)}</span>
    </span>
  );
}
