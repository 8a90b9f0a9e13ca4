/*
 * Stores the ranges of a commission, each as a record tied to one member.
 */
import type { FaixaComissao } from '../../../src/renderer/staff/comissao-record.ts';
import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

export const faixasComissao = recordKind<FaixaComissao & StoredRecord & { colaborador_id: string }>('faixas_comissao');
