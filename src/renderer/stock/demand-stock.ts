import { empresasQuery } from '../data/company/empresa.ts';
import { currentCompany } from '../data/company/empresa-record.ts';
import { formatNumberBR } from '../data/numbers.ts';
import { queryClient } from '../data/query-client.ts';
import { getCompanyId } from '../data/session/session.ts';
import { listarCombos } from '../products/combos.ts';
import { freeStock } from '../products/product-status-rules.ts';
import { buscarProdutoPorId } from '../products/produtos.ts';
import type { VendaPayloadItem } from '../sale/venda-payload-record.ts';

type SoldGoods = Pick<VendaPayloadItem, 'produto_id' | 'produto_combo_id' | 'quantidade'>;

/** Refuses more of a product than is free, as the server would refuse the sale: by then a PIX has been paid. */
export async function demandStock(sold: readonly SoldGoods[]): Promise<void> {
  const shortage = await stockShortage(sold);
  if (shortage) throw new Error(shortage);
}

/**
 * What is short, by the company's rules and the stock as they are now. The screens take up the rules too. `freeLately` says
 * how much of a product was free a moment ago: of many products, those that had plenty aren't asked for again.
 */
export async function stockShortage(
  sold: readonly SoldGoods[],
  freeLately: ReadonlyMap<string, number> = new Map(),
): Promise<string | null> {
  const companies = await queryClient.fetchQuery({ ...empresasQuery(), staleTime: 0, retry: false });
  if (currentCompany(companies, getCompanyId()).permitir_venda_estoque_zerado !== false) return null;
  const quantities = quantityByProduct([...sold, ...(await comboContents(sold))]);
  const isDoubtful = ([id, quantity]: [string, number]) => (freeLately.get(id) ?? 0) < quantity + PLENTY;
  const doubtful = quantities.size > QUICKLY_ASKED ? [...quantities].filter(isDoubtful) : [...quantities];
  while (doubtful.length > 0) {
    const shortages = await Promise.all(doubtful.splice(0, QUESTIONS_AT_ONCE).map(productShortage));
    const shortage = shortages.find(Boolean);
    if (shortage) return shortage;
  }
  return null;
}

/** More than other stations sell of one product while a customer is served. */
const PLENTY = 20;
const QUICKLY_ASKED = 20;
const QUESTIONS_AT_ONCE = 6;

async function productShortage([id, quantity]: [id: string, quantity: number]): Promise<string | null> {
  const produto = await buscarProdutoPorId(id);
  const available = freeStock(produto);
  if (available >= quantity) return null;
  return `Produto "${produto.nome}" está sem estoque suficiente (disponível: ${formatNumberBR(available)}).`;
}

async function comboContents(sold: readonly SoldGoods[]): Promise<SoldGoods[]> {
  if (!sold.some(({ produto_combo_id }) => produto_combo_id)) return [];
  const combos = await listarCombos();
  return sold.flatMap(({ produto_combo_id, quantidade }) => {
    const parts = combos.find(({ id }) => id === produto_combo_id)?.itens ?? [];
    return parts.map((part) => ({ produto_id: part.produto_id, quantidade: part.quantidade * quantidade }));
  });
}

function quantityByProduct(sold: readonly SoldGoods[]): Map<string, number> {
  const quantities = new Map<string, number>();
  for (const { produto_id, quantidade } of sold) {
    // Weighed quantities are fractions, whose sums leave a trace in the last digits.
    if (produto_id) quantities.set(produto_id, Number(((quantities.get(produto_id) ?? 0) + quantidade).toFixed(6)));
  }
  return quantities;
}
