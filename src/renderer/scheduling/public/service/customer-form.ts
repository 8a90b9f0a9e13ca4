import type { CheckedForm } from '../../../shell/form/use-form.ts';

export interface CustomerData {
  nome: string;
  whatsapp: string;
  observacoes: string;
}

export function checkCustomer({ nome, whatsapp, observacoes }: CustomerData): CheckedForm<CustomerData, CustomerData> {
  const body = { nome: nome.trim(), whatsapp: whatsapp.trim(), observacoes: observacoes.trim() };
  return {
    body,
    errors: {
      nome: body.nome ? null : 'Informe seu nome',
      whatsapp: body.whatsapp ? null : 'Informe seu número de WhatsApp',
    },
  };
}
