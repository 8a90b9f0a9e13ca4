import { newId } from '../../data/new-id.ts';
import { finiteNumber, formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import { mergedRows } from '../../shell/form/merged-rows.ts';
import {
  type ContractAmounts,
  contractAmounts,
  contractTotalCentavos,
  depositShare,
  isContractDelivered,
  type PartialAmount,
  partialCentavos,
} from '../amount-rules.ts';
import {
  type Contrato,
  type ContratoItem,
  contractInstallments,
  rentalPaymentCode,
  type TipoValor,
} from '../contrato-record.ts';
import { isCredit } from './payment-lists.ts';

export interface ContractFormValues {
  data_inicio: string;
  data_fim: string;
  data_vencimento: string;
  itens: ItemLine[];
  /** When the price of the rental comes in; null until the user has said so. */
  recebimento: 'agora' | 'depois' | null;
  /** The id of a payment method. */
  metodoLocacao: string;
  parcelas: number;
  baseCentavos: number | null;
  desconto: TypedPart;
  recebeCaucao: boolean | null;
  caucao: TypedPart;
  /** Null for the first on offer. */
  metodoCaucao: string | null;
  observacoes: string;
  incluirTermo: boolean;
}

/** A discount or a deposit. What was typed in its other field stays. */
export interface TypedPart {
  tipo: TipoValor;
  percentual: string;
  centavos: number | null;
}

export interface ItemLine extends ContratoItem {
  /** Of a stored line its id. */
  key: string;
}

export function contractFormOf(contrato: Contrato | null | undefined): ContractFormValues {
  if (!contrato) return newContract;
  const terms = contrato.configuracoes_json;
  const { valor_subtotal_centavos: subtotal, valor_desconto_centavos, valor_caucao_centavos } = contrato;
  const itens = contrato.itens.map(lineOf);
  const { adicionaisCentavos } = contractAmounts({ baseCentavos: 0, itens, desconto: nothing, caucao: null });
  const total = contractTotalCentavos(subtotal, valor_desconto_centavos);
  const parcelas = contractInstallments(terms);
  const code = rentalPaymentCode(terms);
  const isReceivedNow = Boolean(code) && !isCredit(code) && parcelas === 1 && valor_caucao_centavos === 0;
  // A percentage that was typed before the user decided against a deposit stays too.
  const caucaoWhole = valor_caucao_centavos > 0 ? total : 0;
  // After the delivery the deposit stays as it was paid, whatever becomes of the price.
  const tipoCaucao = isContractDelivered(contrato) ? 'reais' : terms.tipo_caucao;
  const caucao = storedPart(tipoCaucao, terms.caucao_percentual, valor_caucao_centavos, caucaoWhole);
  return {
    data_inicio: dayOf(contrato.data_inicio),
    data_fim: dayOf(contrato.data_fim),
    data_vencimento: dayOf(contrato.data_vencimento),
    itens,
    recebimento: isReceivedNow ? 'agora' : 'depois',
    metodoLocacao: String(terms.forma_pagamento_locacao_id || terms.forma_pagamento_id || ''),
    parcelas,
    baseCentavos: Math.max(subtotal - adicionaisCentavos, 0),
    desconto: storedPart(terms.tipo_desconto, terms.desconto_percentual, valor_desconto_centavos, subtotal),
    recebeCaucao: valor_caucao_centavos > 0,
    caucao: caucao.percentual === '0' ? { ...caucao, percentual: depositShare(contrato) } : caucao,
    metodoCaucao: String(terms.forma_pagamento_caucao_id || ''),
    observacoes: contrato.observacoes ?? '',
    incluirTermo: terms.incluir_termo_responsabilidade === true,
  };
}

const zero: TypedPart = { tipo: 'reais', percentual: '0', centavos: 0 };
const nothing: PartialAmount = { tipo: 'reais', percentual: 0, centavos: 0 };

const newContract: ContractFormValues = {
  data_inicio: '',
  data_fim: '',
  data_vencimento: '',
  itens: [],
  recebimento: null,
  metodoLocacao: '',
  parcelas: 1,
  baseCentavos: 0,
  desconto: zero,
  recebeCaucao: null,
  caucao: zero,
  metodoCaucao: null,
  observacoes: '',
  incluirTermo: false,
};

/** A percentage that doesn't give the stored amount would change it on an untouched save: the amount itself shows then. */
function storedPart(
  tipo: TipoValor | null | undefined,
  percentual: unknown,
  centavos: number,
  wholeCentavos: number,
): TypedPart {
  const percent = Math.max(finiteNumber(percentual), 0);
  const given = partialCentavos(wholeCentavos, { tipo: 'percentual', percentual: percent, centavos });
  const isPercent = tipo === 'percentual' && Math.min(given, wholeCentavos) === centavos;
  return { tipo: isPercent ? 'percentual' : 'reais', percentual: formatTrimmedDecimal(percent), centavos };
}

/** An extra charge goes by its description, which can be changed. */
function lineOf(item: ContratoItem): ItemLine {
  return { ...item, produto_nome: item.produto_id ? item.produto_nome : null, key: item.id ?? newId() };
}

/** For a contract that somebody else has changed while the form was open. */
export function withNewItems(
  { itens }: Partial<ContractFormValues>,
  typed: ContractFormValues,
  read: ContractFormValues,
): Partial<ContractFormValues> {
  return itens ? { itens: mergedRows(read.itens, typed.itens, itens, ({ key }) => key) } : {};
}

export function dayOf(date: string | null): string {
  return (date ?? '').slice(0, 'yyyy-mm-dd'.length);
}

export function amountsOf(values: ContractFormValues): ContractAmounts {
  return contractAmounts({
    baseCentavos: values.baseCentavos ?? 0,
    itens: values.itens,
    desconto: partOf(values.desconto),
    caucao: values.recebeCaucao ? partOf(values.caucao) : null,
  });
}

export function partOf({ tipo, percentual, centavos }: TypedPart): PartialAmount {
  return { tipo, percentual: parseCommaDecimalText(percentual), centavos: centavos ?? 0 };
}

export function productLine(
  product: { id: string; nome: string; cor?: string | null; tamanho?: string | null },
  quantity: number,
): ItemLine {
  const { id, nome, cor, tamanho } = product;
  return {
    ...emptyLine(),
    produto_id: String(id),
    produto_nome: nome,
    descricao: nome,
    quantidade: Math.max(Math.trunc(quantity), 1),
    cor: cor || null,
    tamanho: tamanho || null,
  };
}

/** An extra charge, until it has a product. */
export function emptyLine(): ItemLine {
  return {
    key: newId(),
    produto_id: null,
    produto_nome: null,
    descricao: '',
    quantidade: 1,
    valor_unitario_centavos: 0,
    valor_total_centavos: 0,
    cor: null,
    tamanho: null,
    observacoes: null,
  };
}
