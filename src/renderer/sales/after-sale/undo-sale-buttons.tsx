import { Ban, Undo2 } from 'lucide-react';
import { usePermissions } from '../../shell/use-permissions.ts';
import { isUndone, saleStanding } from '../details/sale-standing.ts';
import type { VendaDetalhe } from '../venda-record.ts';
import { AfterSaleButton } from './after-sale-button.tsx';
import type { AfterSale } from './use-after-sale.ts';

interface UndoSaleButtonsProps {
  sale: VendaDetalhe | null | undefined;
  afterSale: AfterSale;
}

/** Refund and cancellation, in the footer of a sale that still counts. */
export function UndoSaleButtons({ sale, afterSale: { isOffline, isHeld, task, begin } }: UndoSaleButtonsProps) {
  const { temPermissao } = usePermissions();
  const standing = saleStanding(sale?.pagamentos ?? []);
  if (isUndone(standing)) return null;
  return (
    <>
      {isOffline && (
        <p className="text-xs text-ink-muted max-sm:text-center">
          Estorno e cancelamento ficam disponiveis apenas com conexao ao servidor.
        </p>
      )}
      <div className="flex gap-2 max-sm:*:h-12 max-sm:*:flex-1 sm:contents">
        <AfterSaleButton
          variant="danger-outline"
          className="sm:mr-auto"
          icon={<Ban />}
          disabled={isHeld}
          onPress={() => begin({ kind: 'cancel-sale' })}
        >
          Cancelar venda
        </AfterSaleButton>
        {temPermissao('vendas:estornar') && (
          <AfterSaleButton
            icon={<Undo2 />}
            disabled={!sale || task !== null}
            obstacle={standing.openCentavos > 0 && 'Venda com valor em aberto: receba o valor ou cancele a venda.'}
            onPress={() => begin({ kind: 'refund' })}
          >
            Estornar
          </AfterSaleButton>
        )}
      </div>
    </>
  );
}
