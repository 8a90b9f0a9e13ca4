import { queryOptions } from '@tanstack/react-query';
import { getCompanyId } from '../data/session/session.ts';
import type { Marca } from './cadastros-record.ts';
import { registryCalls } from './registry-calls.ts';

export const marcasQuery = () => queryOptions({ queryKey: ['marcas', getCompanyId()], queryFn: () => listarMarcas() });

export const {
  listar: listarMarcas,
  criar: criarMarca,
  editar: editarMarca,
  excluir: excluirMarca,
} = registryCalls<Marca, Omit<Marca, 'id'>>('/marcas');
