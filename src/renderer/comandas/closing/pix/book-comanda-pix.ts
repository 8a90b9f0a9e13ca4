import { isAxiosError } from 'axios';
import type { PagamentoVenda } from '../../../sale/venda-payload-record.ts';
import {
  fecharComanda,
  fecharComandasLote,
  listarPagamentosParciais,
  registrarPagamentosParciais,
} from '../../comanda-fechamento.ts';
import type { ComandaFechamentoResultado } from '../../comanda-fechamento-record.ts';
import { type ComandaPix, forgetComandaPix, keepComandaPix } from './kept-comanda-pix.ts';

/** Null when the bill has grown while the guest paid, and the payment became a part of it. */
export type BookedPix = Pick<ComandaFechamentoResultado, 'venda' | 'comanda'> | null;

/** The payment goes under its charge's own id, so that no retry, reload or other tab books it twice. */
export async function bookComandaPix(pix: ComandaPix, pagamento: PagamentoVenda): Promise<BookedPix> {
  const booked = pix.parts ? await bookParts(pix, pagamento) : await close(pix, pagamento);
  forgetComandaPix(pix);
  return booked;
}

async function close(pix: ComandaPix, pagamento: PagamentoVenda): Promise<BookedPix> {
  const { comandaIds, adicionais, charge } = pix;
  const payment = { pagamentos: [pagamento], offline_id: charge.created.gateway_payment_id };
  const [id = ''] = comandaIds;
  try {
    if (!adicionais) return await fecharComandasLote({ ...payment, comanda_ids: comandaIds });
    return await fecharComanda(id, { ...payment, adicionais });
  } catch (error) {
    if (!isAxiosError<{ erro?: string }>(error) || error.response?.data?.erro !== 'PAGAMENTO_INSUFICIENTE') throw error;
  }
  const parted = { ...pix, parts: await shareOut(comandaIds, pagamento.valor_centavos) };
  // A retry must book the same parts.
  keepComandaPix(parted);
  return bookParts(parted, pagamento);
}

/** One comanda after the other is paid; the last one takes what is left. */
async function shareOut(comandaIds: readonly string[], centavos: number) {
  let left = centavos;
  const parts: { comandaId: string; centavos: number }[] = [];
  for (const comandaId of comandaIds.slice(0, -1)) {
    const { saldo_restante_centavos } = await listarPagamentosParciais(comandaId);
    parts.push({ comandaId, centavos: Math.min(left, saldo_restante_centavos) });
    left -= Math.min(left, saldo_restante_centavos);
  }
  return [...parts, { comandaId: comandaIds.at(-1) ?? '', centavos: left }].filter((part) => part.centavos > 0);
}

async function bookParts(
  { parts = [], adicionais, charge }: ComandaPix,
  pagamento: PagamentoVenda,
): Promise<BookedPix> {
  let closed: BookedPix = null;
  for (const { comandaId, centavos } of parts) {
    const part = { ...pagamento, valor_centavos: centavos, recebido_centavos: centavos };
    const offline_id = `${charge.created.gateway_payment_id}:${comandaId}`;
    const { venda, comanda } = await registrarPagamentosParciais(comandaId, {
      pagamentos: [part],
      adicionais,
      offline_id,
    });
    if (venda && parts.length === 1) closed = { venda, comanda };
  }
  return closed;
}
