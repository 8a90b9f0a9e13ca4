import type { OfflineRow } from '../../../../ipc/sync-bridge.ts';
import { cardNumberFromCode } from '../../../comandas/card-number-rules.ts';
import type { CartaoComanda, ComandaCardLookup } from '../../../comandas/comanda-record.ts';
import { idText, isDeleted, sameId } from '../local-rows.ts';
import type { OfflineHandler, OfflineParams } from '../offline-handler.ts';
import { readOpenComandas } from './comandas-snapshot.ts';
import { readComandaViews } from './comandas-view.ts';

/** What is known of a card that was read, and the comanda that is open on it. */
export const buscarCartaoComandaOffline: OfflineHandler<OfflineParams, ComandaCardLookup> = async (
  bridge,
  companyId,
  { codigo },
) => {
  const code = idText(codigo).trim();
  if (!code) throw new Error('Codigo do cartao e obrigatorio.');
  const [cards, comandas] = await Promise.all([
    bridge.readOfflineTables({ table: 'cartoes_comanda', companyId }),
    readOpenComandas(bridge, companyId),
  ]);
  const card = findCard(cards, code);
  const comanda = findOpenComandaOfCard(comandas, code, card);
  return {
    encontrado: card !== undefined,
    cartao: cartaoView(code, card),
    comanda_aberta: comanda ? (await readComandaViews(bridge, companyId, [comanda]))(comanda) : null,
  };
};

export function findCard(cards: readonly OfflineRow[], code: string): OfflineRow | undefined {
  return cards.find((card) => !isDeleted(card) && idText(card.codigo_barras).trim() === code);
}

export function findOpenComandaOfCard(
  openComandas: readonly OfflineRow[],
  code: string,
  card: OfflineRow | undefined,
): OfflineRow | undefined {
  const isOnCard = ({ cartao_codigo_barras, cartao_codigo, cartao_comanda_id }: OfflineRow) =>
    idText(cartao_codigo_barras ?? cartao_codigo).trim() === code || sameId(cartao_comanda_id, card?.id);
  return openComandas.find(isOnCard);
}

function cartaoView(code: string, card: OfflineRow | undefined): CartaoComanda {
  const { id = null, numero, codigo_barras, token_publico } = (card ?? {}) as Partial<CartaoComanda>;
  return {
    id,
    numero: numero ?? cardNumberFromCode(code),
    codigo_barras: codigo_barras ?? code,
    token_publico: token_publico ?? null,
    novo: !card,
  };
}
