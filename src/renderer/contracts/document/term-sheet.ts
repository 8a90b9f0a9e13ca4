import { type Html, html } from '../../printing/html.ts';
import { formatReferenceDateBr } from '../../staff/payment-dates.ts';
import type { Contrato, ContratoCliente, ContratoEmpresa, ContratoItem } from '../contrato-record.ts';
import { customerFacts, factBox, sheetHead, signatures, storeName, storePhone } from './sheet-parts.ts';

/** The sheet on which the customer answers for the pieces. */
export function termSheet(
  contrato: Contrato,
  empresa: ContratoEmpresa | null | undefined,
  cliente: ContratoCliente | null,
): Html {
  const { itens, data_inicio, data_fim, data_vencimento } = contrato;
  const pieces = itens.reduce((sum, { quantidade }) => sum + (quantidade || 1), 0);
  return html`<main class="term">
    ${sheetHead('Termo de Responsabilidade', contrato, [storeName(empresa), storePhone(empresa)])}
    <div class="boxes">
      ${factBox('Dados do cliente', [
        ...customerFacts(cliente),
        ['Evento', formatReferenceDateBr(data_inicio)],
        ['Data de retirada', formatReferenceDateBr(data_inicio)],
        ['Data de devolução', formatReferenceDateBr(data_fim)],
      ])}
      ${factBox('Resumo da entrega', [
        ['Total de itens', String(pieces)],
        ['Data do contrato', formatReferenceDateBr(data_vencimento || data_inicio)],
      ])}
    </div>
    <section>
      <h2>Peças entregues</h2>
      <table>
        <thead><tr><th class="name">Peça</th><th>Qtd.</th><th>Tamanho</th><th class="notes">Observações</th></tr></thead>
        <tbody>${itens.map(pieceRow)}</tbody>
      </table>
    </section>
    <section>
      <h2>Termo de responsabilidade</h2>
      ${PROMISES.map((promise) => html`<p>${promise}</p>`)}
    </section>
    ${signatures('Assinatura do Cliente', 'Responsável pela Loja')}
  </main>`;
}

function pieceRow({ descricao, produto_nome, quantidade, tamanho, observacoes }: ContratoItem): Html {
  const notes = [tamanho && `Tam.: ${tamanho}`, observacoes].filter(Boolean).join(' • ');
  return html`<tr>
    <td class="name">${descricao || produto_nome || '-'}</td>
    <td>${quantidade || 1}</td>
    <td>${tamanho || '-'}</td>
    <td class="notes">${notes || '-'}</td>
  </tr>`;
}

const PROMISES = [
  'Declaro que recebi as peças descritas acima em perfeito estado de conservação e limpeza.',
  'Comprometo-me a devolvê-las na data combinada e nas mesmas condições em que foram recebidas.',
  'Estou ciente de que, em caso de atraso, poderá ser cobrada multa diária. Em caso de danos, manchas, rasgos, perda ou extravio, será cobrado o valor referente ao conserto ou reposição das peças.',
  'Não é permitido realizar ajustes, lavagens ou qualquer modificação sem autorização da loja.',
];
