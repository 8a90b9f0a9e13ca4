import { randomUUID } from 'node:crypto';
import type { DemoCompany } from '../../demo/business.ts';
import { demoId } from '../../demo/demo-id.ts';
import { hashPassword } from '../../frame/password.ts';
import { demoOwner } from '../../shell/demo/usuarios.ts';
import { acessos } from '../../shell/records/acessos.ts';
import { type Colaborador, colaboradores, newColaborador } from '../records/colaboradores.ts';
import { employ } from './colaboradores.ts';

/** The only one of the barbershop's staff who logs in, with few rights. */
export const icaro = demoId('colaborador', 'icaro');
export const breno = demoId('colaborador', 'breno');
export const tais = demoId('colaborador', 'tais');
/** At the desk: performs no services. */
export const vicente = demoId('colaborador', 'vicente');

const barberPermissions = ['agendamentos:listar', 'clientes:listar', 'produtos:listar', 'servicos:listar'];

export function fillBarbeiros({ company, store }: DemoCompany): void {
  const senha = { known: hashPassword('demo1234'), unknown: hashPassword(randomUUID()) };
  for (const member of team) {
    const address = { usuario_id: demoOwner, cidade: 'Campinas', estado: 'SP' };
    store.everything.insert(colaboradores, newColaborador({ ...address, ...member }));
    const isIcaro = member.id === icaro;
    store.everything.insert(acessos, {
      id: member.id,
      senha: isIcaro ? senha.known : senha.unknown,
      ultima_empresa_id: null,
    });
    employ(company, member.id, (chave) => isIcaro && barberPermissions.includes(chave));
  }
}

const barber = { comissao: 40, comissiona_servicos: true, comissiona_produtos: true };

const team: (Pick<Colaborador, 'id' | 'nome' | 'email'> & Partial<Colaborador>)[] = [
  {
    ...barber,
    id: icaro,
    nome: 'Ícaro Bastos',
    nome_usuario: 'icaro',
    email: 'icaro@exemplo.com.br',
    cpf: '90010160221',
    telefone: '19991200914',
  },
  {
    ...barber,
    id: breno,
    nome: 'Breno Valadares',
    nome_usuario: 'breno',
    email: 'breno@exemplo.com.br',
    cpf: '90010170375',
    telefone: '19991200921',
  },
  {
    ...barber,
    id: tais,
    nome: 'Taís Moreira',
    nome_usuario: 'tais',
    email: 'tais@exemplo.com.br',
    cpf: '90010180419',
    telefone: '19991200938',
    comissao: 45,
  },
  {
    id: vicente,
    nome: 'Vicente Amaral',
    nome_usuario: 'vicente',
    email: 'vicente@exemplo.com.br',
    cpf: '90010190562',
    telefone: '19991200945',
    salario: 2200,
    comissiona_servicos: false,
    comissiona_produtos: false,
  },
];
