import { idText } from '../local-rows.ts';
import type { OfflineParams } from '../offline-handler.ts';

/** The filters of the product list, as the server applies them. A location is asked for by its name or by its id. */
export function passesProductFilters(
  product: Readonly<Record<string, unknown>>,
  { categoria_id, fornecedor_id, marca_id, localizacao_id, tamanho, status }: OfflineParams,
): boolean {
  return (
    matches(categoria_id, product.categoria_id) &&
    matches(fornecedor_id, product.fornecedor_id) &&
    matches(marca_id, product.marca_id || 'sem_marca') &&
    (matches(localizacao_id, product.localizacao) || matches(localizacao_id, product.localizacao_id)) &&
    matches(tamanho, product.tamanho) &&
    (status === 'em_promocao' ? Boolean(product.promocao) : matches(status, product.status_estoque))
  );
}

const matches = (asked: unknown, value: unknown) => !asked || idText(asked) === idText(value);
