import type { CaixaPeriod } from '../../src/renderer/data/caixa/caixa-period.ts';
import { type CaixaScope, isOwnRow } from '../../src/renderer/data/caixa/caixa-scope.ts';
import { moneyOfShift } from '../../src/renderer/data/caixa/resumo-caixa.ts';
import type { SaleMoney } from '../../src/renderer/data/caixa/sale-money.ts';
import { toCentavos } from '../../src/renderer/data/money.ts';
import { finiteNumber } from '../../src/renderer/data/numbers.ts';
import { isCash } from '../../src/renderer/data/payment-codes.ts';
import { isWithinPeriod } from '../../src/renderer/data/time-order.ts';
import type { ResumoCaixa } from '../../src/renderer/sales/caixa-record.ts';
import type { MovimentoCliente } from '../customers/records/movimentos-cliente.ts';
import type { MovimentoCredito } from '../customers/records/movimentos-credito.ts';
import type { MovimentoCaixa } from './records/movimentos-caixa.ts';

interface CashRecords {
  movimentos: readonly MovimentoCaixa[];
  dinheiroDeVendas: readonly SaleMoney[];
  movimentosCliente: readonly MovimentoCliente[];
  movimentosCredito: readonly MovimentoCredito[];
}

interface CashQuestion {
  period: CaixaPeriod;
  scope: CaixaScope;
  responsavelVendaId: string | null;
}

/** The cash that must lie in the register, in reais, after a period that began with its opening. */
export function cashOfShift(
  records: CashRecords,
  { period, scope, responsavelVendaId }: CashQuestion,
): Pick<ResumoCaixa, 'dinheiroEmEspecie' | 'sinaisDeReservas'> {
  const isOurs = (row: MovimentoCliente | MovimentoCredito) => scope.modo === 'empresa' || isOwnRow(row, scope);
  const credits = records.movimentosCredito.filter((row) => isWithinPeriod(row.criado_em, period) && isOurs(row));
  const debts = records.movimentosCliente.filter((row) => isWithinPeriod(row.registrado_em, period) && isOurs(row));
  // What became store credit stays in the drawer.
  const sold = records.dinheiroDeVendas.filter(({ metodo, isToCredit }) => isCash(metodo) && !isToCredit);

  const centavos = [
    toCentavos(finiteNumber(period.opening.valor)),
    ...records.movimentos.filter(({ criado_em }) => isWithinPeriod(criado_em, period)).map(cashMoved),
    ...moneyOfShift(sold, { period, responsavelVendaId }).map(({ valorCentavos }) => valorCentavos),
    ...debts.map(cashOfDebt),
    ...credits.map(cashOfCredit),
  ];
  const deposits = credits.filter(isDeposit).map(({ valor_centavos }) => valor_centavos);
  return { dinheiroEmEspecie: sum(centavos) / 100, sinaisDeReservas: sum(deposits) / 100 };
}

function cashMoved({ tipo, valor, em_outras_formas_centavos = 0 }: MovimentoCaixa): number {
  if (tipo === 'entrada') return toCentavos(valor);
  return tipo === 'saida' ? em_outras_formas_centavos - toCentavos(valor) : 0;
}

export function cashOfDebt({ metodo, valor, dinheiro_centavos }: MovimentoCliente): number {
  return dinheiro_centavos ?? (isCash(metodo) ? valor : 0);
}

function cashOfCredit({ tipo, forma_pagamento, valor_centavos }: MovimentoCredito): number {
  if (!isCash(forma_pagamento)) return 0;
  return tipo === 'retirada' ? -valor_centavos : valor_centavos;
}

/** Of a reservation: nobody notes how it was paid. */
export function isDeposit({ tipo, forma_pagamento, venda_id }: MovimentoCredito): boolean {
  return tipo === 'recarga' && !forma_pagamento && !venda_id;
}

function sum(amounts: readonly number[]): number {
  return amounts.reduce((total, amount) => total + amount, 0);
}
