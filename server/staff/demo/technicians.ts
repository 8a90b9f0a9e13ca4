/*
 * Employs two technicians in a demo company. A technician and their login are stored once, while
 * the employment is made on each call, so the same two can work in several companies. Only one of
 * them gets a password that is known and any permissions.
 */
import { randomUUID } from 'node:crypto';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { hashPassword } from '../../frame/password.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { acessos } from '../../shell/records/acessos.ts';
import { type Colaborador, colaboradores, newColaborador } from '../records/colaboradores.ts';
import { employ } from './colaboradores.ts';

/** Logs in, and writes quotes and service orders, but changes no prices and sees no costs. */
export const lauro = demoId('colaborador', 'lauro');
/**
 * Gets a random password that is kept nowhere in plain form, and no permissions: there to be named
 * on work, not to log in.
 */
export const marta = demoId('colaborador', 'marta');

const technicianPermissions = [
  'clientes:listar',
  'orcamentos:criar',
  'orcamentos:listar',
  'ordens_servico:criar',
  'ordens_servico:listar',
  'pedidos:listar',
  'produtos:listar',
  'servicos:listar',
];

/** They repair whatever the owner's businesses take in. */
export function employTechnicians({ company, store: { everything } }: DemoCompany): void {
  for (const member of team) {
    // An earlier company may have stored them already, and inserting the same id again would
    // repeat the person.
    if (!everything.find(colaboradores, member.id)) {
      const shared = { usuario_id: demoOwner, cidade: 'Campinas', estado: 'SP', comissao: 5 };
      everything.insert(colaboradores, newColaborador({ ...shared, ...member }));
      const senha = hashPassword(member.id === lauro ? 'demo1234' : randomUUID());
      everything.insert(acessos, { id: member.id, senha, ultima_empresa_id: null });
    }
    // Outside the check above, because the employment belongs to the company and not to the
    // person.
    employ(company, member.id, (chave) => member.id === lauro && technicianPermissions.includes(chave));
  }
}

/**
 * Declared below the function that reads it, which works because the function runs only once the
 * module has loaded.
 */
const team: (Pick<Colaborador, 'id' | 'nome' | 'email'> & Partial<Colaborador>)[] = [
  {
    id: lauro,
    nome: 'Lauro Teixeira',
    nome_usuario: 'tecnico',
    email: 'lauro@exemplo.com.br',
    cpf: '90010230963',
    telefone: '19991200952',
  },
  {
    id: marta,
    nome: 'Marta Quintino',
    nome_usuario: 'marta',
    email: 'marta@exemplo.com.br',
    cpf: '90010240411',
    telefone: '19991200969',
  },
];
