import { queryOptions } from '@tanstack/react-query';
import { getCompanyId } from '../data/session/session.ts';
import type { Fornecedor, FornecedorPayload } from './cadastros-record.ts';
import { registryCalls } from './registry-calls.ts';

export const fornecedoresQuery = () =>
  queryOptions({ queryKey: ['fornecedores', getCompanyId()], queryFn: () => listarFornecedores() });

export const {
  listar: listarFornecedores,
  criar: criarFornecedor,
  editar: editarFornecedor,
  excluir: excluirFornecedor,
} = registryCalls<Fornecedor, FornecedorPayload>('/fornecedores');
