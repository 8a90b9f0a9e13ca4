import { queryOptions } from '@tanstack/react-query';
import type { AxiosResponse } from 'axios';
import { apiClient } from '../data/api-client.ts';
import { deleteRecord } from '../data/delete-record.ts';
import { pathSegment } from '../data/path-segment.ts';
import {
  type AbatimentoCliente,
  type Cliente,
  type ClienteChanges,
  type ClienteForm,
  type ClienteListado,
  type ClienteRow,
  type CobrancaWhatsapp,
  type CreditoClientePayload,
  type CreditoClienteResultado,
  type DependenteCliente,
  type DependenteClientePayload,
  type EnderecoCliente,
  type EnderecoClientePayload,
  type MovimentoCreditoCliente,
  normalizeCliente,
  toApiCliente,
  type VeiculoCliente,
  type VeiculoClientePayload,
} from './cliente-record.ts';

export interface ClientesFilter {
  search?: string;
  page?: number;
  perPage?: number;
  /** With open debt. */
  somenteDevedores?: boolean;
  /** With store credit. */
  somenteComCredito?: boolean;
  somenteAniversariantes?: boolean;
}

export interface ClientesPage {
  data: ClienteListado[];
  page: number;
  perPage: number;
  total: number;
}

/** Of every list of customers. What changes a customer, their debt or their credit makes all of them stale. */
export const clientesKey = ['clientes'];

/** Of every customer's history of store credit. */
export const movimentosCreditoClienteKey = ['clienteCreditMovements'];

/** Of every customer's history of debt payments. */
export const abatimentosClienteKey = ['clienteAbatimentos'];

export const clientesQuery = (search = '', timeout?: number) =>
  queryOptions({ queryKey: [...clientesKey, search], queryFn: () => listarClientes(search, timeout) });

export const clientesPaginadosQuery = (filter: ClientesFilter) =>
  queryOptions({ queryKey: [...clientesKey, filter], queryFn: () => listarClientesPaginado(filter) });

export const clienteQuery = (id: string) =>
  queryOptions({ queryKey: [...clientesKey, 'id', id], queryFn: () => buscarClientePorId(id) });

export const enderecosClienteQuery = (clienteId: string) =>
  queryOptions({ queryKey: ['cliente-enderecos', clienteId], queryFn: () => listarEnderecosCliente(clienteId) });

export const dependentesClienteQuery = (clienteId: string) =>
  queryOptions({ queryKey: ['cliente-dependentes', clienteId], queryFn: () => listarDependentesCliente(clienteId) });

export const veiculosClienteQuery = (clienteId: string) =>
  queryOptions({ queryKey: ['cliente-veiculos', clienteId], queryFn: () => listarVeiculosCliente(clienteId) });

export const movimentosCreditoClienteQuery = (clienteId: string) =>
  queryOptions({
    queryKey: [...movimentosCreditoClienteKey, clienteId],
    queryFn: () => listarMovimentosCreditoCliente(clienteId),
  });

export const abatimentosClienteQuery = (clienteId: string) =>
  queryOptions({ queryKey: [...abatimentosClienteKey, clienteId], queryFn: () => listarAbatimentosCliente(clienteId) });

/** Never kept: a charge tells the debts of this moment. */
export const cobrancaWhatsappQuery = (clienteId: string) =>
  queryOptions({
    queryKey: ['cobranca-whatsapp-cliente', clienteId],
    queryFn: () => prepararCobrancaWhatsappCliente(clienteId),
    gcTime: 0,
  });

/** The first 200 that match. */
export async function listarClientes(search?: string, timeout?: number): Promise<Cliente[]> {
  const { data } = await apiClient.get('/clientes', { params: { search, page: 1, perPage: 200 }, timeout });
  return rowsOf(data).map(normalizeCliente);
}

export async function listarClientesPaginado({
  search,
  page,
  perPage,
  ...filters
}: ClientesFilter = {}): Promise<ClientesPage> {
  const params = { search: search || undefined, page: page || undefined, perPage: perPage || undefined, ...filters };
  const { data } = await apiClient.get('/clientes', { params });
  return {
    data: rowsOf(data).map((row) => ({ ...normalizeCliente(row), cidade: row.cidade, estado: row.estado })),
    page: data?.page ?? (page || 1),
    perPage: data?.perPage ?? (perPage || 30),
    total: data?.total ?? 0,
  };
}

export async function buscarClientePorId(id: string): Promise<Cliente> {
  const { data } = await apiClient.get<ClienteRow & { cliente?: ClienteRow }>(clientePath(id));
  return normalizeCliente(data.cliente ?? data);
}

export async function criarCliente({ offline_id, ...form }: ClienteForm & { offline_id?: string }): Promise<Cliente> {
  return normalizeCliente((await apiClient.post<ClienteRow>('/clientes', { ...toApiCliente(form), offline_id })).data);
}

export async function editarCliente(id: string, changes: ClienteChanges): Promise<Cliente> {
  return normalizeCliente((await apiClient.patch<ClienteRow>(clientePath(id), changes)).data);
}

export async function excluirCliente(id: string): Promise<void> {
  await deleteRecord(clientePath(id));
}

export async function carregarCredito(id: string, credit: CreditoClientePayload): Promise<CreditoClienteResultado> {
  return (await apiClient.post<CreditoClienteResultado>(`${clientePath(id)}/credit`, credit)).data;
}

export async function retirarCredito(id: string, credit: CreditoClientePayload): Promise<CreditoClienteResultado> {
  return (await apiClient.post<CreditoClienteResultado>(`${clientePath(id)}/credit/debit`, credit)).data;
}

export async function listarMovimentosCreditoCliente(id: string): Promise<MovimentoCreditoCliente[]> {
  return (await apiClient.get<MovimentoCreditoCliente[]>(`${clientePath(id)}/credit/movements`)).data;
}

export async function listarAbatimentosCliente(id: string): Promise<AbatimentoCliente[]> {
  return (await apiClient.get<AbatimentoCliente[]>(`${clientePath(id)}/abatimentos`)).data;
}

export const {
  listar: listarEnderecosCliente,
  criar: criarEnderecoCliente,
  atualizar: atualizarEnderecoCliente,
  remover: removerEnderecoCliente,
} = listOfCliente<EnderecoCliente, EnderecoClientePayload>('enderecos');

export const {
  listar: listarDependentesCliente,
  criar: criarDependenteCliente,
  atualizar: atualizarDependenteCliente,
  remover: removerDependenteCliente,
} = listOfCliente<DependenteCliente, DependenteClientePayload>('dependentes');

export const {
  listar: listarVeiculosCliente,
  criar: criarVeiculoCliente,
  atualizar: atualizarVeiculoCliente,
  remover: removerVeiculoCliente,
} = listOfCliente<VeiculoCliente, VeiculoClientePayload>('veiculos');

/** Fails with the `codigo` WHATSAPP_DESCONECTADO while the company's WhatsApp is not connected. */
export async function enviarReciboCreditoWhatsapp(
  id: string,
  receipt: { html: string; mensagem: string },
): Promise<{ numero: string }> {
  return (await apiClient.post<{ numero: string }>(`${clientePath(id)}/enviar-whatsapp-credito`, receipt)).data;
}

export async function prepararCobrancaWhatsappCliente(id: string): Promise<CobrancaWhatsapp> {
  return (await apiClient.get<CobrancaWhatsapp>(`${clientePath(id)}/cobranca-whatsapp`)).data;
}

/** Fails with the `codigo` COBRANCA_RECENTE after a recent message, unless the repetition is confirmed. */
export async function enviarCobrancaWhatsappCliente(
  id: string,
  mensagem: string,
  confirmar_repeticao = false,
): Promise<unknown> {
  return (await apiClient.post(`${clientePath(id)}/cobranca-whatsapp`, { mensagem, confirmar_repeticao })).data;
}

/** The calls of a list that belongs to a customer. Each change answers with the whole list. */
function listOfCliente<Item, Payload>(name: 'enderecos' | 'dependentes' | 'veiculos') {
  const path = (clienteId: string) => `${clientePath(clienteId)}/${name}`;
  const itemPath = (clienteId: string, id: string) => `${path(clienteId)}/${pathSegment(id)}`;
  const items = ({ data }: AxiosResponse): Item[] => data?.[name] ?? [];
  return {
    listar: async (clienteId: string) => items(await apiClient.get(path(clienteId))),
    criar: async (clienteId: string, item: Payload) => items(await apiClient.post(path(clienteId), item)),
    atualizar: async (clienteId: string, id: string, item: Payload) =>
      items(await apiClient.patch(itemPath(clienteId, id), item)),
    remover: async (clienteId: string, id: string) =>
      items((await deleteRecord(itemPath(clienteId, id))) ?? (await apiClient.get(path(clienteId)))),
  };
}

function rowsOf(answer: { data?: unknown } | null): (ClienteRow & Pick<ClienteListado, 'cidade' | 'estado'>)[] {
  return Array.isArray(answer?.data) ? answer.data : [];
}

function clientePath(id: string): string {
  return `/clientes/${pathSegment(id)}`;
}
