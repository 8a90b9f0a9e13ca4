import type { Caller } from '../../frame/caller.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { type Empresa, empresas } from '../../settings/records/empresas.ts';
import { danfe } from '../fiscal/danfe.ts';
import { draftNote, issueNote, latestNote } from '../fiscal/issue-note.ts';
import { noteXml, qrCodeOf } from '../fiscal/note-xml.ts';
import type { Recipient } from '../fiscal/recipient.ts';
import { refusedNote } from '../fiscal/refused-note.ts';
import { zip } from '../fiscal/zip.ts';
import { type NotaFiscal, notasFiscais, type TipoNota } from '../records/notas-fiscais.ts';
import { vendas } from '../records/vendas.ts';

export const fiscalResource: Resource = ({ routes, store: { everything } }) => {
  const issue = (caller: Caller, tipo: TipoNota, { venda_id, ...recipient }: Recipient & { venda_id: string }) => {
    const venda = caller.company.get(vendas, venda_id);
    return issueNote(caller, issuerOf(caller.company), venda, tipo, recipient);
  };
  const issuerOf = (company: Records) => everything.get(empresas, company.companyId ?? '');

  routes.get('/fiscal/testar', ({ company }) => testConfiguration(issuerOf(company)));

  routes.post('/fiscal/nfce/emitir-agora', ({ caller, body }) => {
    const nota = issue(caller, 'nfce', body);
    return { nfce: { chave: nota.chave, protocolo: nota.protocolo, qrCode: qrCodeOf(nota) } };
  });

  routes.post('/fiscal/nfe/emitir-agora', ({ caller, body }) => {
    const { chave, protocolo } = issue(caller, 'nfe', body);
    return { nfe: { chave, protocolo } };
  });

  routes.post('/fiscal/nfse/emitir-agora', ({ caller, body }) => serviceNote(issue(caller, 'nfse', body)));

  for (const tipo of ['nfce', 'nfe', 'nfse'] as const) {
    routes.get(`/fiscal/${tipo}/venda/:id`, ({ company, params }) => {
      const nota = latestNote(company, params.id, tipo);
      return { nota: nota ? (tipo === 'nfse' ? serviceNote : goodsNote)(nota) : null };
    });

    routes.post(`/fiscal/${tipo}/cancelar`, ({ company, body }) => {
      const motivo: string = (tipo === 'nfse' ? body.motivo : body.justificativa)?.trim() ?? '';
      if (motivo.length < 15) throw refusedNote('Informe o motivo com pelo menos 15 caracteres.');
      const nota = latestNote(company, body.venda_id, tipo);
      if (nota?.status !== 'autorizada') throw refusedNote('A venda não tem nota autorizada para cancelar.');
      company.update(notasFiscais, nota.id, { status: 'cancelada', motivo_cancelamento: motivo });
    });
  }

  routes.get('/fiscal/nfe/venda/:id/espelho-pdf', ({ caller, company, params, reply }) => {
    const draft = draftNote(caller, issuerOf(company), company.get(vendas, params.id), 'nfe', {});
    reply.type('application/pdf');
    return danfe(draft);
  });

  routes.get('/fiscal/notas/:id/danfe-pdf', ({ company, params, reply }) => {
    const nota = company.get(notasFiscais, params.id);
    reply.type('application/pdf');
    return danfe(nota);
  });

  routes.get('/fiscal/notas/:id/xml', ({ company, params, reply }) => {
    const nota = company.get(notasFiscais, params.id);
    reply.type('application/xml');
    return Buffer.from(noteXml(nota));
  });

  routes.post('/fiscal/notas/xml-zip', ({ company, body, reply }) => {
    const notas = (body.ids as string[]).map((id) => company.get(notasFiscais, id));
    reply.type('application/zip');
    return zip(notas.map((nota) => ({ name: `${nota.tipo}-${nota.numero}.xml`, content: Buffer.from(noteXml(nota)) })));
  });
};

function goodsNote(nota: NotaFiscal) {
  const { id, status, chave, protocolo, numero, serie, destinatario } = nota;
  const consumer = { cpf_consumidor: destinatario.documento, nome_consumidor: destinatario.nome };
  return { id, status, chave, protocolo, numero, serie, xml_autorizado: noteXml(nota), ...consumer };
}

function serviceNote({ status, chave, numero }: NotaFiscal) {
  return { status, chave_acesso: chave, numero_nfse: String(numero) };
}

/** In test mode notes are issued without certificate and CSC. */
function testConfiguration({ cnpj, inscricao_estadual }: Empresa) {
  const configuracao =
    cnpj && inscricao_estadual
      ? { status: 'sucesso', mensagem: 'CNPJ e inscrição estadual informados.' }
      : { status: 'erro', mensagem: 'Informe o CNPJ e a inscrição estadual da empresa.' };
  const certificado = { status: 'alerta', mensagem: 'Nenhum certificado instalado: as notas saem em modo de teste.' };
  const csc = { status: 'alerta', mensagem: 'Nenhum CSC informado: as notas saem em modo de teste.' };
  const sefaz = { status: 'sucesso', mensagem: 'O ambiente de teste responde.' };

  const checks = { configuracao, certificado, csc, sefaz };
  const count = (wanted: string) => Object.values(checks).filter(({ status }) => status === wanted).length;
  return { resumo: { sucesso: count('sucesso'), alerta: count('alerta'), erro: count('erro') }, ...checks };
}
