/*
 * Reads the company's online balance, bank accounts and withdrawals, and sends changes to the
 * accounts and new withdrawals. The query builders pair a reading function with a cache key that
 * holds the company's id, so one company's figures are not shown for another. The writing
 * functions go straight to the server and put nothing into those cache entries themselves.
 */
import { queryOptions } from '@tanstack/react-query';
import { apiClient } from '../api-client.ts';
import { deleteRecord } from '../delete-record.ts';
import { pathSegment } from '../path-segment.ts';
import { getCompanyId } from '../session/session.ts';
import type { ContaBancariaCarteira, ContaBancariaForm, ResumoCarteira, SaqueCarteira } from './carteira-record.ts';

const ACCOUNTS = '/empresa/carteira/contas-bancarias';

/**
 * The company's id is read when the builder is called, so it has to be called again after a change
 * of company to reach the other cache entry.
 */
export const resumoCarteiraQuery = () =>
  queryOptions({ queryKey: ['empresa-carteira-resumo', getCompanyId()], queryFn: buscarResumoCarteira });

export const contasBancariasQuery = () =>
  queryOptions({ queryKey: ['empresa-carteira-contas', getCompanyId()], queryFn: listarContasBancarias });

export const saquesQuery = () =>
  queryOptions({ queryKey: ['empresa-carteira-saques', getCompanyId()], queryFn: listarSaques });

export async function buscarResumoCarteira(): Promise<ResumoCarteira> {
  return (await apiClient.get<ResumoCarteira>('/empresa/carteira/resumo')).data;
}

/** Has the server ask the payment gateway first. */
export async function sincronizarResumoCarteira(): Promise<ResumoCarteira> {
  // The fresh summary goes to the caller only; the entry of `resumoCarteiraQuery` keeps the
  // earlier figures until it is loaded again or overwritten.
  return (await apiClient.post<ResumoCarteira>('/empresa/carteira/resumo/sincronizar')).data;
}

export async function listarContasBancarias(): Promise<ContaBancariaCarteira[]> {
  return (await apiClient.get<ContaBancariaCarteira[]>(ACCOUNTS)).data;
}

export async function criarContaBancaria(account: ContaBancariaForm): Promise<ContaBancariaCarteira> {
  return (await apiClient.post<ContaBancariaCarteira>(ACCOUNTS, account)).data;
}

/**
 * The form type has no optional fields, so the bank fields and `chave_pix` are both sent,
 * whichever `tipo_destino` is chosen.
 */
export async function editarContaBancaria(id: string, account: ContaBancariaForm): Promise<ContaBancariaCarteira> {
  return (await apiClient.patch<ContaBancariaCarteira>(`${ACCOUNTS}/${pathSegment(id)}`, account)).data;
}

export async function excluirContaBancaria(id: string): Promise<void> {
  await deleteRecord(`${ACCOUNTS}/${pathSegment(id)}`);
}

/** The latest first. */
export async function listarSaques(): Promise<SaqueCarteira[]> {
  return (await apiClient.get<SaqueCarteira[]>('/empresa/carteira/saques')).data;
}

/**
 * The amount is sent as given, in centavos: 15000 stands for R$ 150,00. The account is named by
 * the `id` that `listarContasBancarias` gives.
 */
export async function solicitarSaque(saque: {
  conta_bancaria_id: string;
  valor_centavos: number;
}): Promise<SaqueCarteira> {
  return (await apiClient.post<SaqueCarteira>('/empresa/carteira/saques', saque)).data;
}
