import { parseCommaDecimalText } from '../../data/numbers.ts';
import { depositShare } from '../amount-rules.ts';
import type {
  Contrato,
  ContratoCliente,
  ContratoConfiguracoes,
  ContratoEmpresa,
  ContratoPayload,
} from '../contrato-record.ts';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import { contractTemplateValues, fillContractTemplate } from '../text/contract-template-rules.ts';
import { amountsOf, type ContractFormValues, type ItemLine, partOf } from './contract-form-values.ts';
import { chosenMethod, type PaymentLists } from './payment-lists.ts';

/** What a contract is written from besides the form's fields. */
export interface ContractSources {
  /** None for a new one. */
  contrato: Contrato | null;
  cliente: ContratoCliente | null;
  empresa: ContratoEmpresa | null;
  /** None when it was deleted since: the text stays then as it was. */
  modelo: ModeloContrato | null;
  methods: PaymentLists;
}

export function contractBody(values: ContractFormValues, sources: ContractSources): ContratoPayload {
  const { contrato, cliente, empresa, modelo } = sources;
  const amounts = amountsOf(values);
  const body = {
    modelo_id: modelo?.id ?? contrato?.modelo_id ?? null,
    cliente_id: cliente?.id ?? null,
    ...(contrato?.numero_contrato && { numero_contrato: contrato.numero_contrato }),
    tipo: contractType(sources),
    status: contrato?.status ?? 'aberto',
    data_inicio: values.data_inicio || null,
    data_fim: values.data_fim || null,
    data_vencimento: values.data_vencimento || null,
    valor_subtotal_centavos: amounts.subtotalCentavos,
    valor_desconto_centavos: amounts.descontoCentavos,
    valor_caucao_centavos: amounts.caucaoCentavos,
    valor_total_centavos: amounts.totalCentavos,
    observacoes: values.observacoes || null,
    itens: values.itens.map(itemBody),
    configuracoes_json: { ...contrato?.configuracoes_json, ...termsOf(values, sources.methods) },
  };
  // What was typed in reais has its share written too, as the printed contract has it.
  const caucaoPercentual =
    values.caucao.tipo === 'percentual' ? partOf(values.caucao).percentual : parseCommaDecimalText(depositShare(body));
  const filled = contractTemplateValues({ empresa, cliente, contrato: body, caucaoPercentual });
  return {
    ...body,
    texto_snapshot: modelo ? fillContractTemplate(modelo.texto_template, filled) : (contrato?.texto_snapshot ?? ''),
  };
}

/** Its model's, which nobody picks for a single contract. A saved one keeps it: its pieces may be with the customer. */
export function contractType({ modelo, contrato }: Pick<ContractSources, 'modelo' | 'contrato'>): string {
  return contrato?.tipo || modelo?.tipo || 'locacao';
}

function termsOf(values: ContractFormValues, methods: PaymentLists): ContratoConfiguracoes {
  const { desconto, caucao, recebeCaucao, recebimento, parcelas } = values;
  const rental = chosenMethod(methods.later, values.metodoLocacao);
  const deposit = recebeCaucao ? depositMethod(values, methods) : undefined;
  const discountTyped = partOf(desconto);
  const depositTyped = partOf(caucao);
  return {
    forma_pagamento: rental?.nome ?? null,
    forma_pagamento_codigo: rental?.codigo ?? null,
    forma_pagamento_id: rental?.id ?? null,
    forma_pagamento_locacao: rental?.nome ?? null,
    forma_pagamento_locacao_codigo: rental?.codigo ?? null,
    forma_pagamento_locacao_id: rental?.id ?? null,
    forma_pagamento_caucao: deposit?.nome ?? null,
    forma_pagamento_caucao_codigo: deposit?.codigo ?? null,
    forma_pagamento_caucao_id: deposit?.id ?? null,
    parcelas: recebimento === 'depois' ? parcelas : 1,
    tipo_desconto: desconto.tipo,
    desconto_percentual: desconto.tipo === 'percentual' ? discountTyped.percentual : null,
    desconto_valor_centavos: desconto.tipo === 'reais' ? discountTyped.centavos : null,
    tipo_caucao: caucao.tipo,
    caucao_percentual: caucao.tipo === 'percentual' ? depositTyped.percentual : null,
    caucao_valor_centavos: caucao.tipo === 'reais' ? depositTyped.centavos : null,
    incluir_termo_responsabilidade: values.incluirTermo,
  };
}

export function depositMethod({ metodoCaucao }: ContractFormValues, { deposit }: PaymentLists) {
  return metodoCaucao === null ? deposit[0] : chosenMethod(deposit, metodoCaucao);
}

function itemBody({ key, ...item }: ItemLine): ContratoPayload['itens'][number] {
  return {
    ...item,
    produto_nome: item.produto_nome || item.descricao || null,
    quantidade: Math.max(item.quantidade, 1),
    valor_unitario_centavos: Math.max(item.valor_unitario_centavos, 0),
    valor_total_centavos: Math.max(item.valor_total_centavos, 0),
    cor: item.cor || null,
    tamanho: item.tamanho || null,
    observacoes: item.observacoes || null,
  };
}

/** Whether the form has what a contract can't do without. What is wrong with the rest, `contractProblem` says. */
export function isContractComplete(values: ContractFormValues, sources: ContractSources): boolean {
  const { cliente, modelo, contrato, methods } = sources;
  return Boolean(
    cliente &&
      (modelo?.id || contrato?.modelo_id) &&
      chosenMethod(methods.later, values.metodoLocacao) &&
      (!values.recebeCaucao || depositMethod(values, methods)) &&
      (contractType(sources) !== 'locacao' || values.itens.length > 0),
  );
}

/** Title and description of the toast that refuses to save; null when nothing is wrong. */
export function contractProblem(values: ContractFormValues, tipo: string): [title: string, description: string] | null {
  const { itens } = values;
  const amounts = amountsOf(values);
  const isIncomplete = ({ produto_id, descricao, valor_unitario_centavos }: ItemLine) =>
    !produto_id && (!descricao.trim() || valor_unitario_centavos <= 0);
  if (itens.some(isIncomplete)) {
    return ['Adicional incompleto', 'Preencha descrição e valor do adicional antes de salvar o contrato.'];
  }
  if (tipo === 'locacao' && itens.length === 0) {
    return ['Adicione ao menos um item', 'Contratos de locação precisam ter pelo menos um item vinculado.'];
  }
  if (amounts.descontoCentavos > amounts.subtotalCentavos) {
    return ['Desconto inválido', 'O desconto não pode ser maior que o valor da locação.'];
  }
  if (amounts.caucaoCentavos > amounts.totalCentavos) {
    return ['Caução inválida', 'A caução não pode ser maior que o total final da locação.'];
  }
  return null;
}
