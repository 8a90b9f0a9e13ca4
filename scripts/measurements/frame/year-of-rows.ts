import { bar } from '../../../server/demo/empresas.ts';
import { createServer } from '../../../server/server.ts';
import type { OfflineRow } from '../../../src/ipc/sync-bridge.ts';
import { logIn } from '../../../testing/server-session.ts';

export interface YearOfRows {
  companyId: string;
  ownerId: string;
  tables: Record<string, OfflineRow[]>;
}

/**
 * What a station has gathered after a year in a large shop that also keeps comandas: 10,000 products, 60,000 sales of two items
 * and 15,000 comandas of four. The rows have the fields that the server sends.
 */
export async function yearOfRows(): Promise<YearOfRows> {
  const sent = await rowsOfServer();
  const like = (table: string, length: number, changes: (index: number) => OfflineRow): OfflineRow[] => {
    const [sample] = sent[table] ?? [];
    return Array.from({ length }, (_, index) => ({ ...sample, ...changes(index) }));
  };
  const produtos = like('produtos', PRODUCTS, (index) => ({
    id: `produto-${index}`,
    nome: `Produto ${index} da prateleira ${index % 83}`,
    codigo: String(index),
    codigo_barras: String(7_890_000_000_000 + index),
    estoque: 1000,
    gera_preparo: index % 4 === 0,
    destino_preparo: 'cozinha',
  }));
  const isOnCredit = (sale: number) => sale % 20 === 0;
  /** Every tenth credit sale has not been paid yet. */
  const isOwed = (sale: number) => sale % 200 === 0;
  const saleTime = (sale: number) => timeAgo((SALES - sale) * (YEAR / SALES));
  const comandaTime = (comanda: number) => timeAgo((COMANDAS - comanda) * (YEAR / COMANDAS));
  const isOpen = (comanda: number) => comanda >= COMANDAS - 30;

  return {
    companyId: bar,
    ownerId: String(sent.vendas?.[0]?.usuario_id),
    tables: {
      ...sent,
      produtos,
      clientes: like('clientes', CUSTOMERS, (index) => ({
        id: `cliente-${index}`,
        nome: `Cliente ${index}`,
        nome_fantasia: null,
        saldo_credito_centavos: 100_000,
      })),
      clientes_enderecos: like('clientes_enderecos', CUSTOMERS, (index) => ({
        id: `endereco-${index}`,
        cliente_id: `cliente-${index}`,
      })),
      vendas: like('vendas', SALES, (index) => ({
        id: `venda-${index}`,
        numero_venda: String(index),
        cliente_id: isOnCredit(index) ? `cliente-${index % CUSTOMERS}` : null,
        total_centavos: 2000,
        status: 'concluida',
        offline_id: null,
        comanda_id: null,
        criado_em: saleTime(index),
        atualizado_em: saleTime(index),
      })),
      itens_venda: like('itens_venda', 2 * SALES, (index) => ({
        id: `item-venda-${index}`,
        venda_id: `venda-${index >> 1}`,
        produto_id: `produto-${index % PRODUCTS}`,
        total_centavos: 1000,
      })),
      usuario_pagamentos_venda: like('usuario_pagamentos_venda', SALES, (index) => ({
        id: `pagamento-${index}`,
        venda_id: `venda-${index}`,
        metodo: isOnCredit(index) ? 'prazo' : 'dinheiro',
        valor_centavos: 2000,
        recebido_centavos: isOwed(index) ? 0 : 2000,
        prazo_pagamento: isOnCredit(index) ? saleTime(index).slice(0, 10) : null,
        metadados: {},
        criado_em: saleTime(index),
      })),
      pagamento_status: like('pagamento_status', SALES, (index) => ({
        id: `status-${index}`,
        pagamento_id: `pagamento-${index}`,
        status: isOwed(index) ? 'pendente' : 'aprovado',
        criado_em: saleTime(index),
      })),
      movimentos_estoque: like('movimentos_estoque', SALES, (index) => ({
        id: `movimento-${index}`,
        produto_id: `produto-${index % PRODUCTS}`,
        criado_em: saleTime(index),
      })),
      comandas: like('comandas', COMANDAS, (index) => ({
        id: `comanda-${index}`,
        numero: String(index),
        status: isOpen(index) ? 'aberta' : 'fechada',
        cartao_comanda_id: null,
        soma_paga_parcial_centavos: 0,
        data_abertura: comandaTime(index),
        data_fechamento: isOpen(index) ? null : comandaTime(index),
        criado_em: comandaTime(index),
      })),
      itens_comanda: like('itens_comanda', 4 * COMANDAS, (index) => ({
        id: `item-comanda-${index}`,
        comanda_id: `comanda-${index >> 2}`,
        produto_id: `produto-${index % PRODUCTS}`,
        status: 'entregue',
        criado_em: comandaTime(index >> 2),
      })),
      itens_preparo: like('itens_preparo', 4 * COMANDAS, (index) => ({
        id: `unidade-${index}`,
        origem: 'comanda',
        comanda_id: `comanda-${index >> 2}`,
        comanda_item_id: `item-comanda-${index}`,
        produto_id: `produto-${index % PRODUCTS}`,
        status_preparo: isOpen(index >> 2) ? 'preparando' : 'entregue',
        solicitado_em: comandaTime(index >> 2),
        entregue_em: isOpen(index >> 2) ? null : comandaTime(index >> 2),
        criado_em: comandaTime(index >> 2),
      })),
      impressao_documentos_historico: like('impressao_documentos_historico', 2 * COMANDAS, (index) => ({
        id: `impressao-${index}`,
        empresa_id: bar,
        tipo_origem: 'cozinha',
        tipo_documento: 'pedido_preparo',
        tipo_impressao: 'auto',
        status: 'sucesso',
        payload_snapshot: { chave_grupo: `lote-${index}|cozinha`, descricao: `Produto ${index % PRODUCTS}` },
        criado_em: comandaTime(index >> 1),
      })),
      orcamentos: like('orcamentos', QUOTES, (index) => ({
        id: `orcamento-${index}`,
        numero: String(index),
        cliente_id: `cliente-${index % CUSTOMERS}`,
        criado_em: timeAgo((QUOTES - index) * (YEAR / QUOTES)),
      })),
      orcamento_itens: like('orcamento_itens', 4 * QUOTES, (index) => ({
        id: `item-orcamento-${index}`,
        orcamento_id: `orcamento-${index >> 2}`,
      })),
      // Opened in the morning and closed in the evening; the last time it stays open.
      movimentos_caixa: Array.from({ length: 2 * DAYS - 1 }, (_, index) => ({
        id: `caixa-${index}`,
        empresa_id: bar,
        usuario_id: sent.vendas?.[0]?.usuario_id,
        colaborador_id: null,
        tipo: index % 2 === 0 ? 'abertura' : 'fechamento',
        valor: 200,
        criado_em: timeAgo((2 * DAYS - 1 - index) * (YEAR / DAYS / 2)),
      })),
    },
  };
}

const PRODUCTS = 10_000;
const CUSTOMERS = 3000;
const SALES = 60_000;
const COMANDAS = 15_000;
const QUOTES = 3000;
const DAYS = 365;
const YEAR = DAYS * 24 * 60 * 60 * 1000;

function timeAgo(milliseconds: number): string {
  return new Date(Date.now() - milliseconds).toISOString();
}

/** All tables of a small demonstration business. */
async function rowsOfServer(): Promise<Record<string, OfflineRow[]>> {
  const app = createServer({ dataFolder: null });
  const owner = await logIn(app, 'demo', bar);
  const resources = ['empresa', 'permissoes', 'formas-pagamento', 'produtos', 'comandas', 'clientes', 'preparo'];
  const tables: Record<string, OfflineRow[]> = {};
  for (const resource of [...resources, 'vendas', 'caixa', 'orcamentos']) {
    Object.assign(tables, (await owner('GET', `/sync/${resource}`)).body.tables);
  }
  await app.close();
  return tables;
}
