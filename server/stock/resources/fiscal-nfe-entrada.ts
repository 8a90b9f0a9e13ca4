import { readFileSync } from 'node:fs';
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { type CompanyCall, ownCompany } from '../../settings/own-company.ts';

/** In its test mode the tax authority knows one incoming note. */
export const fiscalNfeEntradaResource: Resource = ({ routes }) => {
  routes.get('/fiscal/nfe-entrada/status', (call) =>
    issuesNotes(call) ? { disponivel: true, motivo: '' } : { disponivel: false, motivo: UNAVAILABLE },
  );

  routes.get('/fiscal/nfe-entrada/:chave', (call) => {
    if (!issuesNotes(call)) throw new Refusal(422, 'FISCAL_INDISPONIVEL', UNAVAILABLE);
    const { chave } = call.params;
    const xml = readFileSync(sampleNote, 'utf8');
    if (!xml.includes(`<chNFe>${chave}</chNFe>`)) {
      throw new Refusal(404, 'NAO_ENCONTRADO', 'A SEFAZ não encontrou uma NF-e desta empresa com esta chave.');
    }
    return { chave, xml };
  });
};

const UNAVAILABLE = 'A consulta por chave é para empresas que emitem notas fiscais, com certificado A1.';

const sampleNote = new URL('../nota-de-entrada.xml', import.meta.url);

function issuesNotes(call: CompanyCall): boolean {
  return ownCompany(call).tipo_cupom !== 'nao_fiscal';
}
