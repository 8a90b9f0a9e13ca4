import { onlyDigits } from '../../../src/renderer/data/digits.ts';
import { roundCentavos } from '../../../src/renderer/data/money.ts';
import { clientes } from '../../customers/records/clientes.ts';
import type { Records } from '../../frame/records.ts';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { produtos } from '../../products/records/produtos.ts';
import { ownCompany } from '../../settings/own-company.ts';
import { roundAmount } from '../../stock/stock-moves.ts';
import { demandCancellable } from '../fiscal/cancelling-deadline.ts';
import { danfe } from '../fiscal/danfe.ts';
import { authorize, latestNote } from '../fiscal/issue-note.ts';
import { refusedNote } from '../fiscal/refused-note.ts';
import { draftStandaloneNote, leftToReturn, type NotaAvulsaBody } from '../fiscal/standalone-note.ts';
import { type ItemNota, type NotaFiscal, notasFiscais } from '../records/notas-fiscais.ts';
import { linesEverSold, type Venda, vendas } from '../records/vendas.ts';

export const fiscalAvulsaResource: Resource = ({ routes }) => {
  routes.withBody<NotaAvulsaBody>().post('/fiscal/nfe/avulsa', (call) => {
    const empresa = ownCompany(call);
    const draft = draftStandaloneNote(call.company, empresa, call.body);
    const { id, numero, chave } = authorize(call.company, empresa, draft);
    return { nfe: { id, numero, chave } };
  });

  routes.withBody<NotaAvulsaBody>().post('/fiscal/nfe/avulsa/espelho', (call) => {
    const draft = draftStandaloneNote(call.company, ownCompany(call), call.body);
    call.reply.type('application/pdf');
    return danfe(draft);
  });

  routes
    .withBody<{ justificativa?: string }>()
    .post('/fiscal/nfe/avulsa/:id/cancelar', ({ company, params, body, now }) => {
      const nota = authorizedStandaloneNote(company, params.id);
      const motivo = body.justificativa?.trim() ?? '';
      if (motivo.length < 15) throw refusedNote('Informe o motivo com pelo menos 15 caracteres.');
      demandCancellable(nota, now);
      company.update(notasFiscais, nota.id, { status: 'cancelada', motivo_cancelamento: motivo });
    });

  routes.withBody<{ retornou?: boolean }>().post('/fiscal/nfe/avulsa/:id/retorno', ({ company, params, body, now }) => {
    const nota = authorizedStandaloneNote(company, params.id);
    if (nota.operacao !== 'remessa_conserto') throw refusedNote('Só uma remessa para conserto tem retorno.');
    company.update(notasFiscais, nota.id, { retornado_em: body.retornou ? now : null });
  });

  routes.get('/fiscal/nfe/avulsa/destinatarios', ({ company }) => {
    const latestFirst = company
      .list(notasFiscais)
      .flatMap(({ avulsa }) => avulsa?.destinatario ?? [])
      .reverse();
    return latestFirst.filter((one) => one === latestFirst.find(({ documento }) => documento === one.documento));
  });

  routes.get('/fiscal/nfe/avulsa/venda/:numero', ({ company, params: { numero } }) => {
    const venda = /^\d+$/.test(numero) && company.first(vendas, { where: { numero_venda: Number(numero) } });
    if (!venda) throw new Refusal(404, 'NAO_ENCONTRADO', 'Venda não encontrada.');
    const notes = [latestNote(company, venda.id, 'nfe'), latestNote(company, venda.id, 'nfce')];
    const nota = notes.find((one) => one?.status === 'autorizada');
    if (!nota) throw refusedNote(`A venda #${venda.numero_venda} não tem NF-e nem NFC-e autorizada.`);
    const left = leftToReturn(company, nota);
    return {
      chave: nota.chave,
      venda_id: venda.id,
      numero_venda: venda.numero_venda,
      destinatario: buyerOf(company, nota),
      itens: nota.itens.map((line) => {
        const { descricao, quantidade: quantidade_vendida } = line;
        const quantidade = Math.min(quantidade_vendida, left.get(descricao) ?? 0);
        left.set(descricao, roundAmount((left.get(descricao) ?? 0) - quantidade));
        return { ...returnedItem(company, venda, line), quantidade, quantidade_vendida };
      }),
    };
  });
};

function authorizedStandaloneNote(company: Records, id: string): NotaFiscal {
  const nota = company.get(notasFiscais, id);
  if (!nota.avulsa) throw refusedNote('Esta nota pertence a uma venda.');
  if (nota.status !== 'autorizada') throw refusedNote('A nota já foi cancelada.');
  return nota;
}

/** The customer whom the sale's note names; the sale itself may have none. */
function buyerOf(company: Records, { destinatario: { documento } }: NotaFiscal) {
  // A consumer's is noted as it was typed.
  const digits = onlyDigits(documento);
  const cliente = digits && company.list(clientes).find(({ cpf, cnpj }) => (cpf ?? cnpj) === digits);
  if (!cliente) return null;
  const { nome, inscricao_estadual: ie, endereco, numero_endereco: numero, bairro, cidade, estado: uf } = cliente;
  return { nome, documento, ie, endereco, numero, bairro, cidade, uf, cep: cliente.cep, telefone: cliente.telefone };
}

/** The note goes on naming what was exchanged or taken out of the sale since. It comes back at what was charged for it. */
function returnedItem(company: Records, venda: Venda, { descricao, quantidade, total_centavos }: ItemNota) {
  const produto_id = linesEverSold(venda).find((item) => item.descricao === descricao)?.produto_id ?? null;
  const produto = produto_id ? company.find(produtos, produto_id) : undefined;
  return {
    produto_id,
    descricao,
    ncm: produto?.ncm ?? null,
    codigo: produto?.codigo ?? null,
    origem: produto?.origem ?? '0',
    valor_unitario_centavos: roundCentavos(total_centavos / quantidade),
  };
}
