import {
  type FormaPagamento,
  NO_FEE_PAYMENT_CODES,
  type TipoTaxa,
} from '../../data/company/formas-pagamento-record.ts';
import { finiteNumber, formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';

/** A method's fee per sale. Its text is null while none is stored and the field is untouched. */
export interface TypedFee {
  text: string | null;
  kind: TipoTaxa;
}

/** By the method's code. */
export type TypedFees = Record<string, TypedFee>;

export const NO_FEE: TypedFee = { text: null, kind: 'percentual' };

/** Only for show: the server keeps with each sale what the gateway has really charged. */
export const GATEWAY_FEE_TEXTS: Record<string, string> = {
  pix_online: 'R$ 1,99',
  cartao_credito_online: '2,99% + R$ 0,49',
  cartao_debito_online: '1,89% + R$ 0,35',
};

export const isActive = ({ ativo }: FormaPagamento) => ativo !== false;

export const carriesFee = ({ codigo }: FormaPagamento) => !NO_FEE_PAYMENT_CODES.includes(codigo);

export function methodsByPlace(methods: readonly FormaPagamento[]) {
  const inOrder = methods.toSorted((one, other) => finiteNumber(one.ordens) - finiteNumber(other.ordens));
  return { inStore: inOrder.filter((method) => !isOnline(method)), online: inOrder.filter(isOnline) };
}

/** The server may have online methods that `isOnlinePayment` doesn't know. */
function isOnline({ online_disponivel, codigo }: FormaPagamento): boolean {
  return online_disponivel === true || codigo.includes('_online');
}

export function storedFees(methods: readonly FormaPagamento[]): TypedFees {
  return Object.fromEntries(
    methods.map(({ codigo, taxa_mensal, taxa_mensal_tipo }) => [
      codigo,
      {
        text: finiteNumber(taxa_mensal) > 0 ? formatTrimmedDecimal(taxa_mensal) : null,
        kind: taxa_mensal_tipo ?? 'percentual',
      },
    ]),
  );
}

/** In percent or in reais, as its kind says. */
export function feeToSend(method: FormaPagamento, { text }: TypedFee): number | null {
  return text !== null && carriesFee(method) ? parseCommaDecimalText(text) : null;
}

export function feeError(method: FormaPagamento, fee: TypedFee): string | null {
  const isTooHigh = fee.kind === 'percentual' && (feeToSend(method, fee) ?? 0) > 100;
  return isTooHigh ? 'Informe uma taxa de 0 a 100%.' : null;
}

export function activeCountText(count: number): string {
  return `${count} ${count === 1 ? 'ativo' : 'ativos'}`;
}
