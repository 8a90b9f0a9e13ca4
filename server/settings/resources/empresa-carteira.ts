/*
 * Serves the wallet: balance, destination accounts and withdrawals. balanceOf sums payments and
 * withdrawals on each request, and withdrawalsOf tells from a withdrawal's age whether it is done.
 * Account writes pass through checkPixKey, whose verdict is stored with the account and later
 * decides whether a withdrawal to it is accepted. Each route demands empresa:config_carteira,
 * either directly or through walletOf.
 */
import { onlyDigits } from '../../../src/renderer/data/digits.ts';
import type { NewRecord } from '../../frame/record-kind.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { gatewayIsDone } from '../payment-gateway.ts';
import { type ContaBancaria, contasBancarias, recebimentos, saques } from '../records/carteira.ts';
import { empresas } from '../records/empresas.ts';

const SAQUE_MINIMO_CENTAVOS = 1000;

export const empresaCarteiraResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/empresa/carteira/resumo', (call) => balanceOf(walletOf(call)));
  // Needs no work of its own, since the balance is computed afresh each time.
  routes.post('/empresa/carteira/resumo/sincronizar', (call) => balanceOf(walletOf(call)));

  routes.get('/empresa/carteira/contas-bancarias', (call) => walletOf(call).list(contasBancarias));

  routes.withBody<ContaBody>().post('/empresa/carteira/contas-bancarias', ({ caller, company, body }) => {
    caller.demandPermission('empresa:config_carteira');
    // Counted before the insert, so an account becomes the main one only if there is no other.
    const principal = company.count(contasBancarias) === 0;
    // The computed fields follow body so that they override the same keys in it.
    return company.insert(contasBancarias, { ...body, principal, ...checkPixKey(company, body) });
  });

  routes.withBody<ContaBody>().patch('/empresa/carteira/contas-bancarias/:id', ({ caller, company, params, body }) => {
    caller.demandPermission('empresa:config_carteira');
    // checkPixKey needs the merged account: a patch with chave_pix alone lacks tipo_destino, so it
    // would pass for a non-Pix account and be marked 'valida'.
    const account = { ...company.get(contasBancarias, params.id), ...body };
    return company.update(contasBancarias, params.id, { ...body, ...checkPixKey(company, account) });
  });

  routes.delete('/empresa/carteira/contas-bancarias/:id', ({ caller, company, params }) => {
    caller.demandPermission('empresa:config_carteira');
    company.remove(contasBancarias, params.id);
  });

  routes.get('/empresa/carteira/saques', (call) => withdrawalsOf(walletOf(call)));

  routes
    .withBody<SaqueBody>()
    .post('/empresa/carteira/saques', ({ caller, company, body: { conta_bancaria_id, valor_centavos } }) => {
      caller.demandPermission('empresa:config_carteira');
      const conta_bancaria = company.get(contasBancarias, conta_bancaria_id);
      if (conta_bancaria.status_validacao_gateway === 'invalida') {
        throw new Refusal(409, 'CONTA_INVALIDA', 'Revise a conta de destino antes de solicitar o saque.');
      }
      // isInteger also turns away fractions and numbers sent as text; exactly 1000 is accepted.
      if (!Number.isInteger(valor_centavos) || valor_centavos < SAQUE_MINIMO_CENTAVOS) {
        throw new Refusal(400, 'VALOR_ABAIXO_DO_MINIMO', 'O valor está abaixo do saque mínimo.');
      }
      // Withdrawals still in progress already lower this balance, so the same money can't be asked
      // for twice.
      if (valor_centavos > balanceOf(company).saldo_disponivel_centavos) {
        throw new Refusal(409, 'SALDO_INSUFICIENTE', 'O saldo disponível não cobre este saque.');
      }
      return company.insert(saques, { conta_bancaria_id, conta_bancaria, valor_centavos });
    });

  /** The gateway pays out to Pix keys of the company alone. */
  function checkPixKey(company: Records, { tipo_destino, chave_pix = '' }: Partial<ContaBancaria>) {
    const { cnpj, email, telefone } = everything.get(empresas, String(company.companyId));
    // The phone counts with and without its country code: +55 11 5550-1234 gives 551155501234 and
    // 1155501234. Dropping empty values keeps a blank field from matching a key without digits.
    const ownKeys = [email, ...[cnpj, telefone, telefone.replace(/^\+55/, '')].map(onlyDigits)].filter(Boolean);
    // A key with an @ is compared as text, upper and lower case included; from others only the
    // digits count, so punctuation doesn't matter.
    const isOwn = ownKeys.includes(chave_pix.includes('@') ? chave_pix.trim() : onlyDigits(chave_pix));
    const status_validacao_gateway: ContaBancaria['status_validacao_gateway'] =
      tipo_destino !== 'pix' || isOwn ? 'valida' : 'invalida';
    const erro = 'A chave Pix precisa ser o CNPJ, o e-mail ou o telefone da empresa.';
    return { status_validacao_gateway, erro_validacao_gateway: status_validacao_gateway === 'valida' ? null : erro };
  }
};

/** The company's records, for those who may see its wallet. */
function walletOf({ caller, company }: LoggedInCall): Records {
  caller.demandPermission('empresa:config_carteira');
  return company;
}

/**
 * With 5000 received, 2000 withdrawn long ago and 1000 just now, 2000 are available, 1000 in
 * progress and 2000 paid out.
 */
function balanceOf(company: Records) {
  const received = sum(company.list(recebimentos));
  const asked = withdrawalsOf(company);
  const paidOut = sum(asked.filter(({ status }) => status === 'concluido'));
  return {
    saldo_disponivel_centavos: received - sum(asked),
    saldo_em_saque_centavos: sum(asked) - paidOut,
    saldo_sacado_centavos: paidOut,
    saque_minimo_centavos: SAQUE_MINIMO_CENTAVOS,
  };
}

/** The latest first. */
function withdrawalsOf(company: Records) {
  // The status is added on reading, so a withdrawal goes from 'processando' to 'concluido' after a
  // minute without any write.
  return company
    .list(saques, { sort: '-criado_em' })
    .map((saque) => ({ ...saque, status: gatewayIsDone(saque.criado_em) ? 'concluido' : 'processando' }));
}

function sum(amounts: { valor_centavos: number }[]): number {
  return amounts.reduce((total, { valor_centavos }) => total + valor_centavos, 0);
}

/**
 * Leaves out the fields that the routes set themselves.
 */
type ContaBody = Omit<NewRecord<ContaBancaria>, 'principal' | 'status_validacao_gateway' | 'erro_validacao_gateway'>;

interface SaqueBody {
  conta_bancaria_id: string;
  valor_centavos: number;
}
