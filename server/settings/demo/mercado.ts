/*
 * Fills the demo market with card fees and an online wallet. fillCarteira switches on online
 * payment through acceptPixOnline, then stores one destination account, the payments received and
 * the withdrawals made to that account. Amounts are whole centavos, and the balance is not stored:
 * the wallet's routes derive it from these records.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { contasBancarias, recebimentos, saques } from '../records/carteira.ts';
import { formasPagamento, formasPagamentoEmpresa } from '../records/formas-pagamento.ts';
import { acceptPixOnline } from './pix-online.ts';

const DAY = 24 * 60 * 60 * 1000;
const FIVE_MINUTES = 5 * 60 * 1000;

/** What the market's card machine costs, in percent of each sale. */
export function setCardFees({ company }: DemoCompany): void {
  for (const [code, taxa_mensal] of Object.entries({ cartao_credito: 3.19, cartao_debito: 1.39 })) {
    // Both codes must stay in formasPagamento, where the id is looked up: cartao_credito gives
    // '3', cartao_debito '4'.
    const forma_pagamento_id = String(formasPagamento.find(({ codigo }) => codigo === code)?.id);
    company.insert(formasPagamentoEmpresa, {
      forma_pagamento_id,
      ativo: true,
      taxa_mensal,
      taxa_mensal_tipo: 'percentual',
    });
  }
}

/** The market takes payments online and has already withdrawn some of them. */
export function fillCarteira({ company }: DemoCompany): void {
  const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();
  acceptPixOnline({ company });

  const conta = company.insert(contasBancarias, {
    tipo_destino: 'pix',
    banco_codigo: '',
    banco_nome: '',
    agencia: '',
    conta_com_digito: '',
    tipo_conta: 'corrente',
    mesma_titularidade: true,
    nome_destinatario: 'Mercado Três Ipês',
    cpf_cnpj_destinatario: '90410827000166',
    chave_pix: 'contato@tresipes.exemplo.com.br',
    principal: true,
    status_validacao_gateway: 'valida',
    erro_validacao_gateway: null,
  });
  // These add up to 421,165 and the withdrawals below to 295,000, so 126,165 stay available.
  for (const valor_centavos of [184_270, 96_515, 140_380]) company.insert(recebimentos, { valor_centavos });
  for (const [days, valor_centavos] of [
    [34, 120_000],
    [6, 150_000],
    [FIVE_MINUTES / DAY, 25_000],
  ] as const) {
    // Even the newest withdrawal is five minutes old, past the minute that gatewayIsDone waits
    // for, so all of them read as concluded.
    const criado_em = daysAgo(days);
    company.insert(saques, { conta_bancaria_id: conta.id, conta_bancaria: conta, valor_centavos, criado_em });
  }
}
