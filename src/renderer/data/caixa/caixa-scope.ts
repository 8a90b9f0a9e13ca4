import { idText } from '../offline/local-rows.ts';
import { oldestFirst } from '../time-order.ts';

/** One register for the whole company, or one for each user and staff member. */
export type ModoCaixa = 'empresa' | 'colaborador';

/** Whose register it is. */
export interface CaixaScope {
  companyId: string;
  modo: ModoCaixa;
  /** The owner's user id, and the staff member's id unless it is the owner's own register. Without meaning in the mode "empresa". */
  usuarioId: string | null;
  colaboradorId: string | null;
}

interface OwnedRow {
  usuario_id?: unknown;
  colaborador_id?: unknown;
}

/** A row of `movimentos_caixa`, from the local database or the server's. */
export interface MovimentoCaixaRow extends OwnedRow {
  id?: unknown;
  empresa_id?: unknown;
  tipo?: unknown;
  valor?: unknown;
  observacoes?: unknown;
  continuar_uso_date?: unknown;
  criado_em?: unknown;
}

/** The rows of one register, oldest first. What an opening puts into a register that is open already is an entry. */
export function movimentosDoCaixa<Row extends MovimentoCaixaRow>(rows: readonly Row[], scope: CaixaScope): Row[] {
  const own = oldestFirst(
    rows.filter((row) => belongsToCaixa(row, scope)),
    ({ criado_em }) => criado_em,
  );
  let isOpen = false;
  return own.map((row) => {
    const isSecondOpening = isOpen && row.tipo === 'abertura';
    if (row.tipo === 'abertura' || row.tipo === 'fechamento') isOpen = row.tipo === 'abertura';
    return isSecondOpening ? { ...row, tipo: 'entrada', observacoes: row.observacoes || 'Abertura do caixa' } : row;
  });
}

export function belongsToCaixa(row: MovimentoCaixaRow, scope: CaixaScope): boolean {
  if (idText(row.empresa_id) !== scope.companyId) return false;
  return scope.modo === 'empresa' ? idText(row.colaborador_id) === '' : isOwnRow(row, scope);
}

/** Whether a record is of the register's user: an owner's rows name no staff member, as null or as empty text. */
export function isOwnRow(row: OwnedRow, { usuarioId, colaboradorId }: CaixaScope): boolean {
  return idText(row.usuario_id) === idText(usuarioId) && idText(row.colaborador_id) === idText(colaboradorId);
}
