import type { Caller } from '../../frame/caller.ts';
import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { empresas } from '../../settings/records/empresas.ts';
import { demandCancellable } from '../fiscal/cancelling-deadline.ts';
import { danfe } from '../fiscal/danfe.ts';
import { draftNote, issueNote, latestNote } from '../fiscal/issue-note.ts';
import { noteXml, qrCodeOf } from '../fiscal/note-xml.ts';
import type { Recipient } from '../fiscal/recipient.ts';
import { refusedNote } from '../fiscal/refused-note.ts';
import { zip } from '../fiscal/zip.ts';
import { type NotaFiscal, notasFiscais, type TipoNota } from '../records/notas-fiscais.ts';
import { vendas } from '../records/vendas.ts';

export const fiscalResource: Resource = ({ routes, store: { everything } }) => {
  const issue = (caller: Caller, tipo: TipoNota, { venda_id, ...recipient }: EmissionBody) => {
    const venda = caller.company.get(vendas, venda_id);
    return issueNote(caller, issuerOf(caller.company), venda, tipo, recipient);
  };
  const issuerOf = (company: Records) => everything.get(empresas, company.companyId ?? '');

  routes.withBody<EmissionBody>().post('/fiscal/nfce/emitir-agora', ({ caller, body }) => {
    const nota = issue(caller, 'nfce', body);
    return { nfce: { chave: nota.chave, protocolo: nota.protocolo, qrCode: qrCodeOf(nota) } };
  });

  routes.withBody<EmissionBody>().post('/fiscal/nfe/emitir-agora', ({ caller, body }) => {
    const { chave, protocolo } = issue(caller, 'nfe', body);
    return { nfe: { chave, protocolo } };
  });

  routes
    .withBody<EmissionBody>()
    .post('/fiscal/nfse/emitir-agora', ({ caller, body }) => serviceNote(issue(caller, 'nfse', body)));

  for (const tipo of ['nfce', 'nfe', 'nfse'] as const) {
    routes.get(`/fiscal/${tipo}/venda/:id`, ({ company, params }) => {
      const nota = latestNote(company, params.id, tipo);
      return { nota: nota ? (tipo === 'nfse' ? serviceNote : goodsNote)(nota) : null };
    });

    routes.withBody<CancellationBody>().post(`/fiscal/${tipo}/cancelar`, ({ company, body, now }) => {
      const motivo = (tipo === 'nfse' ? body.motivo : body.justificativa)?.trim() ?? '';
      if (motivo.length < 15) throw refusedNote('Informe o motivo com pelo menos 15 caracteres.');
      const nota = latestNote(company, body.venda_id, tipo);
      if (nota?.status !== 'autorizada') throw refusedNote('A venda não tem nota autorizada para cancelar.');
      if (tipo === 'nfe') demandCancellable(nota, now);
      company.update(notasFiscais, nota.id, { status: 'cancelada', motivo_cancelamento: motivo });
    });
  }

  routes.get('/fiscal/nfe/venda/:id/espelho-pdf', ({ caller, company, params, reply }) => {
    const draft = draftNote(caller, issuerOf(company), company.get(vendas, params.id), 'nfe', {});
    reply.type('application/pdf');
    return danfe(draft);
  });

  routes.get('/fiscal/notas/:id/danfe-pdf', ({ company, params, reply }) => {
    const nota = acceptedNote(company, params.id);
    reply.type('application/pdf');
    return danfe(nota);
  });

  routes.get('/fiscal/notas/:id/xml', ({ company, params, reply }) => {
    const nota = acceptedNote(company, params.id);
    reply.type('application/xml');
    return Buffer.from(noteXml(nota));
  });

  routes.withBody<{ ids: string[] }>().post('/fiscal/notas/xml-zip', ({ company, body, reply }) => {
    const notas = body.ids.map((id) => acceptedNote(company, id));
    reply.type('application/zip');
    // Each series counts from 1.
    const nameOf = ({ tipo, serie, numero }: NotaFiscal) => `${tipo}-${serie}-${numero}.xml`;
    return zip(notas.map((nota) => ({ name: nameOf(nota), content: Buffer.from(noteXml(nota)) })));
  });
};

function acceptedNote(company: Records, id: string): NotaFiscal {
  const nota = company.get(notasFiscais, id);
  if (!hasXml(nota)) throw refusedNote('A nota não foi autorizada e não tem XML.');
  return nota;
}

function hasXml({ status }: NotaFiscal): boolean {
  return status === 'autorizada' || status === 'cancelada';
}

function goodsNote(nota: NotaFiscal) {
  const { id, status, chave, protocolo, numero, serie, destinatario } = nota;
  const consumer = { cpf_consumidor: destinatario.documento, nome_consumidor: destinatario.nome };
  return {
    id,
    status,
    chave,
    protocolo,
    numero,
    serie,
    xml_autorizado: hasXml(nota) ? noteXml(nota) : null,
    ...consumer,
  };
}

function serviceNote({ status, chave, numero }: NotaFiscal) {
  return { status, chave_acesso: chave, numero_nfse: String(numero) };
}

interface EmissionBody extends Recipient {
  venda_id: string;
}

/** The reason is the `motivo` of an NFS-e and the `justificativa` of the others. */
interface CancellationBody {
  venda_id: string;
  motivo?: string;
  justificativa?: string;
}
