import { queryOptions } from '@tanstack/react-query';
import { getCompanyId } from '../data/session/session.ts';
import type { Localizacao } from './cadastros-record.ts';
import { registryCalls } from './registry-calls.ts';

export const localizacoesQuery = () =>
  queryOptions({ queryKey: ['localizacoes', getCompanyId()], queryFn: () => listarLocalizacoes() });

export const {
  listar: listarLocalizacoes,
  criar: criarLocalizacao,
  editar: editarLocalizacao,
  excluir: excluirLocalizacao,
} = registryCalls<Localizacao, Omit<Localizacao, 'id'>>('/localizacoes');
