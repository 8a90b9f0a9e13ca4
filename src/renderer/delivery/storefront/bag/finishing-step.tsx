/*
 * Draws the second step of the bag: how the order is received, where, when, how it is paid, the
 * optional extras and the sums. Each section reads the same props and shows either the chosen
 * value or an invitation to choose one, and taps go out through the on... callbacks, so no choice
 * is stored here. FinishingFooter stands apart from the sections but judges the same props, and
 * turns its single button into the next thing to be done.
 */
import {
  CalendarClock,
  ChevronRight,
  Clock,
  CreditCard,
  FileText,
  MapPin,
  MessageSquareText,
  Motorbike,
  Store,
  Ticket,
} from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontSection } from '../kit/storefront-section.tsx';
import { SummaryRow } from '../kit/summary-row.tsx';
import { bagUnits } from '../page/order-totals.ts';
import { chosenPayment } from '../payment/chosen-payment.ts';
import { chosenPaymentText } from '../payment/chosen-payment-text.ts';
import { timeWindowText } from '../rules/delivery-text-rules.ts';
import type { DeliveryCartSheetProps } from './cart-sheet-props.ts';
import { CheckoutActionRow, ReceiveModeCard, WhenOptionRow } from './checkout-rows.tsx';
import { storeAddressLine } from './store-address-line.ts';

/**
 * The address section follows tipoEntrega: the customer's address, which can be changed, for
 * "entrega", and the store's, which is only shown, for anything else.
 */
export function FinishingStep(props: DeliveryCartSheetProps) {
  return (
    <>
      <ReceiveMode {...props} />
      {props.tipoEntrega === 'entrega' ? <DeliveryAddress {...props} /> : <PickupAddress {...props} />}
      <When {...props} />
      <StorefrontSection titulo="Pagamento">
        <Payment {...props} />
      </StorefrontSection>
      <Extras {...props} />
      <Summary {...props} />
    </>
  );
}

/**
 * The delivery card uses taxaEntregaLoja and not taxaEntrega, because the latter belongs to the
 * current totals and is zero for a pickup; the card would then call delivery free just because
 * pickup is selected.
 */
function ReceiveMode({ tipoEntrega, taxaEntregaLoja, onMudarTipoEntrega }: DeliveryCartSheetProps) {
  return (
    <StorefrontSection titulo="Como você quer receber?">
      <div role="radiogroup" aria-label="Como receber" className="flex gap-3">
        <ReceiveModeCard
          icone={<Motorbike />}
          titulo="Entrega"
          detalhe={feeText(taxaEntregaLoja)}
          ativo={tipoEntrega === 'entrega'}
          onClick={() => onMudarTipoEntrega('entrega')}
        />
        <ReceiveModeCard
          icone={<Store />}
          titulo="Retirar na loja"
          detalhe="Grátis"
          ativo={tipoEntrega === 'retirar'}
          onClick={() => onMudarTipoEntrega('retirar')}
        />
      </div>
    </StorefrontSection>
  );
}

/**
 * Both branches open the same address sheet. With an address, empty detail and reference lines are
 * left out; with null, the dashed card asks for one.
 */
function DeliveryAddress({ endereco, onAbrirEndereco }: DeliveryCartSheetProps) {
  return (
    <StorefrontSection titulo="Endereço de entrega">
      {endereco ? (
        <button
          type="button"
          onClick={onAbrirEndereco}
          className="flex min-h-14 w-full items-center gap-3 rounded-control text-left transition-colors hover:bg-canvas"
        >
          <MapPin className="size-5 shrink-0 text-(--delivery-primary)" />
          <span className="min-w-0 flex-1 wrap-break-word">
            <span className="block font-semibold">{endereco.titulo}</span>
            {endereco.detalhe && <span className="block text-xs text-ink-muted">{endereco.detalhe}</span>}
            {endereco.referencia && <span className="block text-xs text-ink-muted">Ref.: {endereco.referencia}</span>}
          </span>
          <span className="shrink-0 font-semibold text-(--delivery-primary)">Trocar</span>
        </button>
      ) : (
        <button
          type="button"
          onClick={onAbrirEndereco}
          className="flex min-h-16 w-full items-center gap-3 rounded-card border border-dashed border-(--delivery-primary-soft-border) bg-(--delivery-primary-soft) p-3 text-left"
        >
          <MapPin className="size-5 shrink-0 text-(--delivery-primary)" />
          <span className="min-w-0 flex-1">
            <span className="block font-semibold">Adicionar endereço</span>
            <span className="block text-xs text-ink-muted">Pra onde vamos levar seu pedido?</span>
          </span>
          <ChevronRight className="size-5 shrink-0 text-ink-muted" />
        </button>
      )}
    </StorefrontSection>
  );
}

/**
 * storeAddressLine returns an empty string when the store has none of the parts, and the general
 * words then take its place.
 */
function PickupAddress({ empresaNome, enderecoLoja }: DeliveryCartSheetProps) {
  return (
    <StorefrontSection titulo="Retirar em">
      <div className="flex min-h-14 items-center gap-3">
        <Store className="size-5 shrink-0 text-(--delivery-primary)" />
        <p className="min-w-0 wrap-break-word">
          <span className="block font-semibold">{empresaNome}</span>
          <span className="block text-xs text-ink-muted">{storeAddressLine(enderecoLoja) || 'Endereço da loja'}</span>
        </p>
      </div>
    </StorefrontSection>
  );
}

function When({
  tipoEntrega,
  tempoPreparoMinutos,
  tempoEntregaMinutos,
  agendamentoDisponivel,
  agendamento,
  proximoAgendamento,
  onLimparAgendamento,
  onAbrirAgendamento,
}: DeliveryCartSheetProps) {
  // A pickup only has to wait for the preparation, a delivery for its own time, so both the title
  // and the minutes depend on this.
  const isPickup = tipoEntrega === 'retirar';
  // May be empty, in which case the first option says just "Hoje".
  const soon = timeWindowText(isPickup ? tempoPreparoMinutos : tempoEntregaMinutos);
  // The text of agendamento alone decides which option is active: empty means as soon as possible.
  // Tapping "Agendar" only opens the sheet, so the mark stays where it was until a time has really
  // been set, while tapping the first option clears the time. Before a choice, the second row
  // offers proximoAgendamento, or general words if that is empty too.
  return (
    <StorefrontSection titulo={isPickup ? 'Quando fica pronto?' : 'Quando chega?'}>
      <div role="radiogroup" aria-label="Quando">
        <WhenOptionRow
          icone={<Clock />}
          titulo="O quanto antes"
          detalhe={soon ? `Hoje, ${soon}` : 'Hoje'}
          ativo={!agendamento}
          onClick={onLimparAgendamento}
        />
        {agendamentoDisponivel && (
          <WhenOptionRow
            icone={<CalendarClock />}
            titulo="Agendar"
            detalhe={agendamento || proximoAgendamento || 'Escolha dia e horário'}
            ativo={Boolean(agendamento)}
            onClick={onAbrirAgendamento}
          />
        )}
      </div>
    </StorefrontSection>
  );
}

function Payment({
  dadosCliente,
  formasPagamento,
  trocoDefinido,
  valorTroco,
  onAbrirPagamento,
}: DeliveryCartSheetProps) {
  // The draft holds only the id of the payment method, so it is matched against the store's list
  // on each render.
  const payment = chosenPayment(dadosCliente.formaPagamentoId, formasPagamento);
  // An empty titulo counts as nothing chosen, and then text, action and highlight all switch
  // together. The change settings go along because they are part of what the text may say.
  const { titulo, detalhe } = chosenPaymentText(payment, { trocoDefinido, valorTroco });
  return (
    <CheckoutActionRow
      icone={<CreditCard />}
      titulo={titulo || 'Escolher forma de pagamento'}
      detalhe={titulo ? detalhe : 'Pix, cartão ou dinheiro'}
      acao={titulo ? 'Trocar' : 'Escolher'}
      destaque={!titulo}
      onClick={onAbrirPagamento}
    />
  );
}

/**
 * The document row is highlighted only while a document is required and still empty. It doesn't
 * affect the footer, which waits for address and payment alone.
 */
function Extras({ cupomAplicado, dadosCliente, cpfObrigatorio, ...on }: DeliveryCartSheetProps) {
  const { cpf, observacaoPedido } = dadosCliente;
  return (
    <StorefrontSection>
      <CheckoutActionRow
        icone={<Ticket />}
        titulo="Cupom de desconto"
        detalhe={cupomAplicado ? `${cupomAplicado.codigo} aplicado` : 'Tem um cupom?'}
        acao={cupomAplicado ? 'Trocar' : 'Adicionar'}
        onClick={on.onAbrirCupom}
      />
      <CheckoutActionRow
        icone={<FileText />}
        titulo="CPF ou CNPJ na nota"
        detalhe={cpf || (cpfObrigatorio ? 'Obrigatório pra pagar online' : 'Opcional')}
        acao={cpf ? 'Editar' : 'Adicionar'}
        destaque={cpfObrigatorio && !cpf}
        onClick={on.onAbrirCpf}
      />
      <CheckoutActionRow
        icone={<MessageSquareText />}
        titulo="Observação pra loja"
        detalhe={observacaoPedido || 'Ex.: tocar o interfone'}
        acao={observacaoPedido ? 'Editar' : 'Adicionar'}
        onClick={on.onAbrirObservacao}
      />
    </StorefrontSection>
  );
}

/**
 * Shows amounts that were worked out beforehand and adds nothing up itself. Service fee and
 * discount disappear at zero, while the delivery row stays for any delivery and reads "Grátis" at
 * zero. With items of 8000 centavos, a fee of 700 and a discount of 500, the total passed in is
 * 8200. The discount arrives as a positive number, so the minus sign is written here.
 */
function Summary({ carrinho, tipoEntrega, ...amounts }: DeliveryCartSheetProps) {
  return (
    <StorefrontSection titulo="Resumo">
      <SummaryRow rotulo={`Itens (${bagUnits(carrinho)})`} valor={formatCentavos(amounts.subtotal)} />
      {tipoEntrega === 'entrega' && <SummaryRow rotulo="Taxa de entrega" valor={feeText(amounts.taxaEntrega)} />}
      {amounts.taxaServico > 0 && <SummaryRow rotulo="Taxa de serviço" valor={formatCentavos(amounts.taxaServico)} />}
      {amounts.descontoCupom > 0 && (
        <SummaryRow rotulo="Desconto do cupom" valor={`− ${formatCentavos(amounts.descontoCupom)}`} positivo />
      )}
      <p className="mt-2 flex items-baseline justify-between border-t border-line pt-3 text-base font-semibold">
        Total <span className="money">{formatCentavos(amounts.total)}</span>
      </p>
    </StorefrontSection>
  );
}

export function FinishingFooter({
  tipoEntrega,
  endereco,
  dadosCliente,
  enviandoPedido,
  total,
  ...on
}: DeliveryCartSheetProps) {
  // An address is only needed for a delivery; a pickup goes on with endereco null.
  const needsAddress = tipoEntrega === 'entrega' && !endereco;
  const needsPayment = !dadosCliente.formaPagamentoId;
  // The conditions yield false when nothing is missing, and filter(Boolean) removes those. With
  // both missing, the line reads "Falta escolher o endereço e a forma de pagamento."
  const missing = [needsAddress && 'o endereço', needsPayment && 'a forma de pagamento'].filter(Boolean);
  // One gap at a time, in the order in which the hint names them: the address first, then the
  // payment, and the review only when neither is missing. This order has to match the list above,
  // or the button would open something other than what is named first.
  const goOn = needsAddress ? on.onAbrirEndereco : needsPayment ? on.onAbrirPagamento : on.onRevisarPedido;
  // The total appears on the button only when a tap leads to the review.
  const label = missing.length > 0 ? 'Continuar' : `Revisar pedido · ${formatCentavos(total)}`;
  return (
    <>
      {missing.length > 0 && <p className="mb-3 text-ink-muted">Falta escolher {missing.join(' e ')}.</p>}
      <StorefrontPrimaryButton carregando={enviandoPedido} onClick={goOn}>
        {enviandoPedido ? 'Enviando pedido...' : label}
      </StorefrontPrimaryButton>
    </>
  );
}

/**
 * Takes centavos; zero or less reads as free.
 */
function feeText(centavos: number): string {
  return centavos > 0 ? formatCentavos(centavos) : 'Grátis';
}
