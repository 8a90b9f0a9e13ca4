import type { AccountEntry } from '../account/account-entry.ts';
import type {
  DeliveryCustomer,
  DeliveryCustomerAddress,
  DeliveryCustomerSession,
  EnderecoSalvo,
  TipoFavorito,
} from '../api/delivery-customer-record.ts';
import type { AppliedCoupon } from '../api/public-delivery.ts';
import type { DeliveryOrderCreated } from '../api/public-order-record.ts';
import type { PublicDeliveryStore, StorefrontCombo, StorefrontProduct } from '../api/public-store-record.ts';
import type { SelectedOption } from '../rules/store-price-rules.ts';

/** All that an order depends on, in one record, so that a step which waited for a sheet goes on with the latest values. */
export interface StorefrontState extends DeliveryCheckoutDraft {
  /** Null for a guest. */
  cliente: DeliveryCustomer | null;
  sacola: readonly DeliveryBagLine[];
  etapaSacola: 'carrinho' | 'finalizacao';
  cupomAplicado: AppliedCoupon | null;
  /** The cash that the customer will hand over, as typed. */
  valorTroco: string;
  /** The customer has said with how much cash they pay, or that they need no change. */
  trocoDefinido: boolean;
  /** An order whose Pix waits to be paid. */
  pedidoCriado: DeliveryOrderCreated | null;
  /** The order's own page, from the moment that it is being opened. */
  acompanhamento: { titulo: string; endereco: string } | null;
  enviandoPedido: boolean;
  openSheets: ReadonlySet<StorefrontSheetName>;
  /** What the checkout's error dialog says. */
  erroPedido: { title: string; description: string } | null;
}

/** What a guest's device keeps for each store. */
export interface DeliveryCheckoutDraft {
  dadosCliente: DadosCliente;
  detalhesEndereco: DetalhesEndereco;
  confirmacaoEndereco: ConfirmacaoEndereco;
  tipoEntrega: TipoEntrega;
  /** The chosen address of the account. */
  enderecoSelecionadoId: string;
  /** The device's time as yyyy-mm-ddTHH:MM; empty for as soon as possible. */
  agendamentoDataHora: string;
}

export type TipoEntrega = 'entrega' | 'retirar';

export interface DadosCliente {
  nome: string;
  telefone: string;
  email: string;
  /** The street line of the delivery address. */
  endereco: string;
  /** The coupon's code. */
  cupom: string;
  /** CPF or CNPJ. */
  cpf: string;
  observacaoPedido: string;
  formaPagamentoId: string;
}

export interface DetalhesEndereco {
  rua: string;
  numero: string;
  bairro: string;
  cidade: string;
  estado: string;
  cep: string;
}

export interface ConfirmacaoEndereco {
  numero: string;
  complemento: string;
  pontoReferencia: string;
  tipoFavorito: TipoFavorito;
}

export interface DeliveryBagLine {
  produto: StorefrontProduct | StorefrontCombo;
  quantidade: number;
  observacoes: string;
  /** One for each chosen unit; a combo has none. */
  componentes: readonly SelectedOption[];
  /** With its options, as it was when the line was added. */
  preco_unitario_centavos: number;
}

/** The Pix sheet has no name here: it is open while there is a `pedidoCriado`. */
export type StorefrontSheetName =
  | 'bag'
  | 'store-info'
  | 'address'
  | 'account-choice'
  | 'login'
  | 'phone-code'
  | 'password-reset'
  | 'payment-method'
  | 'change'
  | 'guest-data'
  | 'time'
  | 'note'
  | 'document'
  | 'coupon'
  | 'review'
  | 'card';

/** What every hook of the page is given. */
export interface Storefront {
  slug: string;
  /** The latest answer; undefined until the first one. */
  store: PublicDeliveryStore | undefined;
  /** For drawing. */
  state: StorefrontState;
  /** For actions: the state of this moment, with what was changed a line earlier. */
  read: () => StorefrontState;
  change: (changes: Partial<StorefrontState>) => void;
  changeCliente: (changes: Partial<DadosCliente>) => void;
  openSheet: (name: StorefrontSheetName) => void;
  closeSheet: (...names: StorefrontSheetName[]) => void;
}

/** A past order as the menu of today has it. */
export interface OrderAgainCard {
  id: string;
  numero: number;
  itens: readonly DeliveryBagLine[];
  /** Names of what can't be ordered like that any more. */
  foraDoCardapio: readonly string[];
}

/** `useStorefrontBag(storefront)` */
export interface StorefrontBag {
  addProductToBag: (
    produto: StorefrontProduct,
    quantidade?: number,
    observacoes?: string,
    componentes?: readonly SelectedOption[],
  ) => void;
  addComboToBag: (combo: StorefrontCombo, quantidade: number, observacoes: string) => void;
  orderAgain: (card: OrderAgainCard) => void;
  removeLine: (index: number) => void;
  changeQuantity: (index: number, delta: number) => void;
  /** Drops all that belongs to this one order too: coupon, change, note and payment method. */
  emptyBag: () => void;
}

/** `useStorefrontAddress(storefront)` */
export interface StorefrontAddress {
  enderecosSalvos: readonly EnderecoSalvo[];
  /** Of the account's or the device's chosen address. */
  selecionadoId: string;
  selectAddress: (address: EnderecoSalvo, accountId: string, onlyWhereEmpty?: boolean) => void;
  /** After a sign-in: the account's list takes the place of the device's. */
  showAccountAddresses: (addresses: readonly DeliveryCustomerAddress[]) => void;
  /** Without a customer, at the start and after a sign-out. */
  showDeviceAddresses: () => void;
  /** Of a guest; the newest comes first. */
  changeDeviceAddresses: (update: (addresses: readonly EnderecoSalvo[]) => readonly EnderecoSalvo[]) => void;
  /** The next form still begins with its city and state. */
  forgetSelectedAddress: () => void;
}

/** `useStorefrontAccount(storefront, address)` */
export interface StorefrontAccount {
  /** The first session check has ended, either way. Only then is the draft written. */
  isSessionChecked: boolean;
  openAuthSheet: (mode?: 'login' | 'cadastro', erro?: string) => void;
  logoutCustomer: () => Promise<void>;
  /** What is typed into the account's sheets. */
  entry: AccountEntry;
  changeEntry: (changes: Partial<AccountEntry>) => void;
  applyCustomerSession: (session: DeliveryCustomerSession) => void;
}
