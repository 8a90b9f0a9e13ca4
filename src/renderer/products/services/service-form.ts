import { toCentavos } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { Servico, ServicoPayload } from '../servico-record.ts';

export interface ServiceForm {
  nome: string;
  descricao: string;
  categoria_id: string;
  codigo_tributacao_nacional: string;
  precoCentavos: number | null;
  minutos: string;
}

export function serviceFormOf(servico: Servico | null): ServiceForm {
  return {
    nome: servico?.nome ?? '',
    descricao: servico?.descricao ?? '',
    categoria_id: servico?.categoria_id ?? '',
    codigo_tributacao_nacional: servico?.codigo_tributacao_nacional ?? '',
    precoCentavos: toCentavos(servico?.preco) || null,
    minutos: String(servico?.tempo_estimado_minutos || ''),
  };
}

export function checkService(form: ServiceForm): CheckedForm<ServiceForm, ServicoPayload> {
  const body = {
    nome: form.nome.trim(),
    descricao: form.descricao.trim() || null,
    preco: (form.precoCentavos ?? 0) / 100,
    categoria_id: form.categoria_id || null,
    tempo_estimado_minutos: Math.max(0, Math.trunc(finiteNumber(form.minutos))),
    codigo_tributacao_nacional: form.codigo_tributacao_nacional || null,
  };
  return {
    body,
    errors: {
      nome: body.nome ? null : 'O nome do serviço é obrigatório.',
      precoCentavos: body.preco > 0 ? null : 'O preço deve ser um valor válido maior que zero.',
    },
  };
}
