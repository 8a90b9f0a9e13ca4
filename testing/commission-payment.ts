import type {
  ComissaoExtra,
  ItemComissao,
  PagamentoComissao,
  ValeColaborador,
} from '../src/renderer/staff/comissao-record.ts';
import type { logIn } from './server-session.ts';

/** For tests: the payment of a member's open lines with all of their advances, as the screen works it out and sends it. */
export async function calculatePayment(
  call: Awaited<ReturnType<typeof logIn>>,
  colaborador_id: string,
  isPaid: (line: ItemComissao, place: number) => boolean = () => true,
): Promise<Omit<PagamentoComissao, 'empresa_id' | 'usuario_id'>> {
  const read = async (path: string) => (await call('GET', path)).body;
  const path = `/colaboradores/${colaborador_id}`;
  const { calculado_em, total_taxa_repasse_centavos } = await read(`${path}/total-comissoes`);
  const ask = (list: string) => read(`${path}/${list}?calculado_em=${calculado_em}`);
  const lines: ItemComissao[] = [...(await ask('servicos-venda')), ...(await ask('produtos-venda'))];
  const extras: ComissaoExtra[] = await ask('comissoes-extras');
  const { valor_comissao_centavos } = await ask('comissao-faturamento-total');
  const all: ValeColaborador[] = await read(`/colaboradores/vales?colaborador_id=${colaborador_id}`);
  const vales = all.filter(({ status }) => status === 'ativo');
  const itens = [
    ...lines.filter(isPaid).map(({ id, venda_id, valor }) => {
      return {
        venda_id,
        itens_venda_id: id,
        tipo_item: 'produto',
        valor_original_venda: 1,
        valor_comissao: valor,
      } as const;
    }),
    ...extras.map(({ venda_id, valor }) => {
      return { venda_id, tipo_item: 'comissao_extra', valor_original_venda: valor, valor_comissao: valor } as const;
    }),
    ...(valor_comissao_centavos > 0
      ? [
          {
            tipo_item: 'faturamento_total',
            valor_original_venda: 1,
            valor_comissao: valor_comissao_centavos / 100,
          } as const,
        ]
      : []),
  ];
  let less = vales.reduce((sum, { valor_centavos }) => sum + valor_centavos, total_taxa_repasse_centavos);
  return {
    colaborador_id,
    calculado_em,
    itens: itens.map((item) => {
      const taken = Math.min(less, Math.round(item.valor_comissao * 100));
      less -= taken;
      return { ...item, valor_pago: item.valor_comissao - taken / 100 };
    }),
    vale_ids: vales.map(({ id }) => id),
    observacao: '',
  };
}
