import { mercado } from '../../demo/empresas.ts';
import { hashPassword } from '../../frame/password.ts';
import type { Store } from '../../frame/store.ts';
import { caixa, gerente } from '../../staff/demo/colaboradores.ts';
import { acessos } from '../records/acessos.ts';
import { demoOwner, newOwner } from './usuarios.ts';

/** Everyone in the demonstration logs in with the same password. */
export function fillAcessos({ everything }: Store): void {
  const senha = hashPassword('demo1234');
  for (const id of [demoOwner, newOwner, gerente, caixa]) {
    // Among the owner's businesses the market opens first.
    everything.insert(acessos, { id, senha, ultima_empresa_id: id === demoOwner ? mercado : null });
  }
}
