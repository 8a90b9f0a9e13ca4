import { isAxiosError } from 'axios';
import type { Produto } from '../../products/produto-record.ts';
import { buscarProdutoPorCodigoBarras } from '../../products/produtos.ts';
import { toast } from '../../shell/ui/toast.ts';

/** `failed` says nothing about the code: the server gave no answer. */
export async function lookUpCode(code: string): Promise<Produto | 'unknown' | 'failed'> {
  try {
    return (await buscarProdutoPorCodigoBarras(code)) ?? 'unknown';
  } catch (error) {
    return isAxiosError(error) && error.response?.status === 404 ? 'unknown' : 'failed';
  }
}

export function toastFailedLookUp(code: string): void {
  toast.error('Não foi possível consultar o código.', `Código: ${code}`);
}

export function isDigitsOnly(text: string): boolean {
  return /^\d+$/.test(text);
}
