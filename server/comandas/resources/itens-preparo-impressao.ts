import type { Records } from '../../frame/records.ts';
import type { Resource } from '../../frame/resource.ts';
import { impressoesDocumentos, type PrintBody } from '../../printing/records/impressoes-documentos.ts';

/** By these calls stations agree which one prints a ticket, and tell that it did. */
export const itensPreparoImpressaoResource: Resource = ({ routes }) => {
  routes.get('/itens-preparo/impressao-documentos/auto-status', ({ company, query }) => {
    const historico = automaticPrints(company, query).findLast(({ status }) => status === 'sucesso') ?? null;
    return { ja_impresso: historico !== null, historico };
  });

  routes.withBody<ReservationBody>().post('/itens-preparo/impressao-documentos/auto-reservar', ({ company, body }) => {
    const inTheWay = automaticPrints(company, body).findLast(
      ({ status, criado_em }) =>
        status === 'sucesso' || (status === 'pendente' && Date.now() - Date.parse(criado_em) <= RESERVATION),
    );
    if (inTheWay) return { reservado: false, ja_impresso: inTheWay.status === 'sucesso', historico: inTheWay };

    const { id, tipo_origem, tipo_documento, origem_id, quantidade_vias, chave_grupo, payload_snapshot } = body;
    const historico = company.insert(impressoesDocumentos, {
      id,
      tipo_origem,
      tipo_documento,
      origem_id,
      tipo_impressao: 'auto',
      quantidade_vias,
      vias_impressas: 0,
      status: 'pendente',
      mensagem_erro: null,
      chave_grupo,
      payload_snapshot: { ...payload_snapshot, chave_grupo },
    });
    return { reservado: true, ja_impresso: false, historico };
  });

  routes
    .withBody<PrintBody & { id?: string; reserva_id?: string | null }>()
    .post('/itens-preparo/impressao-documentos/historico', ({ company, body }) => {
      const { reserva_id, offline_id, ...print } = body;
      const chave_grupo = String(print.payload_snapshot?.chave_grupo ?? '');
      const reserved = company.find(impressoesDocumentos, reserva_id || print.id || '');
      if (reserved) return company.update(impressoesDocumentos, reserved.id, { ...print, chave_grupo });
      return company.insert(impressoesDocumentos, { ...print, id: print.id || offline_id, offline_id, chave_grupo });
    });
};

function automaticPrints(
  company: Records,
  { tipo_origem, tipo_documento, chave_grupo = '' }: Partial<ReservationBody>,
) {
  const where = { tipo_origem, tipo_documento, chave_grupo, tipo_impressao: 'auto' };
  return company.list(impressoesDocumentos, { where, sort: 'criado_em' });
}

/** In milliseconds: a station that takes longer has failed, and another one may print. */
const RESERVATION = 2 * 60 * 1000;

interface ReservationBody
  extends Pick<PrintBody, 'tipo_origem' | 'tipo_documento' | 'origem_id' | 'quantidade_vias' | 'payload_snapshot'> {
  id?: string;
  chave_grupo: string;
}
