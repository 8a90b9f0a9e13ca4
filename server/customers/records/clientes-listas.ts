/*
 * Declares the three kinds of records that hang on a customer: addresses, dependents and vehicles.
 * They share one shape, an entry plus the `cliente_id` it belongs to.
 */
import type {
  DependenteClientePayload,
  EnderecoClientePayload,
  VeiculoClientePayload,
} from '../../../src/renderer/customers/cliente-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** An entry of a list that belongs to a customer. */
type DoCliente<Entry> = StoredRecord & { cliente_id: string } & Entry;

/**
 * Indexed because these lists are looked up by their customer, as `keepMainAddress` does.
 */
const byCustomer = { indexes: ['cliente_id'] } as const;

export const enderecosClientes = recordKind<DoCliente<EnderecoClientePayload>>('clientes_enderecos', byCustomer);
export const dependentesClientes = recordKind<DoCliente<DependenteClientePayload>>('clientes_dependentes', byCustomer);
export const veiculosClientes = recordKind<DoCliente<VeiculoClientePayload>>('clientes_veiculos', byCustomer);
