import { toCentavos } from '../../data/money.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { Combo, ComboPayload } from '../combo-record.ts';

export interface ComboForm {
  nome: string;
  descricao: string;
  /** Centavos; null while the field is empty. */
  preco: number | null;
  ativo: boolean;
  delivery: boolean;
  url_imagem: string | null;
}

export function comboFormOf(combo: Combo | undefined): ComboForm {
  if (!combo) return { nome: '', descricao: '', preco: null, ativo: true, delivery: false, url_imagem: null };
  const { nome, descricao, preco, ativo, delivery, url_imagem } = combo;
  return { nome, descricao: descricao ?? '', preco: toCentavos(preco), ativo, delivery, url_imagem };
}

/** The composition is the items editor's: the form never sends it. */
export function checkCombo(form: ComboForm): CheckedForm<ComboForm, Omit<ComboPayload, 'itens'>> {
  const body = {
    ...form,
    nome: form.nome.trim(),
    descricao: form.descricao.trim() || null,
    preco: (form.preco ?? 0) / 100,
  };
  return {
    body,
    errors: {
      nome: body.nome ? null : 'Informe o nome do combo.',
      preco: body.preco < 0 ? 'Informe um preco valido para o combo.' : null,
    },
  };
}
