import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { isOnlinePayment, normalizePaymentCode } from '../../data/payment-codes.ts';
import type { Contrato, ContratoConfiguracoes } from '../contrato-record.ts';

type Method = Pick<FormaPagamento, 'id' | 'codigo' | 'nome' | 'ordens'>;

/** The payment methods on offer for each amount of a contract. */
export interface PaymentLists {
  /** For a rental that is received later. */
  later: Method[];
  now: Method[];
  deposit: Method[];
  /** What a rental that is received later is usually put on. */
  credit: Method | undefined;
}

export function paymentLists(listed: readonly Method[], contrato?: Contrato | null): PaymentLists {
  const sorted = listed.toSorted((one, other) => (one.ordens ?? 0) - (other.ordens ?? 0));
  const methods = [...sorted, ...storedMethods(contrato?.configuracoes_json ?? {}, listed)];
  const without = (codes: readonly string[]) =>
    methods.filter(({ codigo }) => !codes.includes(normalizePaymentCode(codigo)) && !isOnlinePayment(codigo));
  return {
    later: without(COMBINED),
    now: without([...COMBINED, ...CREDIT]),
    deposit: without([...COMBINED, 'prazo']),
    credit: methods.find(({ codigo }) => CREDIT.includes(normalizePaymentCode(codigo))),
  };
}

const COMBINED = ['misto', 'pagamento_misto', 'pre_pago', 'prepago'];
const CREDIT = ['prazo', 'fiado'];

export function isCredit(codigo: string | null | undefined): boolean {
  return CREDIT.includes(normalizePaymentCode(codigo));
}

/** Old contracts may name a method by its code or its name. One that says nothing to this company is the first on offer. */
export function chosenMethod(methods: readonly Method[], chosen: string): Method | undefined {
  if (!chosen) return undefined;
  return (
    methods.find(({ id }) => String(id) === chosen) ??
    methods.find(({ codigo, nome }) => codigo === chosen || nome === chosen) ??
    methods[0]
  );
}

/** A method that was switched off since stays with the contract: another one would charge its deposit again. */
function storedMethods(terms: ContratoConfiguracoes, listed: readonly Method[]): Method[] {
  const stored = [
    [terms.forma_pagamento_locacao_id, terms.forma_pagamento_locacao_codigo, terms.forma_pagamento_locacao],
    [terms.forma_pagamento_caucao_id, terms.forma_pagamento_caucao_codigo, terms.forma_pagamento_caucao],
  ];
  const unlisted = new Map<string, Method>();
  for (const [id, codigo, nome] of stored) {
    if (id && codigo && nome && !listed.some((method) => String(method.id) === String(id) || method.codigo === codigo))
      unlisted.set(id, { id, codigo, nome });
  }
  return [...unlisted.values()];
}
