// The tax authority's tables, as far as a product's form offers them.

export const ORIGIN_OPTIONS = codeOptions([
  '0 - Nacional',
  '1 - Estrangeira (importação direta)',
  '2 - Estrangeira (adquirida no mercado interno)',
  '3 - Nacional c/ + 40% conteúdo estrangeiro',
  '4 - Nacional (produção básica)',
  '5 - Nacional c/ menos 40% conteúdo estrangeiro',
  '6 - Estrangeira (importação direta, sem similar)',
  '7 - Estrangeira (mercado interno, sem similar)',
  '8 - Nacional, mercadoria ou bem com Conteúdo de Importação superior a 70%',
]);

export const CSOSN_OPTIONS = codeOptions([
  '101 - Tributada com permissão de crédito',
  '102 - Tributada sem permissão de crédito',
  '103 - Isenção do ICMS para faixa de receita',
  '300 - Imune',
  '400 - Não tributada',
  '500 - ICMS cobrado por substituição tributária',
  '900 - Outros',
]);

export const ICMS_CST_OPTIONS = codeOptions([
  '00 - Tributada integralmente',
  '10 - Tributada e com cobrança do ICMS por ST',
  '20 - Com redução de base de cálculo',
  '30 - Isenta ou não tributada e com cobrança do ICMS por ST',
  '40 - Isenta',
  '41 - Não tributada',
  '50 - Suspensão',
  '51 - Diferimento',
  '60 - ICMS cobrado anteriormente por ST',
  '70 - Com redução de BC e cobrança do ICMS por ST',
  '90 - Outros',
]);

export const PIS_COFINS_CST_OPTIONS = codeOptions([
  '01 - Operação tributável (alíquota básica)',
  '02 - Operação tributável (alíquota diferenciada)',
  '03 - Operação tributável (quantidade vendida × alíquota por unidade)',
  '04 - Operação tributável (monofásica — alíquota zero)',
  '05 - Operação tributável (substituição tributária)',
  '06 - Operação tributável (alíquota zero)',
  '07 - Operação isenta da contribuição',
  '08 - Operação sem incidência da contribuição',
  '09 - Operação com suspensão da contribuição',
  '49 - Outras operações de saída',
  '99 - Outras operações',
]);

export const IPI_CST_OPTIONS = codeOptions([
  '00 - Entrada com recuperação de crédito',
  '01 - Entrada tributada com alíquota zero',
  '02 - Entrada isenta',
  '03 - Entrada não tributada',
  '04 - Entrada imune',
  '05 - Entrada com suspensão',
  '49 - Outras entradas',
  '50 - Saída tributada',
  '51 - Saída tributada com alíquota zero',
  '52 - Saída isenta',
  '53 - Saída não tributada',
  '54 - Saída imune',
  '55 - Saída com suspensão',
  '99 - Outras saídas',
]);

/** Each label begins with its code. */
function codeOptions(labels: string[]) {
  return labels.map((label) => ({ value: label.slice(0, label.indexOf(' ')), label }));
}
