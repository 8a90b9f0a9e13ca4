import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** Lets a registered customer, whose id it has, into the storefront. The login is the customer's phone. */
interface ContaDelivery extends StoredRecord {
  senha: string;
}

/** A signed-in browser. Its id is the hash of its token. */
interface SessaoDelivery extends StoredRecord {
  cliente_id: string;
  expira_em: string;
}

/** Proves that a phone belongs to whoever signs up or has forgotten the password. One per phone and purpose. */
export interface CodigoDelivery extends StoredRecord {
  finalidade: 'cadastro' | 'recuperacao';
  telefone: string;
  codigo: string;
  expira_em: string;
  /** Of a sign-up. */
  nome: string;
  senha: string;
}

/** What the gateway tells of a card that it keeps. */
export interface CartaoDelivery extends StoredRecord {
  cliente_id: string;
  bandeira: string;
  ultimos_4: string;
  holder_name: string;
  principal: boolean;
}

export const contasDelivery = recordKind<ContaDelivery>('contas_delivery');
export const sessoesDelivery = recordKind<SessaoDelivery>('sessoes_delivery', { indexes: ['cliente_id'] });
export const codigosDelivery = recordKind<CodigoDelivery>('codigos_delivery', { indexes: ['telefone'] });
export const cartoesDelivery = recordKind<CartaoDelivery>('cartoes_delivery', { indexes: ['cliente_id'] });
