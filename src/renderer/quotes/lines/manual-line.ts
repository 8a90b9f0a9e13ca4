/** A line for which nothing is registered, as it is typed. */
export interface ManualLineText {
  descricao: string;
  quantidade: string;
  /** In centavos. */
  preco: number | null;
  /** Its `codigo_tributacao_nacional`. */
  codigo: string;
}

export const blankManualLine: ManualLineText = { descricao: '', quantidade: '1', preco: null, codigo: '' };

export function isManualLineEntered({ descricao, preco, codigo }: ManualLineText): boolean {
  return descricao.trim() !== '' || Boolean(preco) || codigo !== '';
}

/** What the line lacks. `needsCode`: the shop bills services by NFS-e. */
export function manualLineErrors({ descricao, preco, codigo }: ManualLineText, needsCode: boolean) {
  return {
    ...(!descricao.trim() && { descricao: 'Informe a descrição.' }),
    ...(!preco && { preco: 'Informe o valor.' }),
    ...(needsCode && !/^\d{6}$/.test(codigo) && { codigo: MISSING_CODE }),
  };
}

export const MISSING_CODE = 'Obrigatório (6 dígitos) para emitir NFS-e em serviços manuais.';
