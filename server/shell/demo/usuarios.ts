/*
 * Creates the demonstration's two owners under fixed names for their ids. The accesses are filled
 * under the same ids, which is how each owner gets a password.
 */
import { demoId } from '../../demo/demo-id.ts';
import type { Store } from '../../frame/store.ts';
import { usuarios } from '../records/usuarios.ts';

export const demoOwner = demoId('usuario', 'demo');
/** Has no company yet, so the login leads to the onboarding. */
export const newOwner = demoId('usuario', 'novo');

export function fillUsuarios({ everything }: Store): void {
  // The CPF is stored as bare digits; findAccountByLogin strips dots and hyphens, so
  // 900.100.201-36 finds it too.
  everything.insert(usuarios, {
    id: demoOwner,
    nome: 'Helena',
    sobrenome: 'Prado',
    email: 'helena@exemplo.com.br',
    nome_usuario: 'demo',
    cpf: '90010020136',
    papel: 'proprietario',
    ativo: true,
  });
  everything.insert(usuarios, {
    id: newOwner,
    nome: 'Otávio',
    sobrenome: 'Lins',
    email: 'otavio@exemplo.com.br',
    nome_usuario: 'novo',
    cpf: '90010030280',
    papel: 'proprietario',
    ativo: true,
  });
}
