import { mercado } from '../../server/demo/empresas.ts';
import { caixa } from '../../server/staff/demo/colaboradores.ts';
import type { CallApi } from './api.ts';

/** Lets the market's cashier into the company's settings, and there into what one code allows. */
export async function letCashierConfigure(owner: CallApi, code: string): Promise<void> {
  const offered = await owner<{ id: string; chave: string }[]>('GET', '/colaboradores/permissoes_disponiveis');
  for (const { id } of offered.filter(({ chave }) => chave === 'configuracoes:empresa' || chave === code)) {
    await owner('POST', `/colaboradores/${caixa}/permissoes`, { empresa_id: mercado, permissao_id: id });
  }
}
