import { demoId } from '../../demo/demo-id.ts';
import { bar } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { mesas } from '../records/mesas.ts';

export function fillMesas(store: Store): void {
  for (let numero = 1; numero <= 12; numero++) {
    const outside = numero > 8;
    store.company(bar).insert(mesas, {
      id: demoId('mesa', `${numero}`),
      numero: `${numero}`,
      nome: outside ? `Varanda ${numero - 8}` : `Salão ${numero}`,
      capacidade: outside ? 6 : 4,
      status: 'livre',
      ativo: true,
      codigo_acesso: `${4100 + numero * 7}`,
    });
  }
}
