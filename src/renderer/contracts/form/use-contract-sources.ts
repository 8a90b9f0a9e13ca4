/*
 * Gathers the data a contract's text is built from: customer, company, model and payment methods.
 * It runs up to four cached reads side by side and folds them into one `sources` object with a
 * shared read state. A contract that already holds its customer uses that copy; otherwise the
 * chosen customer is completed with an address read on its own. `sources` is filled with fallbacks
 * while reads are still running, so callers have to look at `isRead` first.
 */
import { skipToken, useQuery } from '@tanstack/react-query';
import { enderecoPrincipal } from '../../customers/cliente-record.ts';
import { enderecosClienteQuery } from '../../customers/clientes.ts';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import {
  type Contrato,
  type ContratoCliente,
  contractCompanySnapshot,
  contractCustomerSnapshot,
} from '../contrato-record.ts';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import { modelosContratoQuery } from '../modelos-contrato.ts';
import type { ContractSources } from './contract-body.ts';
import { paymentLists } from './payment-lists.ts';

interface Chosen {
  contrato: Contrato | null;
  /** For a new contract. */
  cliente: ContratoCliente | null;
  modelo: ModeloContrato | null;
}

/** Reads what a contract is written from. Nothing may be saved before it `isRead`; `query` is for a notice with a retry. */
export function useContractSources({ contrato, cliente, modelo }: Chosen) {
  const company = useQuery(empresaAtualQuery());
  const models = useQuery(modelosContratoQuery());
  const methods = useQuery(formasPagamentoQuery());
  // Null when the contract carries its own customer, which makes the address read below
  // unnecessary.
  const newCustomerId = contrato?.cliente ? null : cliente?.id;
  // Hooks can't be called conditionally, so the query stays in place and `skipToken` keeps it from
  // fetching when there is no customer id.
  const addresses = useQuery({
    ...enderecosClienteQuery(newCustomerId ?? ''),
    ...(!newCustomerId && { queryFn: skipToken }),
  });
  // A skipped query has no data, so counting it here would hold `isRead` at false.
  const reads = newCustomerId ? [company, models, methods, addresses] : [company, models, methods];

  // A saved contract's own model id wins over a picked model. Ids are compared as strings, so 7
  // matches "7". If the contract's model isn't in the list, the result is null, not the picked
  // model.
  const modelId = contrato?.modelo_id ?? modelo?.id;
  const sources: ContractSources = {
    contrato,
    cliente: contrato?.cliente ? contractCustomerSnapshot(contrato.cliente) : withAddress(cliente, addresses.data),
    empresa: contractCompanySnapshot(company.data),
    modelo: models.data?.find(({ id }) => String(id) === String(modelId)) ?? (contrato?.modelo_id ? null : modelo),
    methods: paymentLists(methods.data ?? [], contrato),
  };
  return {
    sources,
    isRead: reads.every(({ data }) => data !== undefined),
    query: {
      isError: reads.some(({ isError }) => isError),
      isFetching: reads.some(({ isFetching }) => isFetching),
      // Repeats just the failed reads; those that succeeded keep their data.
      refetch: () => Promise.all(reads.filter(({ isError }) => isError).map(({ refetch }) => refetch())),
    },
  };
}

/** A registered customer comes without the addresses. */
function withAddress(
  cliente: ContratoCliente | null,
  enderecos: Parameters<typeof enderecoPrincipal>[0] = [],
): ContratoCliente | null {
  // Without a customer or a main address, `cliente` goes back unchanged. Otherwise the address
  // fields overwrite its own, with `numero` and `complemento` renamed to the names that a
  // contract's customer uses.
  const main = enderecoPrincipal(enderecos);
  if (!cliente || !main) return cliente;
  const { endereco, numero, complemento, ponto_referencia, bairro, cidade, estado, cep } = main;
  return {
    ...cliente,
    ...{ endereco, numero_endereco: numero, complemento_endereco: complemento },
    ...{ ponto_referencia, bairro, cidade, estado, cep },
  };
}
