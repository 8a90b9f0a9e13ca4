/*
 * Writes a note as XML by joining strings from the inside out. `element` wraps its content without
 * escaping it, because that content is often made of other elements. Free text therefore has to
 * pass through `text` first, and money through `amount`.
 */
import { clockTimeInBrazil } from '../../frame/sao-paulo-time.ts';
import type { NotaFiscal } from '../records/notas-fiscais.ts';

/** Where the tax authority shows notes of its test mode. */
const CONSULTATION = 'https://www.homologacao.nfce.fazenda.sp.gov.br';

/** The content of the QR code on a consumer note. */
export function qrCodeOf({ chave }: NotaFiscal): string {
  return `${CONSULTATION}/qrcode?p=${chave}|2|2`;
}

/** The note with the tax authority's authorisation. */
export function noteXml(nota: NotaFiscal): string {
  const root = nota.tipo === 'nfse' ? 'NFSe' : 'nfeProc';
  // Put together for any note, but spread in below only for an 'nfce'.
  const consultation = [element('qrCode', text(qrCodeOf(nota))), element('urlChave', `${CONSULTATION}/consulta`)];
  return `<?xml version="1.0" encoding="UTF-8"?>${element(
    root,
    element('serie', text(nota.serie)),
    element('numero', text(nota.numero)),
    element('dhEmi', `${clockTimeInBrazil(nota.criado_em).replace(' ', 'T')}-03:00`),
    element('emit', element('CNPJ', text(nota.emitente.cnpj)), element('xNome', text(nota.emitente.nome))),
    element('dest', element('doc', text(nota.destinatario.documento)), element('xNome', text(nota.destinatario.nome))),
    ...nota.itens.map(({ descricao, quantidade, total_centavos }) =>
      element(
        'prod',
        element('xProd', text(descricao)),
        element('qCom', text(quantidade)),
        element('vProd', amount(total_centavos)),
      ),
    ),
    element('vNF', amount(nota.total_centavos)),
    ...(nota.dados_adicionais ? [element('infCpl', text(nota.dados_adicionais))] : []),
    ...(nota.tipo === 'nfce' ? consultation : []),
    element('infProt', element('chNFe', text(nota.chave)), element('nProt', text(nota.protocolo))),
  )}`;
}

function element(name: string, ...content: string[]): string {
  return `<${name}>${content.join('')}</${name}>`;
}

/**
 * Always two decimals and a point: 1850 becomes 18.50 and 5 becomes 0.05.
 */
function amount(centavos: number): string {
  return (centavos / 100).toFixed(2);
}

/**
 * The ampersand has to be replaced first, or those of the entities written after it would be
 * escaped again. Null becomes empty content. Quotes stay as they are, so the result fits between
 * tags but not inside an attribute.
 */
function text(value: string | number | null): string {
  return String(value ?? '')
    .replaceAll('&', '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;');
}
