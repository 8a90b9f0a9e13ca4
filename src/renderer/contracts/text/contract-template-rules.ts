import { formatCentavos } from '../../data/money.ts';
import { formatCustomerAddress } from '../../printing/customer-address.ts';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import type { ContratoCliente, ContratoEmpresa, ContratoItem, ContratoPayload } from '../contrato-record.ts';

interface ContractTemplateSources {
  empresa: ContratoEmpresa | null | undefined;
  cliente: ContratoCliente | null | undefined;
  /** As it is about to be saved. */
  contrato: Omit<ContratoPayload, 'texto_snapshot'>;
  /** As the form's field has it, whether or not a deposit is taken. */
  caucaoPercentual: number;
}

/** What a model's markers stand for, in the order in which they are filled. */
export function contractTemplateValues({ empresa, cliente, contrato, caucaoPercentual }: ContractTemplateSources) {
  return {
    empresa_nome: empresa?.nome,
    empresa_nome_fantasia: empresa?.nome_fantasia,
    empresa_nome_exibicao: empresa?.nome_fantasia || empresa?.nome,
    empresa_cnpj: empresa?.cnpj,
    empresa_telefone: empresa?.telefone,
    cliente_nome: cliente?.nome,
    cliente_cpf: cliente?.cpf,
    cliente_telefone: cliente?.telefone,
    cliente_email: cliente?.email,
    cliente_endereco: formatCustomerAddress(cliente),
    data_evento: dayText(contrato.data_inicio),
    data_devolucao: dayText(contrato.data_fim),
    data_vencimento: dayText(contrato.data_vencimento),
    numero_contrato: contrato.numero_contrato,
    valor_locacao: formatCentavos(contrato.valor_total_centavos),
    valor_subtotal: formatCentavos(contrato.valor_subtotal_centavos),
    valor_desconto: formatCentavos(contrato.valor_desconto_centavos),
    caucao: formatCentavos(contrato.valor_caucao_centavos),
    caucao_percentual: `${caucaoPercentual}%`,
    itens_contrato: contrato.itens.map(itemLine).join('\n'),
  };
}

/** An unknown marker stays in the text. */
export function fillContractTemplate(
  template: string | null | undefined,
  values: Readonly<Record<string, string | null | undefined>>,
): string {
  return Object.entries(values).reduce(
    // A function, because "R$ 10" given as a text would be read as a pattern.
    (text, [key, value]) => text.replaceAll(`{{${key}}}`, () => value || ''),
    template ?? '',
  );
}

function dayText(day: string | null): string | null {
  return day && formatReferenceDateBr(day);
}

function itemLine(item: ContratoItem): string {
  const { cor, tamanho, observacoes, valor_unitario_centavos, valor_total_centavos } = item;
  const isCharged = valor_unitario_centavos > 0;
  return [
    `${item.quantidade || 1}x ${item.descricao || item.produto_nome || ''}`,
    isCharged && `Valor unitário: ${formatCentavos(valor_unitario_centavos)}`,
    isCharged && `Total: ${formatCentavos(valor_total_centavos)}`,
    cor && `Cor ${cor}`,
    tamanho && `Tam. ${tamanho}`,
    observacoes,
  ]
    .filter(Boolean)
    .join(' - ');
}
