import {
  isPreparationOpen,
  PREPARATION_PRINT_MODES,
  PREPARATION_STATUSES,
  type PreparationStatus,
  preparationStatusTimestamps,
} from '../../../src/renderer/comandas/preparo-record.ts';
import { pedidosDelivery } from '../../delivery/records/pedidos-delivery.ts';
import { beginScheduledOrders } from '../../delivery/scheduled-orders.ts';
import { formFields } from '../../frame/form-fields.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { tellUnits } from '../live-messages.ts';
import { movePreparation } from '../preparation.ts';
import { comandas } from '../records/comandas.ts';
import { preparationStations } from '../records/estacoes-preparo.ts';
import { type ItemPreparo, itensPreparo } from '../records/itens-preparo.ts';
import { preparationSettings, preparoConfiguracoes } from '../records/preparo-configuracoes.ts';

export const itensPreparoResource: Resource = ({ routes, store, channels }) => {
  routes.get('/itens-preparo', ({ company, query }) => {
    const { destino, status_preparo, origem, comanda_id, delivery_pedido_id, board, historico, dias } = query;
    const where = { destino, origem, comanda_id, delivery_pedido_id, excluido: false } as Partial<ItemPreparo>;
    const list = (wanted: string | readonly string[] | undefined) =>
      company
        .list(itensPreparo, { where: { ...where, status_preparo: wanted }, sort: 'solicitado_em' })
        .map(preparationReader(company));

    if (board === 'true') {
      beginScheduledOrders(store, channels, String(company.companyId));
      const yesterday = new Date(Date.now() - DAY).toISOString();
      return list(openStatuses).filter(({ solicitado_em }) => solicitado_em > yesterday);
    }
    if (historico !== 'true') return list(status_preparo || undefined);
    const days = Math.min(90, Math.max(1, Number(dias) || 7));
    const from = new Date(Date.now() - days * DAY).toISOString();
    return list(['entregue', 'cancelado'])
      .filter((item) => endOf(item) >= from)
      .sort((a, b) => endOf(b).localeCompare(endOf(a)));
  });

  routes.get('/itens-preparo/:id', ({ company, params }) => preparationReader(company)(getUnit(company, params.id)));

  routes.withBody<UnitBody>().post('/itens-preparo', ({ caller, company, body, now }) => {
    const descricao = String(body.descricao ?? '').trim();
    if (!descricao) throw new Refusal(400, 'DADOS_INVALIDOS', 'Descrição é obrigatória.');
    demandStation(company, body.destino);
    const status_preparo = demandStatus(body.status_preparo ?? 'pendente');
    const { id, offline_id } = body;
    const item = company.insert(itensPreparo, {
      ...blank,
      ...formFields(blank, body),
      id: id || offline_id,
      offline_id,
      usuario_id: caller.ownerId,
      destino: body.destino,
      descricao,
      quantidade: Math.max(1, Number(body.quantidade) || 1),
      status_preparo,
      solicitado_em: now,
      ...preparationStatusTimestamps(status_preparo, body, now),
    });
    tellUnits(channels, company, 'novo_item_preparo', [item]);
    return preparationReader(company)(item);
  });

  routes
    .withBody<Partial<Pick<UnitBody, 'destino' | 'quantidade' | 'observacoes'>>>()
    .put('/itens-preparo/:id', ({ company, params, body }) => {
      const before = getUnit(company, params.id);
      if (body.destino !== undefined) demandStation(company, body.destino);
      const item = company.update(itensPreparo, before.id, {
        destino: body.destino ?? before.destino,
        quantidade: body.quantidade ?? before.quantidade,
        observacoes: body.observacoes ?? before.observacoes,
      });
      tellUnits(channels, company, 'item_atualizado', [item]);
      return preparationReader(company)(item);
    });

  routes.delete('/itens-preparo/:id', ({ company, params }) => {
    const { id } = getUnit(company, params.id);
    tellUnits(channels, company, 'item_atualizado', [company.update(itensPreparo, id, { excluido: true })]);
    return { ok: true };
  });

  routes.withBody<{ status_preparo: string }>().patch('/itens-preparo/:id/status', (call) => {
    const { company, params, body } = call;
    const item = movePreparation(call, getUnit(company, params.id).id, demandStatus(body.status_preparo));
    tellUnits(channels, company, 'item_atualizado', [item]);
    return preparationReader(company)(item);
  });

  routes.post('/itens-preparo/finalizar-todos', (call) => {
    const { company } = call;
    const open = company.list(itensPreparo, { where: { excluido: false, status_preparo: openStatuses } });
    const done = open.map(({ id }) => movePreparation(call, id, 'entregue'));
    tellUnits(channels, company, 'item_atualizado', done);
    return { mensagem: done.length === 1 ? '1 item finalizado.' : `${done.length} itens finalizados.` };
  });

  routes.get('/itens-preparo/configuracoes', ({ company }) => preparationSettings(company));

  routes.withBody<SettingsBody>().put('/itens-preparo/configuracoes', ({ company, body }) => {
    const { id, modo_impressao_pedido } = preparationSettings(company);
    const asked = PREPARATION_PRINT_MODES.find((mode) => mode === body.modo_impressao_pedido);
    return company.update(preparoConfiguracoes, id, {
      iniciar_preparo_automatico: body.iniciar_preparo_automatico ?? {},
      modo_impressao_pedido: asked ?? modo_impressao_pedido,
    });
  });
};

/** Reads preparation items as they are answered: with the number of their comanda or delivery order. */
export function preparationReader(company: Records) {
  const numbers = new Map<string, string | number | undefined>();
  const numberOf = (id: string | null, read: (id: string) => string | number | undefined) => {
    if (id && !numbers.has(id)) numbers.set(id, read(id));
    return numbers.get(id ?? '') ?? null;
  };
  return (item: ItemPreparo) => ({
    ...item,
    comanda_numero: numberOf(item.comanda_id, (id) => company.find(comandas, id)?.numero),
    numero_pedido: numberOf(item.delivery_pedido_id, (id) => company.find(pedidosDelivery, id)?.numero_pedido),
  });
}

function getUnit(company: Records, id: string): ItemPreparo {
  const item = company.get(itensPreparo, id);
  if (item.excluido) throw new Refusal(404, 'NAO_ENCONTRADO', 'Item de preparo não encontrado.');
  return item;
}

function demandStation(company: Records, destino: unknown): void {
  if (preparationStations(company).some(({ codigo, ativo }) => ativo && codigo === destino)) return;
  throw new Refusal(400, 'DESTINO_INVALIDO', 'Destino inválido.');
}

function demandStatus(status: unknown): PreparationStatus {
  const known = PREPARATION_STATUSES.find((one) => one === status);
  if (!known) throw new Refusal(400, 'STATUS_INVALIDO', 'Status de preparo inválido.');
  return known;
}

function endOf({ entregue_em, cancelado_em, atualizado_em }: ItemPreparo): string {
  return entregue_em ?? cancelado_em ?? atualizado_em;
}

const openStatuses = PREPARATION_STATUSES.filter(isPreparationOpen);

const blank = {
  origem: 'comanda',
  canal_snapshot: null,
  comanda_id: null,
  comanda_item_id: null,
  delivery_pedido_id: null,
  delivery_item_id: null,
  produto_id: null,
  lote_pedido_id: null,
  categoria_id: null,
  categoria_nome_snapshot: null,
  quantidade_original: null,
  observacoes: null,
  lancado_por_nome: null,
  agrupador_origem: null,
  mesa_numero_snapshot: null,
  cliente_nome_snapshot: null,
  tempo_preparo_minutos: null,
} as const;

const DAY = 24 * 60 * 60 * 1000;

/** A station that made the item without a connection sends its whole row. */
type UnitBody = Pick<ItemPreparo, 'descricao' | 'destino'> & Partial<ItemPreparo>;

interface SettingsBody {
  /** By the stations' codes. */
  iniciar_preparo_automatico?: Record<string, boolean>;
  modo_impressao_pedido?: string;
}
