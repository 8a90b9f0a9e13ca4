import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { recebimentos } from '../../settings/records/carteira.ts';
import { paymentFormsOf } from '../../settings/resources/pagamentos.ts';
import { pixCode } from '../pix-code.ts';
import { qrCodePng } from '../qr-code-png.ts';
import { cobrancasPix } from '../records/cobrancas-pix.ts';

const ORIGINS = ['venda_pdv', 'comanda_faturamento', 'agendamento_faturamento'];

/** The gateway is in its test mode: no bank pays a charge, it is confirmed by hand. */
export const pagamentosPixResource: Resource = ({ routes }) => {
  routes.withBody<ChargeBody>().post('/pagamentos/checkout-online/pix', ({ company, body }) => {
    const { origem_tipo, origem_id, valor_centavos, cliente } = body;
    if (!paymentFormsOf(company).some(({ codigo, ativo }) => codigo === 'pix_online' && ativo)) {
      throw new Refusal(409, 'PIX_ONLINE_INATIVO', 'O Pix online não está ativo nesta empresa.');
    }
    if (!ORIGINS.includes(origem_tipo) || !origem_id) {
      throw new Refusal(400, 'ORIGEM_INVALIDA', 'Informe o que está sendo pago.');
    }
    if (!Number.isSafeInteger(valor_centavos) || valor_centavos <= 0) {
      throw new Refusal(400, 'VALOR_INVALIDO', 'Informe um valor maior que zero.');
    }
    if (!/^\d{11}$/.test(cliente?.cpf_cnpj)) throw new Refusal(400, 'CPF_INVALIDO', 'Informe o CPF do pagador.');

    const { id, status_pagamento } = company.insert(cobrancasPix, {
      valor_centavos,
      cliente_id: cliente.id ?? null,
      status_pagamento: 'pendente',
    });
    const pix_copia_cola = pixCode(id, valor_centavos);
    const pix_qr_code = qrCodePng(pix_copia_cola).toString('base64');
    return { gateway_payment_id: id, pix_qr_code, pix_copia_cola, sandbox_confirmavel: true, status_pagamento };
  });

  routes.post('/pagamentos/checkout-online/pix/:id/confirmar-sandbox', ({ company, params }) => {
    const { id, valor_centavos, status_pagamento } = company.get(cobrancasPix, params.id);
    if (status_pagamento === 'pago') return;
    company.update(cobrancasPix, id, { status_pagamento: 'pago' });
    company.insert(recebimentos, { valor_centavos });
  });

  routes.post('/pagamentos/checkout-online/pix/:id/verificar', ({ company, params }) => {
    const { id, valor_centavos, status_pagamento, cliente_id } = company.get(cobrancasPix, params.id);
    if (status_pagamento !== 'pago') return { status_pagamento };
    const payment = { metodo: 'pix_online', valor_centavos, troco_centavos: 0, externo_id: id };
    return { status_pagamento, pagamento_venda: { ...payment, ...(cliente_id && { cliente_id }) } };
  });
};

interface ChargeBody {
  origem_tipo: string;
  origem_id: string;
  origem_nome: string;
  valor_centavos: number;
  cliente: { id: string | null; nome: string; cpf_cnpj: string; telefone: string | null; email: string | null };
}
