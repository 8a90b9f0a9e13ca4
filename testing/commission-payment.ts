import type {
  ComissaoAPagar,
  ComissaoExtra,
  ItemComissao,
  PagamentoComissaoItem,
  ValeColaborador,
} from '../src/renderer/staff/comissao-record.ts';
import type { logIn } from './server-session.ts';

type Call = Awaited<ReturnType<typeof logIn>>;
type Line = Omit<PagamentoComissaoItem, 'empresa_id' | 'usuario_id'>;

interface Payment {
  colaborador_id: string;
  lines: Line[];
  vale_ids: string[];
}

/** For tests: the payment of a member's open lines with all of their advances, as the screen works it out. */
export async function calculatePayment(
  call: Call,
  colaborador_id: string,
  isPaid: (line: ItemComissao, place: number) => boolean = () => true,
): Promise<Payment> {
  const read = async (path: string) => (await call('GET', path)).body;
  const path = `/colaboradores/${colaborador_id}`;
  const toPay: ComissaoAPagar[] = await read('/colaboradores/comissoes-a-pagar');
  const row = toPay.find((one) => one.colaborador_id === colaborador_id);
  const all: ValeColaborador[] = await read(`/colaboradores/vales?colaborador_id=${colaborador_id}`);
  const vales = all.filter(({ status }) => status === 'ativo');

  const sold: ItemComissao[] = [...(await read(`${path}/servicos-venda`)), ...(await read(`${path}/produtos-venda`))];
  const extras: ComissaoExtra[] = await read(`${path}/comissoes-extras`);
  const revenue = await read(`${path}/comissao-faturamento-total`);
  const own =
    row?.modo_comissao === 'faturamento_total'
      ? [
          {
            tipo_item: 'faturamento_total',
            valor_original_venda: revenue.faturamento_total_centavos / 100,
            valor_comissao: revenue.valor_comissao_centavos / 100,
          } as const,
        ]
      : sold.filter(isPaid).map(({ id: itens_venda_id, venda_id, valor }) => {
          const line = { venda_id, itens_venda_id, valor_original_venda: 1, valor_comissao: valor };
          return { ...line, tipo_item: 'produto' } as const;
        });
  const shared = extras.map(({ venda_id, valor }) => {
    return { venda_id, tipo_item: 'comissao_extra', valor_original_venda: valor, valor_comissao: valor } as const;
  });

  let less = vales.reduce((sum, { valor_centavos }) => sum + valor_centavos, row?.total_taxa_repasse_centavos ?? 0);
  const lines = [...own, ...shared].map((line): Line => {
    const taken = Math.min(less, Math.round(line.valor_comissao * 100));
    less -= taken;
    return { ...line, colaborador_id, valor_pago: line.valor_comissao - taken / 100, status: 'pago', observacao: '' };
  });
  return { colaborador_id, lines, vale_ids: vales.map(({ id }) => id) };
}

/** For tests: registers it line by line and takes the advances off. Answers the payment's id, or why a call was refused. */
export async function registerPayment(call: Call, { colaborador_id, lines, vale_ids }: Payment): Promise<string> {
  let pagamento_id: string | undefined;
  for (const line of lines) {
    const { body } = await call('POST', '/colaboradores/registrar-pagamento-comissao', { ...line, pagamento_id });
    if (body.erro) return body.erro;
    pagamento_id = body.pagamento_id;
  }
  if (vale_ids.length > 0) {
    const path = `/colaboradores/${colaborador_id}/vales/aplicar-desconto`;
    const { body } = await call('POST', path, { vale_ids, pagamento_id });
    if (body?.erro) return body.erro;
  }
  return String(pagamento_id);
}
