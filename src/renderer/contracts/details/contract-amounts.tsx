/*
 * Lays out a contract's money in three blocks: how the total comes about, how rental and deposit
 * are paid and what is still to be billed, and the sales behind it. The amounts arrive in centavos
 * and are turned into text here, while the rules for rest, pending amount and deposit share come
 * from the shared amount rules. The two helpers at the end choose the wording by status, delivery
 * and kind of contract.
 */
import { formatCentavos } from '../../data/money.ts';
import { formatTrimmedDecimal } from '../../data/numbers.ts';
import { contractPendingCentavos, contractRestCentavos, depositShare, isContractDelivered } from '../amount-rules.ts';
import { type Contrato, contractInstallments, isRental, NO_SALE_TEXT, rentalPaymentName } from '../contrato-record.ts';
import { ContractSaleLinkRow, ContractSummaryRow } from './contract-summary-row.tsx';

interface ContractAmountsProps {
  contrato: Contrato;
  onVerVenda: (vendaId: string) => void;
}

/** What the contract costs, how it is paid, and the sales that say so. */
export function ContractAmounts({ contrato, onVerVenda }: ContractAmountsProps) {
  const { valor_subtotal_centavos, valor_desconto_centavos, valor_total_centavos, valor_caucao_centavos } = contrato;
  const terms = contrato.configuracoes_json;
  const installments = contractInstallments(terms);
  const method = rentalPaymentName(terms);
  // Three instalments by boleto read "Boleto em 3x", a single one just "Boleto". Without a method
  // there is a dash, however many instalments are set.
  const methodText = method && installments > 1 ? `${method} em ${installments}x` : method || '—';
  // Figure, note, emphasis and colour of the row for the remaining balance all follow from this
  // one value, so they can't disagree.
  const pending = contractPendingCentavos(contrato);
  const deposit = formatCentavos(valor_caucao_centavos);
  return (
    <div className="divide-y divide-line rounded-card bg-canvas px-4 py-1 *:py-1">
      <dl>
        <ContractSummaryRow label="Valor da locação" valor={formatCentavos(valor_subtotal_centavos)} />
        {valor_desconto_centavos > 0 && (
          <ContractSummaryRow
            label="Desconto"
            valor={`— ${formatCentavos(valor_desconto_centavos)}`}
            detalhe={
              terms.tipo_desconto === 'percentual'
                ? `${formatTrimmedDecimal(terms.desconto_percentual)}% aplicado`
                : 'Desconto em valor fixo'
            }
            cor="danger"
          />
        )}
        <ContractSummaryRow destaque label="Total final" valor={formatCentavos(valor_total_centavos)} />
        <ContractSummaryRow label={`Caução (${depositShare(contrato)}% do total)`} valor={deposit} />
      </dl>
      <dl>
        <ContractSummaryRow
          label="Pagamento da locação"
          valor={`${methodText} — ${formatCentavos(contractRestCentavos(contrato))}`}
          detalhe={installments > 1 ? `${installments} parcelas` : 'À vista'}
        />
        <ContractSummaryRow
          label="Pagamento da caução"
          valor={`${terms.forma_pagamento_caucao || '—'} — ${deposit}`}
          detalhe="Sempre cobrada à vista"
        />
        <ContractSummaryRow
          label="Saldo restante devedor"
          valor={formatCentavos(pending)}
          detalhe={pendingNote(contrato, pending)}
          destaque={pending > 0}
          cor={pending > 0 ? 'warning' : undefined}
        />
      </dl>
      <dl>
        {salesOf(contrato).map((sale) => (
          <ContractSaleLinkRow key={sale.label} {...sale} onVerVenda={onVerVenda} />
        ))}
      </dl>
    </div>
  );
}

/**
 * The order of the checks matters: a cancelled contract says so whatever its amounts are, and a
 * delivered one is told apart before the zero check, because its zero means that it was billed.
 * Only then does the kind of contract decide.
 */
function pendingNote(contrato: Contrato, pending: number): string {
  if (contrato.status === 'cancelado') return 'Contrato cancelado';
  if (isContractDelivered(contrato)) return pending > 0 ? 'A faturar de novo' : 'Já faturado na entrega';
  if (pending === 0) return 'Sem saldo pendente';
  return isRental(contrato) ? 'A faturar na entrega' : NO_SALE_TEXT;
}

function salesOf(contrato: Contrato) {
  const { caucao_venda_id, caucao_numero_venda, venda_id, numero_venda, status } = contrato;
  const openOrCancelled = status === 'cancelado' ? 'Cancelada' : 'Faturar na entrega';
  // Stands in for a sale number that doesn't exist yet. Delivery outweighs the status here: a
  // delivered contract without a number reads "Não faturada", and only an undelivered one can read
  // "Cancelada" or "Faturar na entrega".
  const notYet = isContractDelivered(contrato) ? 'Não faturada' : openOrCancelled;
  const descricao = numero_venda ? `#${numero_venda}` : notYet;
  // One sale may cover both deposit and rental, and is then listed once. The check on `venda_id`
  // is needed because two missing ids are equal as well and would pass for a shared sale.
  if (venda_id && caucao_venda_id === venda_id) return [{ label: 'Venda do contrato', descricao, vendaId: venda_id }];
  const deposit = {
    label: 'Venda da caução',
    descricao: caucao_numero_venda ? `#${caucao_numero_venda}` : 'Não faturada',
    vendaId: caucao_venda_id,
  };
  // A contract that isn't a rental lists its deposit alone. A null `vendaId` keeps the row but
  // gives it no button.
  return isRental(contrato) ? [deposit, { label: 'Venda da locação', descricao, vendaId: venda_id }] : [deposit];
}
