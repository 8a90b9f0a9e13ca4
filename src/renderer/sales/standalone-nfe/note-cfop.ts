import { isSameState, type NotaAvulsaKind } from './nota-avulsa-record.ts';

export interface NoteCfop {
  /** Whether the recipient is in the company's state. */
  isSameState: boolean;
  /** The kind's own, for that recipient. */
  usual: string;
  effective: string;
  error: string | null;
  /** A chosen CFOP that doesn't fit the recipient's state. It blocks nothing. */
  warning: string | null;
}

export function noteCfop(kind: NotaAvulsaKind, override: string, uf: string, companyState?: string | null): NoteCfop {
  const isSame = isSameState(uf, companyState);
  const usual = isSame ? kind.cfopDentro : kind.cfopFora;
  const error = overrideError(override);
  const chosen = error ? '' : override;
  const warning = chosen && uf ? stateWarning(chosen, isSame) : null;
  return { isSameState: isSame, usual, effective: chosen || usual, error, warning };
}

export function overrideError(override: string): string | null {
  return override && override.length !== 4 ? 'O CFOP precisa ter 4 números.' : null;
}

function stateWarning(cfop: string, isSame: boolean): string | null {
  const isInterstate = /^[26]/.test(cfop);
  if (isInterstate !== isSame) return null;
  const mismatch = isInterstate
    ? 'é pra outro estado, mas o destinatário é do mesmo estado'
    : 'é dentro do estado, mas o destinatário é de outro estado';
  return `Atenção: CFOP ${cfop} ${mismatch}. A SEFAZ pode recusar.`;
}
