/** A customer with an account at one store. */
export interface DeliveryCustomer {
  id: string;
  nome: string;
  telefone: string;
  email: string;
  cpf: string;
  /** May buy on account through the store's public links. */
  permitir_fiado_links_publicos: boolean;
  saldo_credito_centavos: number;
}

export interface DeliveryCustomerSession {
  /** Comes with a login and a confirmed sign-up. */
  token?: string;
  cliente: DeliveryCustomer;
  enderecos: DeliveryCustomerAddress[];
}

export type TipoFavorito = 'Casa' | 'Trabalho' | 'Outro' | '';

export interface DeliveryCustomerAddress {
  id: string;
  /** The street line. */
  endereco: string;
  /** "S/N" for an address without one. */
  numero: string;
  complemento: string;
  ponto_referencia: string;
  tipo_favorito: TipoFavorito;
  bairro: string;
  cidade: string;
  estado: string;
  /** Digits only. */
  cep: string;
  principal: boolean;
}

export type DeliveryCustomerAddressBody = Omit<DeliveryCustomerAddress, 'id'>;

/** A saved address as the storefront lists it, from the account or from this device. */
export interface EnderecoSalvo {
  /** The server's id; on this device the time of saving, in milliseconds. */
  id: string;
  endereco: string;
  numero: string;
  complemento: string;
  pontoReferencia: string;
  tipoFavorito: TipoFavorito;
  /** When this device stored it; empty for one of the account. */
  dataSalvo: string;
  bairro: string;
  cidade: string;
  estado: string;
  cep: string;
  /** Only an account has a main address. */
  principal?: boolean;
}

/** A card that the payment gateway keeps for the account. */
export interface DeliverySavedCard {
  id: string;
  bandeira: string;
  ultimos_4: string;
  holder_name: string;
  principal: boolean;
}

export interface LastOrder {
  id: string;
  numero_pedido: number;
  itens: LastOrderItem[];
}

export interface LastOrderItem {
  produto_id: string | null;
  /** Only a combo has it. */
  produto_combo_id?: string | null;
  nome: string;
  quantidade: number;
  observacao: string | null;
  componentes: { grupo_produto_id: string; grupo_id: string; componente_id: string }[];
}

export function toEnderecoSalvo(address: Partial<DeliveryCustomerAddress> & { id: string }): EnderecoSalvo {
  return {
    id: address.id,
    endereco: address.endereco ?? '',
    numero: address.numero ?? '',
    complemento: address.complemento ?? '',
    pontoReferencia: address.ponto_referencia ?? '',
    tipoFavorito: address.tipo_favorito ?? '',
    dataSalvo: '',
    bairro: address.bairro ?? '',
    cidade: address.cidade ?? '',
    estado: address.estado ?? '',
    cep: address.cep ?? '',
    principal: Boolean(address.principal),
  };
}
