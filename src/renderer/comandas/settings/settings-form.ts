import { finiteNumber, formatTrimmedDecimal, parseCommaDecimalText } from '../../data/numbers.ts';
import type { CheckedForm } from '../../shell/form/use-form.ts';
import type { ComandasConfiguracoesPayload } from '../comandas-configuracoes-record.ts';

export interface SettingsForm
  extends Omit<ComandasConfiguracoesPayload, 'couvert_valor_centavos' | 'taxa_servico_percentual'> {
  couvert_valor_centavos: number | null;
  taxa_servico_percentual: string;
}

export function settingsFormOf(settings: Partial<ComandasConfiguracoesPayload> = {}): SettingsForm {
  return {
    habilitar_couvert: Boolean(settings.habilitar_couvert),
    couvert_valor_centavos: finiteNumber(settings.couvert_valor_centavos),
    habilitar_taxa_servico: Boolean(settings.habilitar_taxa_servico),
    taxa_servico_percentual: formatTrimmedDecimal(finiteNumber(settings.taxa_servico_percentual, 10)),
    enviar_para_cozinha: Boolean(settings.enviar_para_cozinha ?? true),
    pedidos_digital_habilitado: Boolean(settings.pedidos_digital_habilitado),
    habilitar_brinde: Boolean(settings.habilitar_brinde ?? true),
    mostrar_status_pedido_cliente: Boolean(settings.mostrar_status_pedido_cliente),
    travar_mesa_ao_imprimir: Boolean(settings.travar_mesa_ao_imprimir),
  };
}

/** All nine settings travel, those of hidden controls as they stand. */
export function checkSettings(form: SettingsForm): CheckedForm<SettingsForm, ComandasConfiguracoesPayload> {
  const body = {
    ...form,
    couvert_valor_centavos: form.couvert_valor_centavos ?? 0,
    taxa_servico_percentual: parseCommaDecimalText(form.taxa_servico_percentual),
  };
  return { body, errors: {} };
}
