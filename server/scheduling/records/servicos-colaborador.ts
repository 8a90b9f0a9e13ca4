import { recordKind, type StoredRecord } from '../../frame/record-kind.ts';

/** A service that a member of staff performs. */
interface ServicoColaborador extends StoredRecord {
  colaborador_id: string;
  servico_id: string;
}

export const servicosColaborador = recordKind<ServicoColaborador>('servicos_colaborador');
