/*
 * Lays a note out as lines of text and leaves the making of the document to `textPdf`. Blocks for
 * optional fields are spread in as empty lists when the field is missing, so they leave no blank
 * lines behind. That way one layout serves both issued notes and drafts, which have no number, key
 * or protocol yet.
 */
import { formatCentavos } from '../../../src/renderer/data/money.ts';
import { formatNumberBR } from '../../../src/renderer/data/numbers.ts';
import type { NotaFiscal } from '../records/notas-fiscais.ts';
import { textPdf } from './text-pdf.ts';

type Printed = Pick<NotaFiscal, 'emitente' | 'destinatario' | 'itens' | 'total_centavos'> &
  Partial<Pick<NotaFiscal, 'dados_adicionais' | 'numero' | 'serie' | 'chave' | 'protocolo' | 'status' | 'avulsa'>>;

/** The printed form of a note; one without a key is a preview. */
export function danfe(nota: Printed): Buffer {
  const { emitente, destinatario, itens, chave } = nota;
  // An item fills 75 characters: 8 for the quantity, two spaces, 50 for the description, cut or
  // padded, one space and 14 for the amount. `match` answers null when it finds nothing, hence the
  // `?? []`.
  return textPdf([
    chave ? `DANFE - Nota ${nota.numero}, série ${nota.serie}` : 'ESPELHO DA NOTA FISCAL',
    nota.status === 'cancelada' ? 'CANCELADA - SEM VALOR FISCAL' : 'AMBIENTE DE TESTE - SEM VALOR FISCAL',
    '',
    `Emitente: ${emitente.nome}, CNPJ ${emitente.cnpj}`,
    `Destinatário: ${destinatario.nome ?? 'Consumidor não identificado'} ${destinatario.documento ?? ''}`,
    '',
    ...itens.map(
      ({ descricao, quantidade, total_centavos }) =>
        `${formatNumberBR(quantidade).padStart(8)}  ${descricao.slice(0, 50).padEnd(50)} ${formatCentavos(total_centavos).padStart(14)}`,
    ),
    '',
    `Total: ${formatCentavos(nota.total_centavos)}`,
    ...(nota.avulsa ? standaloneLines(nota.avulsa) : []),
    ...(nota.dados_adicionais ? ['', 'Dados adicionais', ...(nota.dados_adicionais.match(/.{1,80}/g) ?? [])] : []),
    ...(chave ? ['', `Chave de acesso: ${chave}`, `Protocolo: ${nota.protocolo}`] : []),
  ]);
}

function standaloneLines({ cfop, chave_referenciada, observacao }: NonNullable<NotaFiscal['avulsa']>): string[] {
  const reference = chave_referenciada ? [`Nota referenciada: ${chave_referenciada}`] : [];
  // The pattern's dot doesn't match line breaks, so the observation is split at its own breaks as
  // well as after 80 characters.
  return ['', `CFOP: ${cfop}`, ...reference, ...(observacao.match(/.{1,80}/g) ?? [])];
}
