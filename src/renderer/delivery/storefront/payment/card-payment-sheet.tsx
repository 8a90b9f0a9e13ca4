import { Check, CreditCard } from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { classes } from '../../../shell/ui/classes.ts';
import type { DeliverySavedCard } from '../api/delivery-customer-record.ts';
import { StorefrontPrimaryButton } from '../kit/storefront-primary-button.tsx';
import { StorefrontTextButton } from '../kit/storefront-text-button.tsx';
import { NewCardFields, type NewCardFieldsProps } from './new-card-fields.tsx';
import { PaidOrder, PaymentPanel } from './payment-panel.tsx';

interface CardPaymentSheetProps extends NewCardFieldsProps {
  open: boolean;
  numeroPedidoPreview: string;
  valorTotalCentavos: number;
  cartoesSalvos: readonly DeliverySavedCard[];
  cartaoSalvoSelecionadoId: string;
  usandoNovoCartao: boolean;
  loading?: boolean;
  carregandoCartoesSalvos?: boolean;
  onSelecionarCartaoSalvo: (id: string) => void;
  onUsarNovoCartao: () => void;
  onSubmit: () => void;
  onClose: () => void;
}

export function CardPaymentSheet({
  open,
  numeroPedidoPreview,
  valorTotalCentavos,
  cartoesSalvos,
  cartaoSalvoSelecionadoId,
  usandoNovoCartao,
  loading = false,
  carregandoCartoesSalvos = false,
  onSelecionarCartaoSalvo,
  onUsarNovoCartao,
  onSubmit,
  onClose,
  ...newCard
}: CardPaymentSheetProps) {
  const [firstCard] = cartoesSalvos;
  return (
    <PaymentPanel
      open={open}
      caption="Cartao online"
      title="Finalize o pagamento do pedido"
      icon={<CreditCard />}
      onClose={onClose}
      onVoltar={onClose}
      footer={
        <StorefrontPrimaryButton carregando={loading} onClick={onSubmit}>
          {loading ? 'Processando pagamento...' : 'Pagar com cartao'}
        </StorefrontPrimaryButton>
      }
    >
      <PaidOrder
        pedido={numeroPedidoPreview || 'Novo pedido'}
        totalLabel="Total"
        total={formatCentavos(valorTotalCentavos)}
      />
      {firstCard && !usandoNovoCartao ? (
        <>
          <div className="flex items-center justify-between gap-2">
            <p className="font-medium">Cartao salvo nesta conta</p>
            <StorefrontTextButton onClick={onUsarNovoCartao}>Usar outro cartao</StorefrontTextButton>
          </div>
          {cartoesSalvos.map((card) => (
            <SavedCard
              key={card.id}
              card={card}
              isChosen={card.id === cartaoSalvoSelecionadoId}
              onChoose={() => onSelecionarCartaoSalvo(card.id)}
            />
          ))}
        </>
      ) : (
        <>
          {carregandoCartoesSalvos && <p className="text-ink-muted">Carregando cartoes salvos...</p>}
          {firstCard && (
            <StorefrontTextButton onClick={() => onSelecionarCartaoSalvo(firstCard.id)}>
              Usar cartao salvo desta conta
            </StorefrontTextButton>
          )}
          <form
            onSubmit={(event) => {
              event.preventDefault();
              if (!loading) onSubmit();
            }}
          >
            <NewCardFields {...newCard} />
          </form>
        </>
      )}
    </PaymentPanel>
  );
}

interface SavedCardProps {
  card: DeliverySavedCard;
  isChosen: boolean;
  onChoose: () => void;
}

function SavedCard({ card, isChosen, onChoose }: SavedCardProps) {
  return (
    <button
      type="button"
      aria-pressed={isChosen}
      onClick={onChoose}
      className={classes(
        'flex min-h-16 w-full items-center gap-3 rounded-card border px-4 py-2 text-left',
        isChosen ? 'border-(--delivery-primary) bg-(--delivery-primary-soft)' : 'border-line-strong hover:bg-canvas',
      )}
    >
      <CreditCard className="size-5 shrink-0 text-ink-muted" />
      <span className="min-w-0 flex-1">
        <span className="block font-medium">
          {(card.bandeira || 'Cartao').toUpperCase()} final {card.ultimos_4}
        </span>
        <span className="block truncate text-xs text-ink-muted">
          {card.holder_name || 'Cartao salvo'}
          {card.principal && ' - Principal'}
        </span>
      </span>
      {isChosen && <Check className="size-5 shrink-0 text-(--delivery-primary)" />}
    </button>
  );
}
