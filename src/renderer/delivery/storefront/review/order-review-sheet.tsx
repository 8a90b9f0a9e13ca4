/*
 * Shows the order one last time, with the total and the button that places it. The sheet splits
 * its props into what the panel needs and the order itself, which the review functions turn into
 * texts for a row of blocks. Nothing is stored here: confirming, going back and editing the
 * customer are all left to the owner. While the order is being sent, the panel is locked.
 */
import { CreditCard, MapPin, Motorbike, Store, Ticket } from 'lucide-react';
import type { ReactNode } from 'react';
import { formatCentavos } from '../../../data/money.ts';
import { LayerTitle } from '../kit/storefront-layer.tsx';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import type { DadosCliente } from '../page/storefront-state.ts';
import { QuietButton } from './quiet-button.tsx';
import { ReviewPanel } from './review-panel.tsx';
import { type ReviewedOrder, reviewAddress, reviewPayment, reviewTimeText } from './review-texts.ts';

interface OrderReviewSheetProps extends ReviewedOrder {
  open: boolean;
  /**
   * Locks the panel and disables the button that leads back, so the customer can't leave the
   * review halfway through sending.
   */
  enviandoPedido: boolean;
  /**
   * Comes ready from the owner; nothing here adds up items or takes off a discount.
   */
  totalCentavos: number;
  onClose: () => void;
  onConfirm: () => void;
  onEditCliente: () => void;
}

/** The order once more before it is placed. */
export function OrderReviewSheet({
  open,
  enviandoPedido,
  totalCentavos,
  onClose,
  onConfirm,
  onEditCliente,
  ...order
}: OrderReviewSheetProps) {
  // The rest object holds just the ReviewedOrder fields. A new prop that concerns only the sheet
  // should be taken out above, or it travels on into ReviewBlocks.
  return (
    <ReviewPanel
      open={open}
      isLocked={enviandoPedido}
      onClose={onClose}
      header={
        <LayerTitle className="min-w-0 flex-1 truncate pl-12 text-center text-base font-semibold">
          Revise o seu pedido
        </LayerTitle>
      }
      footer={
        <>
          <p className="mb-3 flex items-baseline justify-between text-base font-semibold">
            Total <span className="money text-lg">{formatCentavos(totalCentavos)}</span>
          </p>
          <StorefrontPrimaryButton carregando={enviandoPedido} onClick={onConfirm}>
            {enviandoPedido ? 'Fazendo pedido...' : 'Fazer pedido'}
          </StorefrontPrimaryButton>
          <QuietButton desabilitado={enviandoPedido} onClick={onClose}>
            Alterar pedido
          </QuietButton>
        </>
      }
    >
      <div className="space-y-4">
        <ReviewBlocks {...order} />
        <CustomerCard dadosCliente={order.dadosCliente} onEdit={onEditCliente} />
      </div>
    </ReviewPanel>
  );
}

function ReviewBlocks(order: ReviewedOrder) {
  const isPickup = order.tipoEntrega === 'retirar';
  const { cupomAplicado: cupom } = order;
  // The address and payment texts use an empty string for what doesn't apply, and the blocks leave
  // such a part out.
  const address = reviewAddress(order);
  const payment = reviewPayment(order);
  // The title depends on the same agendamentoTexto that reviewTimeText returns first, so the two
  // lines agree. A pickup without a chosen time reads "Retirada hoje" above "Hoje, retirada em até
  // ...", and with one it reads "Retirada agendada" above that time.
  return (
    <>
      <Block
        icone={isPickup ? <Store /> : <Motorbike />}
        titulo={`${isPickup ? 'Retirada' : 'Entrega'} ${order.agendamentoTexto ? 'agendada' : 'hoje'}`}
        detalhe={reviewTimeText(order)}
      />
      <Block icone={<MapPin />} titulo={address.principal || 'Endereço não informado'} detalhe={address.referencia} />
      <Block
        icone={<Ticket />}
        titulo={cupom ? `${cupom} aplicado` : 'Nenhum cupom aplicado'}
        detalhe={cupom ? 'Desconto ativo neste pedido' : 'Sem desconto neste pedido'}
      />
      <Block icone={<CreditCard />} titulo={payment.titulo} detalhe={payment.metodo} valor={payment.valor}>
        {payment.troco && <p className="text-xs text-ink-muted">{payment.troco}</p>}
      </Block>
    </>
  );
}

interface BlockProps {
  icone: ReactNode;
  titulo: string;
  /**
   * May be empty, as the reference is for a pickup; the line is then left out.
   */
  detalhe: string;
  /**
   * An amount at the right edge, used here for a payment fee. Empty or absent, it takes no room.
   */
  valor?: string;
  children?: ReactNode;
}

function Block({ icone, titulo, detalhe, valor, children }: BlockProps) {
  return (
    <div className="flex items-start gap-3">
      <span className="flex size-10 shrink-0 items-center justify-center rounded-control bg-sunken text-ink-muted [&>svg]:size-5">
        {icone}
      </span>
      <div className="min-w-0 flex-1 wrap-break-word">
        <p className="font-semibold">{titulo}</p>
        {detalhe && <p className="text-ink-muted">{detalhe}</p>}
        {children}
      </div>
      {valor && <span className="money font-medium">{valor}</span>}
    </div>
  );
}

function CustomerCard({ dadosCliente, onEdit }: { dadosCliente: DadosCliente; onEdit: () => void }) {
  const { nome, telefone, cpf } = dadosCliente;
  // With neither name, phone nor document there is nothing to show, and the edit button goes with
  // the card. Any one of them is enough: a phone alone appears under the name "Cliente".
  if (!nome && !telefone && !cpf) return null;
  return (
    <div className="flex items-start gap-3 rounded-card bg-canvas px-4 py-3">
      <div className="min-w-0 flex-1 wrap-break-word">
        <p className="text-xs text-ink-muted">Pedido para</p>
        <p className="font-semibold">{nome || 'Cliente'}</p>
        {telefone && <p className="text-ink-muted">{telefone}</p>}
        {cpf && <p className="text-ink-muted">CPF/CNPJ: {cpf}</p>}
      </div>
      <StorefrontTextButton onClick={onEdit}>Editar</StorefrontTextButton>
    </div>
  );
}
