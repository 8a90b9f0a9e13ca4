import { fecharCaixa, type NovoMovimentoCaixa, obterStatusCaixa } from '../../sales/caixa.ts';

/** Closes the shift of an earlier day. Another counter may have done so already, and opened today's, which stays open. */
export async function closeEarlierShift(closing: NovoMovimentoCaixa): Promise<void> {
  const { status, precisaConfirmar } = await obterStatusCaixa();
  if (status === 'aberto_antigo' || (status === 'aberto' && precisaConfirmar)) await fecharCaixa(closing);
}
