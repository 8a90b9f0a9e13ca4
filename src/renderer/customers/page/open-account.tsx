import { formatCentavos, toCentavos } from '../../data/money.ts';
import type { Cliente } from '../cliente-record.ts';

/** In the question before customers are deleted: what they owe, and the store credit that goes with them. */
export function OpenAccount({ customers }: { customers: readonly Cliente[] }) {
  const owed = customers.reduce((sum, { saldo_devedor }) => sum + Math.max(0, toCentavos(saldo_devedor)), 0);
  const credit = customers.reduce((sum, { saldo_credito_centavos }) => sum + Math.max(0, saldo_credito_centavos), 0);
  return (
    <>
      {owed > 0 && (
        <p className="mt-2 text-ink">
          Ainda há <b className="money font-semibold">{formatCentavos(owed)}</b> em aberto. A dívida continua em Contas
          a Receber.
        </p>
      )}
      {credit > 0 && (
        <p className="mt-2 text-ink">
          O crédito de <b className="money font-semibold">{formatCentavos(credit)}</b> não poderá mais ser usado.
        </p>
      )}
    </>
  );
}
