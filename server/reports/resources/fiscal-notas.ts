/*
 * Lists the fiscal notes of a period page by page, together with counts by state and the
 * authorised value. All matching notes are read first and the page is cut out of them afterwards,
 * so the figures don't change from page to page.
 */
import type {
  NotaFiscal as NotaDaLista,
  RelatorioFiscal,
} from '../../../src/renderer/sales/relatorio-fiscal-record.ts';
import type { Resource } from '../../frame/resource.ts';
import { daysInBrazil } from '../../frame/sao-paulo-time.ts';
import { type NotaFiscal, notasFiscais, type TipoNota } from '../../sales/records/notas-fiscais.ts';

/** The notes of a period, newest first, with figures about all that match the filter. */
export const fiscalNotasResource: Resource = ({ routes }) => {
  routes.get('/fiscal/notas', ({ caller, company, query }): RelatorioFiscal => {
    caller.demandPermission('dashboard:overview');
    const where = {
      criado_em: daysInBrazil(query.dataInicio, query.dataFim),
      tipo: query.tipo as TipoNota | undefined,
      status: query.status as NotaFiscal['status'] | undefined,
    };
    const notas = company.list(notasFiscais, { where, sort: '-criado_em' });
    // Works on the notes already filtered: if the query asks for one status, the counts of the
    // others are zero.
    const inState = (...states: NotaFiscal['status'][]) => notas.filter(({ status }) => states.includes(status));
    const authorized = inState('autorizada');
    // A missing, zero or unreadable size becomes 30, and a page below 1 becomes the first. Page 3
    // of 30 starts at index 60; a page past the end is empty.
    const perPage = Number(query.perPage) || 30;
    const first = (Math.max(1, Number(query.page) || 1) - 1) * perPage;
    return {
      notas: notas.slice(first, first + perPage).map(listedNote),
      total: notas.length,
      resumo: {
        autorizadas: authorized.length,
        valor_autorizado_centavos: authorized.reduce((sum, { total_centavos }) => sum + total_centavos, 0),
        pendentes: inState('pendente', 'processando').length,
        canceladas: inState('cancelada').length,
        erros: inState('rejeitada').length,
      },
      tiposDisponiveis: company.values(notasFiscais, 'tipo'),
    };
  });
};

/**
 * The recipient of an nfce goes into the consumer's fields, any other into destinatario_nome. A
 * note with a chave shows its creation time as that of authorisation, so a cancelled one that kept
 * its key does too.
 */
function listedNote(nota: NotaFiscal): NotaDaLista {
  const { id, tipo, numero, numero_venda, status, chave, total_centavos, criado_em, destinatario } = nota;
  const isConsumerNote = tipo === 'nfce';
  return {
    id,
    tipo,
    numero,
    numero_venda,
    operacao: nota.operacao ?? null,
    status,
    chave: chave || null,
    total_centavos,
    autorizado_em: chave ? criado_em : null,
    criado_em,
    destinatario_nome: isConsumerNote ? null : destinatario.nome,
    nome_consumidor: isConsumerNote ? destinatario.nome : null,
    cpf_consumidor: isConsumerNote ? destinatario.documento : null,
    erro_codigo: nota.erro_codigo ?? null,
    erro_mensagem: nota.erro_mensagem ?? null,
    retornado_em: nota.retornado_em ?? null,
  };
}
