import { demoId } from '../../server/demo/demo-id.ts';
import { bar } from '../../server/demo/empresas.ts';

/** A line for the bar's order routes, of one of the demonstration's products. */
export function barLine(descricao: string, quantidade = 1, fields: object = {}) {
  const produto_id = demoId('produto', `${bar} ${descricao}`);
  return { produto_id, descricao, quantidade, valor_unitario_centavos: 1000, ...fields };
}
