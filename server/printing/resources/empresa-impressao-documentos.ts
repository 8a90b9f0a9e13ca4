/*
 * Keeps the history of printed documents and tells a station whether a group was already printed
 * automatically. Reports of prints are stored with their group's key, and the status route counts
 * them by that key.
 */
import { lockPrintedComanda } from '../../comandas/comanda-order.ts';
import { tellComanda } from '../../comandas/live-messages.ts';
import type { Resource } from '../../frame/resource.ts';
import { impressoesDocumentos, type PrintBody } from '../records/impressoes-documentos.ts';

export const empresaImpressaoDocumentosResource: Resource = ({ routes, channels }) => {
  routes.get('/empresa/impressao-documentos/auto-status', ({ company, query }) => {
    const { tipo_origem, tipo_documento, chave_grupo = '' } = query;
    // Failed, pending and manual prints don't count, so after a failure the automatic print may be
    // tried again.
    const automatic = { tipo_impressao: 'auto', status: 'sucesso' };
    const where = { tipo_origem, tipo_documento, chave_grupo, ...automatic };
    return { ja_impresso: company.count(impressoesDocumentos, { where }) > 0 };
  });

  routes.withBody<PrintBody>().post('/empresa/impressao-documentos/historico', (call) => {
    const { company, body } = call;
    const comanda = lockPrintedComanda(call, body);
    // `lockPrintedComanda` doesn't give a comanda for every print; live messages go out just when
    // there is one.
    if (comanda) tellComanda(channels, company, comanda);
    // The key is copied out of the snapshot into its own indexed field, as the status route can't
    // find the group otherwise.
    const chave_grupo = String(body.payload_snapshot?.chave_grupo ?? '');
    return company.insert(impressoesDocumentos, { ...body, chave_grupo });
  });
};
