/*
 * Binds three small record kinds to the row shapes that the renderer declares, so form and storage
 * share one type. nome is the search field, or descricao for marcas.
 */
import type * as listas from '../../../src/renderer/products/cadastros-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export type Fornecedor = listas.Fornecedor & StoredRecord;
export type Marca = listas.Marca & StoredRecord;
export type Localizacao = listas.Localizacao & StoredRecord;

export const fornecedores = recordKind<Fornecedor>('fornecedores', { search: ['nome'] });
export const marcas = recordKind<Marca>('marcas', { search: ['descricao'] });
export const localizacoes = recordKind<Localizacao>('localizacoes', { search: ['nome'] });
