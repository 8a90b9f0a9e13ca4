import {
  Banknote,
  CalendarClock,
  CreditCard,
  type LucideIcon,
  QrCode,
  Smartphone,
  Wallet,
  WalletCards,
} from 'lucide-react';
import { formatCentavos } from '../../../data/money.ts';
import { Notice } from '../../../shell/ui/notice.tsx';
import type { StorefrontPaymentMethod } from '../api/public-store-record.ts';
import { StorefrontSection } from '../kit/storefront-section.tsx';
import { StorefrontSheet } from '../kit/storefront-sheet.tsx';
import type { TipoEntrega } from '../page/storefront-state.ts';
import { STORE_CREDIT_METHOD_ID } from '../rules/payment-method-rules.ts';
import { offeredPaymentMethods, type StorePaymentMethods } from './offered-payment-methods.ts';
import {
  type PaymentKind,
  type PaymentSection,
  paymentKind,
  paymentOptionDescription,
} from './payment-option-texts.ts';
import { PaymentOptionTile } from './payment-option-tile.tsx';

interface PaymentMethodSheetProps extends StorePaymentMethods {
  open: boolean;
  formaPagamentoSelecionadaId: string;
  liberarPagamentoOnline?: boolean;
  clienteAutenticado?: boolean;
  /** The customer who is signed in may buy on account. */
  clientePermiteFiado?: boolean;
  saldoDisponivelCentavos?: number;
  tipoEntrega?: TipoEntrega;
  onRequestLogin: () => void;
  onClose: () => void;
  onSelect: (forma: StorefrontPaymentMethod) => void;
}

export function PaymentMethodSheet({
  open,
  formaPagamentoSelecionadaId,
  liberarPagamentoOnline = true,
  clienteAutenticado = false,
  clientePermiteFiado = false,
  saldoDisponivelCentavos = 0,
  tipoEntrega = 'entrega',
  onRequestLogin,
  onClose,
  onSelect,
  ...store
}: PaymentMethodSheetProps) {
  const permiteFiado = clienteAutenticado && clientePermiteFiado;
  const offered = offeredPaymentMethods(store, { liberarPagamentoOnline, permiteFiado });
  const tiles = (section: PaymentSection, formas: readonly StorefrontPaymentMethod[]) =>
    formas.map((forma) => {
      const Icon = icons[section][paymentKind(forma)];
      return (
        <PaymentOptionTile
          key={forma.id}
          icone={<Icon />}
          titulo={forma.nome}
          descricao={paymentOptionDescription(forma, section)}
          selecionada={forma.id === formaPagamentoSelecionadaId}
          onClick={() => onSelect(forma)}
        />
      );
    });

  return (
    <StorefrontSheet open={open} titulo="Como você vai pagar?" onVoltar={onClose}>
      {liberarPagamentoOnline && (
        <StorefrontSection titulo="Pagar agora, pelo site">
          <p className="mb-3 text-ink-muted">O pedido vai pra loja assim que o pagamento é aprovado.</p>
          <div role="radiogroup" aria-label="Pagar agora" className="space-y-2">
            {tiles('app', offered.site)}
            <StoreCreditTile
              isSignedIn={clienteAutenticado}
              balance={saldoDisponivelCentavos}
              isChosen={formaPagamentoSelecionadaId === STORE_CREDIT_METHOD_ID}
              onRequestLogin={onRequestLogin}
              onSelect={onSelect}
            />
          </div>
        </StorefrontSection>
      )}
      {offered.entrega.length > 0 && (
        <StorefrontSection titulo={tipoEntrega === 'retirar' ? 'Pagar na retirada' : 'Pagar na entrega'}>
          <div role="radiogroup" aria-label="Pagar na entrega" className="space-y-2">
            {tiles('entrega', offered.entrega)}
          </div>
        </StorefrontSection>
      )}
      {offered.entrega.length === 0 && offered.site.length === 0 && (
        <Notice tone="warning" className="m-4">
          A loja ainda não cadastrou formas de pagamento. Fale com ela pelo WhatsApp.
        </Notice>
      )}
    </StorefrontSheet>
  );
}

interface StoreCreditTileProps extends Pick<PaymentMethodSheetProps, 'onRequestLogin' | 'onSelect'> {
  isSignedIn: boolean;
  balance: number;
  isChosen: boolean;
}

function StoreCreditTile({ isSignedIn, balance, isChosen, onRequestLogin, onSelect }: StoreCreditTileProps) {
  const isUsedUp = isSignedIn && balance <= 0;
  const description = isUsedUp ? 'Seu saldo está zerado' : `Disponível: ${formatCentavos(balance)}`;
  return (
    <PaymentOptionTile
      icone={<Wallet />}
      titulo="Saldo Tolvarin"
      descricao={isSignedIn ? description : 'Entre na sua conta pra usar seu saldo'}
      selecionada={isChosen}
      desabilitada={isUsedUp}
      onClick={() => (isSignedIn ? onSelect(storeCreditMethod(balance)) : onRequestLogin())}
    />
  );
}

/** The store keeps no such method; it is chosen like one. */
function storeCreditMethod(balance: number): StorefrontPaymentMethod {
  return {
    id: STORE_CREDIT_METHOD_ID,
    nome: 'Saldo Tolvarin',
    descricao: `Saldo disponível: ${formatCentavos(balance)}`,
    codigo: 'credito_cliente',
    icon_classe: 'fas fa-wallet',
    usa_gateway: false,
    ativo_online: false,
  };
}

const common = { pix: QrCode, dinheiro: Banknote, debito: WalletCards, cartao: CreditCard, prazo: CalendarClock };
const icons: Record<PaymentSection, Record<PaymentKind, LucideIcon>> = {
  app: { ...common, outra: Smartphone },
  entrega: { ...common, outra: Wallet },
};
