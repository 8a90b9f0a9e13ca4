import { toCentavos } from '../../data/money.ts';
import type { CompanyFiscalFlags } from '../../sale/fiscal-needs.ts';
import type { OrigemVenda, VendaBusca } from '../venda-record.ts';

export function originLabel(sale: VendaBusca): string {
  return originTags(sale)[0] ?? 'PDV';
}

/** What is special about a sale, in the order of its card. */
export function saleTags(sale: VendaBusca, { habilitaNFCe, habilitaNFSe }: CompanyFiscalFlags): string[] {
  return [
    sale.venda_ficha && 'Ficha de Evento',
    sale.modalidadeVenda === 'atacado' && 'Atacado',
    ...originTags(sale),
    habilitaNFCe && sale.nfceStatus === 'autorizada' && 'NFC-e',
    habilitaNFSe && sale.nfseStatus === 'autorizada' && 'NFS-e',
  ].flatMap((tag) => tag || []);
}

/** A sale of any origin may have begun as a quote. */
function originTags({ origemVenda, origemDeliveryCanal, orcamentoId }: VendaBusca): string[] {
  const origins: Record<OrigemVenda, string> = {
    comanda: 'Comanda',
    delivery: origemDeliveryCanal === 'ifood' ? 'iFood' : 'Delivery (Tolvarin)',
    agendamento: 'Agendamento',
    orcamento: 'Orçamento',
    contrato: 'Contrato',
    ordem_servico: 'Ordem de Serviço',
    hospedagem: 'Hospedagem',
  };
  return Object.entries(origins)
    .filter(([origin]) => origin === origemVenda || (origin === 'orcamento' && orcamentoId))
    .map(([, label]) => label);
}

/** R$ 1234,50. */
export function amountText({ valorTotal, valorExibido }: VendaBusca): string {
  const centavos = toCentavos(Number(valorTotal ?? valorExibido) || 0);
  return `R$ ${(centavos / 100).toFixed(2).replace('.', ',')}`;
}

export function cancelReasonText({ motivoCancelamento }: VendaBusca): string {
  return motivoCancelamento?.replace(/^Cancelamento:\s*/i, '') || 'Motivo não informado';
}

export function countText(listed: number, selected: number): string {
  const sales = listed === 1 ? '1 venda' : `${listed} vendas`;
  return selected === 0 ? sales : `${sales} • ${selected} ${selected === 1 ? 'selecionada' : 'selecionadas'}`;
}
