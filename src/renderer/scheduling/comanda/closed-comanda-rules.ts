import { toCentavos } from '../../data/money.ts';
import type { ItemVendaDetalhe } from '../../sales/venda-record.ts';
import type { AgendamentoItem } from '../agendamento-item-record.ts';
import type { Agendamento } from '../agendamento-record.ts';

const METHOD_LABELS: Record<string, string | undefined> = {
  '': '-',
  pix: 'Pix',
  dinheiro: 'Dinheiro',
  debito: 'Cartao de debito',
  cartao_debito: 'Cartao de debito',
  credito: 'Cartao de credito',
  cartao_credito: 'Cartao de credito',
  prazo: 'Venda a prazo',
  pre_pago: 'Pre-pago',
};

function comandaMethodLabel(code: string | null | undefined): string {
  const method = code ?? '';
  return METHOD_LABELS[method.toLowerCase()] ?? method.replaceAll('_', ' ');
}

/** Each method once: "Pix + Dinheiro". */
export function paymentMethodsText(payments: readonly { metodo: string | null }[] = []): string {
  return [...new Set(payments.map(({ metodo }) => comandaMethodLabel(metodo)))].join(' + ') || '-';
}

export interface BilledLine {
  id: string;
  nome: string;
  quantidade: number;
  centavos: number;
  profissional: string | null | undefined;
}

/** As the sale has them by now: an exchange changes them. The comanda's own stand in for a sale that can't be read. */
export function billedLines(
  { colaborador }: Pick<Agendamento, 'colaborador'>,
  sold: readonly ItemVendaDetalhe[] = [],
  ordered: readonly AgendamentoItem[] = [],
) {
  if (sold.length > 0) {
    return sold.map(
      (item): BilledLine => ({
        id: item.id,
        nome: item.produto?.nome || item.descricao,
        quantidade: item.quantidade,
        centavos: toCentavos(item.valorTotal),
        profissional: item.responsavelVenda || colaborador.nome,
      }),
    );
  }
  return ordered.map(
    ({ id, descricao_snapshot, quantidade, valor_unitario, valor_total, colaborador_nome }): BilledLine => ({
      id,
      nome: descricao_snapshot,
      quantidade,
      centavos: toCentavos(valor_total ?? quantidade * valor_unitario),
      profissional: colaborador_nome,
    }),
  );
}
