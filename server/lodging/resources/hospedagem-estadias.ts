import { saoPauloDay, todayAfterNight, todaySaoPaulo } from '../../../src/renderer/data/days.ts';
import type { PermissionCode } from '../../../src/renderer/data/session/permission-code.ts';
import { clientes } from '../../customers/records/clientes.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { LoggedInCall, Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { demandOwnerPassword, type OwnerConsent } from '../../shell/owner-password.ts';
import { postRentDue, rentMonthFrom } from '../monthly-rent.ts';
import { type Estadia, estadias, itensEstadia } from '../records/estadias.ts';
import { quartos } from '../records/quartos.ts';
import { isUnbilled } from '../reopen-stay.ts';
import { demandEmptyRoom, demandRoom } from '../room-availability.ts';
import { billStay, type StayPayment } from '../stay-billing.ts';
import { openStay } from '../stay-opening.ts';
import { lineReader, openLines, shownLines, stayReader } from '../stay-reader.ts';

export const hospedagemEstadiasResource: Resource = ({ routes, store: { everything } }) => {
  routes.get('/hospedagem/estadias/historico', ({ company, now, query: { data_inicio, data_fim } }) =>
    company
      .list(estadias, {
        where: { status: 'fechada', data_fechamento: daysInBrazil(data_inicio, data_fim) },
        sort: '-data_fechamento',
      })
      .map(stayReader({ company, now })),
  );

  routes.get('/hospedagem/estadias/:id', (call) => {
    const estadia = postRentDue(call, call.company.get(estadias, call.params.id));
    return { ...stayReader(call)(estadia), itens: shownLines(call.company, estadia).map(lineReader) };
  });

  routes.withBody<DirectCheckIn>().post('/hospedagem/estadias/checkin-direto', (call) => {
    const { caller, company, now, body } = call;
    caller.demandPermission('hospedagem:criar');
    const { quarto_id, cliente_id, checkin_previsto, valor_centavos = 0, observacoes } = body;
    company.get(quartos, quarto_id);
    company.get(clientes, cliente_id);
    demandEmptyRoom(company, quarto_id);
    demandRoom(call, { quarto_id, entrada: todayAfterNight(new Date(now)), saida: null });
    return openStay(call, {
      ...{ tipo: 'mensal', quarto_id, cliente_id, valor_centavos },
      checkin_previsto: checkin_previsto ?? `${todaySaoPaulo(new Date(now))}T14:00:00`,
      checkout_previsto: null,
      observacoes: observacoes?.trim() || null,
      sinal_centavos: 0,
    });
  });

  routes.withBody<StayChanges>().put('/hospedagem/estadias/:id', (call) => {
    const { company, now, params, body } = call;
    const estadia = getOpen(call, params.id, 'hospedagem:atualizar');
    const { cliente_id, cliente_nome, checkin_previsto, checkout_previsto, observacoes } = body;
    if (cliente_id) company.get(clientes, cliente_id);
    const entrada = checkin_previsto ?? saoPauloDay(estadia.criado_em);
    if (checkout_previsto && checkout_previsto.slice(0, 10) < entrada.slice(0, 10)) {
      throw new Refusal(400, 'PERIODO_INVALIDO', 'A saída prevista não pode ser antes do check-in.');
    }
    const { quarto_id, id } = estadia;
    const today = todaySaoPaulo(new Date(now));
    demandRoom(call, { quarto_id, entrada: today, saida: checkout_previsto, exceptId: id });
    const changes = { cliente_id, cliente_nome, checkin_previsto, checkout_previsto, observacoes };
    return company.update(estadias, id, { ...changes, mensalidade_mes: rentMonthFrom(call, estadia, entrada) });
  });

  routes.withBody<NewLine>().post('/hospedagem/estadias/:id/itens', (call) => {
    const { id } = getOpen(call, call.params.id, 'hospedagem:itens_adicionar');
    const { produto_id = null, descricao, quantidade, valor_unitario_centavos, peso_kg } = call.body;
    if (!descricao?.trim()) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe a descrição do item.');
    const line = { produto_id, descricao, quantidade, valor_unitario_centavos, peso_kg };
    return lineReader(call.company.insert(itensEstadia, { ...line, estadia_id: id, venda_id: null }));
  });

  routes.delete('/hospedagem/estadias/:id/itens/:itemId', (call) => {
    const { id } = getOpen(call, call.params.id, 'hospedagem:itens_remover');
    const line = call.company.get(itensEstadia, call.params.itemId);
    if (line.estadia_id !== id || line.venda_id) throw new Refusal(404, 'NAO_ENCONTRADO', 'Registro não encontrado.');
    call.company.remove(itensEstadia, line.id);
  });

  /** An empty account makes no sale. After the closing, this charges what a cancelled sale has left to be paid. */
  routes.withBody<BillingBody>().post('/hospedagem/estadias/:id/fechar', (call) => {
    const { company, now, params, body } = call;
    const payment = body.pagamentos?.[0];
    const left = company.get(estadias, params.id);
    if (left.status === 'fechada' && openLines(company, left).length > 0) return billAfterClosing(call, left, payment);
    const estadia = getOpen(call, params.id, 'hospedagem:fechar');
    const isEmpty = !payment && openLines(company, estadia).length === 0;
    const venda = isEmpty ? null : billStay(call, estadia, payment);
    const venda_id = venda?.id ?? null;
    company.update(estadias, estadia.id, { status: 'fechada', venda_id, data_fechamento: now });
    return { venda_id, numero_venda: venda?.numero_venda ?? null };
  });

  /** The guest stays, with an empty account. */
  routes.withBody<BillingBody>().post('/hospedagem/estadias/:id/faturar-mes', (call) => {
    const estadia = getOpen(call, call.params.id, 'hospedagem:fechar');
    if (estadia.tipo !== 'mensal') {
      throw new Refusal(409, 'ESTADIA_POR_PERIODO', 'Só estadias mensais são faturadas por mês.');
    }
    const { id: venda_id, numero_venda } = billStay(call, estadia, call.body.pagamentos?.[0]);
    return { venda_id, numero_venda };
  });

  routes.withBody<OwnerConsent>().post('/hospedagem/estadias/:id/cancelar', (call) => {
    const estadia = getOpen(call, call.params.id, 'hospedagem:cancelar');
    demandOwnerPassword(everything, call.caller, call.body.senha_proprietario);
    call.company.update(estadias, estadia.id, { status: 'cancelada', data_fechamento: call.now });
  });
};

interface DirectCheckIn {
  quarto_id: string;
  cliente_id: string;
  tipo: 'mensal';
  checkin_previsto?: string;
  valor_centavos?: number;
  observacoes?: string;
}

type StayChanges = Pick<
  Estadia,
  'cliente_id' | 'cliente_nome' | 'checkin_previsto' | 'checkout_previsto' | 'observacoes'
>;

interface NewLine {
  produto_id?: string;
  descricao: string;
  quantidade: number;
  valor_unitario_centavos: number;
  peso_kg?: number;
}

interface BillingBody {
  pagamentos?: StayPayment[];
}

function billAfterClosing(call: LoggedInCall, estadia: Estadia, payment: StayPayment | undefined) {
  call.caller.demandPermission('hospedagem:fechar');
  const { id: venda_id, numero_venda } = billStay(call, estadia, payment);
  // A month that is charged anew doesn't take the place of the closing sale.
  if (isUnbilled(call.company, estadia)) call.company.update(estadias, estadia.id, { venda_id });
  return { venda_id, numero_venda };
}

function getOpen(call: LoggedInCall, id: string, permission: PermissionCode): Estadia {
  call.caller.demandPermission(permission);
  const estadia = call.company.get(estadias, id);
  if (estadia.status !== 'aberta') throw new Refusal(409, 'ESTADIA_ENCERRADA', 'Esta estadia já foi encerrada.');
  return postRentDue(call, estadia);
}
