import { UsersRound } from 'lucide-react';
import type { DependenteClientePayload } from '../../cliente-record.ts';
import {
  atualizarDependenteCliente,
  criarDependenteCliente,
  dependentesClienteQuery,
  removerDependenteCliente,
} from '../../clientes.ts';
import { joinFilled, type ListKind } from '../lists/list-kind.ts';

export const dependantList: ListKind<DependenteClientePayload> = {
  noun: 'dependente',
  Icon: UsersRound,
  texts: {
    heading: 'Dependentes',
    loading: 'Carregando dependentes...',
    formSubtitle: 'Cadastro informativo — não afeta vendas ou faturamento',
  },
  query: dependentesClienteQuery,
  create: criarDependenteCliente,
  update: atualizarDependenteCliente,
  remove: removerDependenteCliente,
  valuesOf: (entry) => ({
    nome: entry?.nome ?? '',
    cpf: entry?.cpf ?? '',
    data_nascimento: entry?.data_nascimento?.slice(0, 10) ?? '',
    parentesco: entry?.parentesco ?? '',
    observacao: entry?.observacao ?? '',
  }),
  errorsOf: ({ nome }) => ({ nome: nome.trim() ? null : 'Informe o nome do dependente.' }),
  cardOf: ({ nome, parentesco, cpf, data_nascimento, observacao }) => ({
    title: nome,
    badge: parentesco,
    lines: [
      joinFilled(' · ', [cpf && `CPF: ${cpf}`, data_nascimento && `Nascimento: ${writtenDay(data_nascimento)}`]) ||
        'Sem CPF/data de nascimento informados',
      observacao,
    ],
  }),
};

/** A birthday has no time zone, even where it is stored with a time. */
function writtenDay(date: string): string {
  return date.slice(0, 10).split('-').reverse().join('/');
}
