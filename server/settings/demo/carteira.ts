/*
 * Gives the market's demonstration wallet its contents: a started verification, an active online
 * payment method, a bank account, receipts and withdrawals. Dates are counted back from the moment
 * of filling, so the data looks recent whenever it is created. The account has to come before the
 * withdrawals, which refer to it.
 */
import { mercado } from '../../demo/empresas.ts';
import type { Store } from '../../frame/store.ts';
import { contasBancarias, recebimentos, saques } from '../records/carteira.ts';
import { formasPagamento, formasPagamentoEmpresa } from '../records/formas-pagamento.ts';
import { verificacoes } from '../records/verificacoes.ts';

const DAY = 24 * 60 * 60 * 1000;

/** The market takes payments online and has already withdrawn some of them. */
export function fillCarteira(store: Store): void {
  const company = store.company(mercado);
  const daysAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString();
  company.insert(verificacoes, { iniciado_em: daysAgo(90) });

  const pixOnline = formasPagamento.find(({ codigo }) => codigo === 'pix_online');
  company.insert(formasPagamentoEmpresa, {
    forma_pagamento_id: String(pixOnline?.id),
    ativo: true,
    taxa_mensal: null,
    taxa_mensal_tipo: 'percentual',
  });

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
  // In cents: 421,165 received less the 270,000 withdrawn below leaves 151,165, or R$ 1,511.65.
  // Keep the receipts above the withdrawals when changing either.
  for (const valor_centavos of [184_270, 96_515, 140_380]) company.insert(recebimentos, { valor_centavos });
  for (const [days, valor_centavos] of [
    [34, 120_000],
    [6, 150_000],
  ] as const) {
    const criado_em = daysAgo(days);
    // Holds the account's id and also the account record itself.
    company.insert(saques, { conta_bancaria_id: conta.id, conta_bancaria: conta, valor_centavos, criado_em });
  }
}
