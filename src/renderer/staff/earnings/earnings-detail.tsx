/*
 * Shows one received salary or commission payment in a dialog, loading it by id and kind. The
 * loaded record's own `tipo` picks the body: a short list of facts for a salary, or foldable
 * groups of paid lines for a commission. Pressing a line that belongs to a sale fetches that sale
 * and opens a second, read-only dialog. The open group and the shown sale are state of the
 * commission view, so they are gone once the dialog is closed.
 */
import { useQuery } from '@tanstack/react-query';
import { FileX, HandCoins, Package, ReceiptText, WandSparkles } from 'lucide-react';
import { useRef, useState } from 'react';
import { toastApiError } from '../../data/api-error.ts';
import { formatCurrency, toCentavos } from '../../data/money.ts';
import { queryClient } from '../../data/query-client.ts';
import { toAbsoluteAssetUrl } from '../../data/server-address.ts';
import { SaleDetailsDialog } from '../../sales/details/sale-details-dialog.tsx';
import type { VendaDetalhe } from '../../sales/venda-record.ts';
import { saleDetailQuery } from '../../sales/vendas.ts';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { LoadingRows } from '../../shell/ui/tables/loading-rows.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import { FoldSection } from '../fold-section.tsx';
import { LineBox } from '../line-box.tsx';
import { formatReferenceDateBr } from '../payment-dates.ts';
import { StaffHeading } from '../staff-heading.tsx';
import { EarningsRow } from './earnings-row.tsx';
import { detalheRecebimentoQuery } from './meus-recebimentos.ts';
import type { DetalheRecebimento, ItemRecebido, TipoRecebimento } from './recebimento-record.ts';

interface EarningsDetailProps {
  id: string;
  tipo: TipoRecebimento;
  onClose: () => void;
}

/** One salary or payment of commissions, and what it was made of. */
export function EarningsDetail({ id, tipo, onClose }: EarningsDetailProps) {
  // `data` is tested before `isPending` below, so a detail that was loaded once stays on screen
  // even if a later refetch fails. The empty state with its retry button is reached only when
  // loading ended with nothing to show.
  const { data, isPending, isFetching, refetch } = useQuery(detalheRecebimentoQuery(id, tipo));
  // Taken from the prop and not from the loaded record, so the title is already right while the
  // detail is loading.
  const isSalary = tipo === 'salario';
  return (
    <FormModal
      isOpen
      size="md"
      onClose={onClose}
      title={isSalary ? 'Detalhes do salário' : 'Detalhes do repasse'}
      subtitle={
        isSalary ? 'Visualize os dados do salário selecionado.' : 'Visualize a composição do pagamento de comissão.'
      }
      headerIcon={<HandCoins />}
      cancelText="Fechar"
      hideSaveButton
    >
      {data ? (
        <EarningsDetailView detail={data} />
      ) : isPending ? (
        <LoadingRows />
      ) : (
        <EmptyState
          icon={<FileX />}
          title="Sem detalhes"
          description="Não foi possível carregar os detalhes deste recebimento."
        >
          <Button busy={isFetching} onClick={() => refetch()}>
            Tentar Novamente
          </Button>
        </EmptyState>
      )}
    </FormModal>
  );
}

/**
 * After the first line only the salary form of the union is left, which is why `vencimento` and
 * `observacoes` can be read without a further check.
 */
function EarningsDetailView({ detail }: { detail: DetalheRecebimento }) {
  if (detail.tipo === 'comissao') return <PaidCommission detail={detail} />;
  const { valor, vencimento, observacoes } = detail.pagamento;
  return (
    <FactList>
      <Fact label="Valor" highlight>
        {formatCurrency(valor)}
      </Fact>
      <Fact label="Vencimento">{formatReferenceDateBr(vencimento)}</Fact>
      {observacoes && <Fact label="Observações">{observacoes}</Fact>}
    </FactList>
  );
}

/**
 * The order here is the order on screen. A line whose `tipo_item` is not listed falls into no
 * group and counts in no group total.
 */
const groups = [
  { tipo_item: 'servico', title: 'Comissões pagas de serviços', icon: <WandSparkles /> },
  { tipo_item: 'produto', title: 'Comissões pagas de produtos', icon: <Package /> },
  { tipo_item: 'vale', title: 'Descontos de vales', icon: <ReceiptText /> },
];

function PaidCommission({ detail }: { detail: Extract<DetalheRecebimento, { tipo: 'comissao' }> }) {
  // `itens` is optional; with the empty default every group is skipped and just the heading is
  // left.
  const { pagamento, colaborador, itens = [] } = detail;
  // Holds the `tipo_item` of the open group, so at most one is open: opening the products closes
  // the services, and pressing the open group closes it.
  const [openGroup, setOpenGroup] = useState('');
  const sale = useSaleView();
  return (
    <div className="space-y-3">
      <StaffHeading
        nome={colaborador?.nome || 'Colaborador'}
        foto={toAbsoluteAssetUrl(colaborador?.url_imagem_perfil)}
        aside={<p className="money text-xl font-semibold">{formatCurrency(pagamento.total_pago)}</p>}
      >
        {formatReferenceDateBr(pagamento.data_pagamento)}
      </StaffHeading>
      {groups.map(({ tipo_item, title, icon }) => {
        const rows = itens.filter((item) => item.tipo_item === tipo_item);
        if (rows.length === 0) return null;
        // Amounts are added in centavos so that binary fractions don't creep into the sum: 0.1 and
        // 0.2 become 10 + 20 = 30, and 30 / 100 is 0.3, where adding the reais directly gives
        // 0.30000000000000004. The division returns to reais, which `formatCurrency` is given
        // elsewhere too.
        const total = formatCurrency(rows.reduce((sum, { valor_pago }) => sum + toCentavos(valor_pago), 0) / 100);
        return (
          <FoldSection
            key={tipo_item}
            icon={icon}
            title={title}
            amount={tipo_item === 'vale' ? <span className="text-danger-ink">{total}</span> : total}
            isOpen={openGroup === tipo_item}
            onToggle={() => setOpenGroup(openGroup === tipo_item ? '' : tipo_item)}
          >
            <PaidItems rows={rows} onOpenSale={sale.open} />
          </FoldSection>
        );
      })}
      {sale.shown && <SaleDetailsDialog isOpen isReadOnly sale={sale.shown} onClose={sale.close} />}
    </div>
  );
}

interface PaidItemsProps {
  rows: readonly ItemRecebido[];
  onOpenSale: (saleId: string) => void;
}

function PaidItems({ rows, onOpenSale }: PaidItemsProps) {
  return (
    <LineBox rows={rows} rowHeight={60} className="rounded-control bg-surface shadow-card">
      {({ tipo_item, item_nome, cliente_nome, observacao, valor_pago, venda_id }) => {
        // An advance has its note as the second line, or a fixed text without one; the other kinds
        // show the client there.
        const isAdvance = tipo_item === 'vale';
        const row = (
          <EarningsRow
            title={item_nome}
            subtitle={isAdvance ? observacao || 'Vale descontado' : cliente_nome}
            value={formatCurrency(valor_pago)}
            accent={isAdvance ? 'warning' : 'accent'}
            opens={Boolean(venda_id)}
          />
        );
        // Without a sale there is nothing to open, so the line is no button. The same test sets
        // `opens` above, which keeps the arrow and the pressable area in step.
        if (!venda_id) return <div className={lineClasses}>{row}</div>;
        return (
          <button
            type="button"
            className={classes(lineClasses, 'block w-full text-left -outline-offset-2 hover:bg-canvas')}
            onClick={() => onOpenSale(venda_id)}
          >
            {row}
          </button>
        );
      }}
    </LineBox>
  );
}

/**
 * Shared by the plain and the pressable form of a line, so that both keep the same padding and
 * border.
 */
const lineClasses = 'border-b border-line px-4 py-2.5';

/** The dialog opens once the sale is there, unless the user has left or asked for another one meanwhile. */
function useSaleView() {
  const [shown, setShown] = useState<VendaDetalhe | null>(null);
  // The id asked for last. It is a ref because `open` compares against it after waiting, when a
  // state value captured by the function would be out of date.
  const asked = useRef('');
  const isMounted = useIsMounted();

  async function open(saleId: string) {
    asked.current = saleId;
    try {
      // Goes through the query cache, so a sale that still counts as fresh is shown without a
      // request. A failure ends in the toast and leaves `shown` as it was.
      const sale = await queryClient.fetchQuery(saleDetailQuery(saleId));
      // If sale A is pressed and then B, and B answers first, B is shown; A's late answer no
      // longer matches `asked.current` and is dropped.
      if (isMounted.current && asked.current === saleId) setShown(sale);
    } catch (error) {
      toastApiError(toast.error, error, 'Erro', 'Não foi possível carregar os detalhes da venda.');
    }
  }

  return { shown, open, close: () => setShown(null) };
}
