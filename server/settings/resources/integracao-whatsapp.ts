/*
 * Creates, reports and ends a company's WhatsApp connection. Creating one answers with the text
 * for a QR code, and the state is read through the shared WhatsApp helpers.
 */
import { Refusal } from '../../frame/refusal.ts';
import type { Resource } from '../../frame/resource.ts';
import { conexoesWhatsapp } from '../records/conexoes-whatsapp.ts';
import { isWhatsappConnected, whatsappConnection } from '../whatsapp.ts';

export const integracaoWhatsappResource: Resource = ({ routes }) => {
  routes.get('/integracao-whatsapp/status', ({ company }) => {
    const conexao = whatsappConnection(company);
    return { conexao: conexao ? { id_conexao: conexao.id, status: conexao.status } : null };
  });

  // The stand-in sends no notices, so it holds none back.
  routes.get('/integracao-whatsapp/alerta', ({ company }) => ({
    desconectado: !isWhatsappConnected(company),
    avisos_parados: 0,
  }));

  routes.withBody<ConexaoBody>().post('/integracao-whatsapp/criar-conexao', ({ company, body: { nome_conexao } }) => {
    if (!nome_conexao) throw new Refusal(400, 'DADOS_INVALIDOS', 'Informe o nome da conexão.');
    // A new connection replaces the earlier one, whose status has to be read first: if it was
    // connected the new one is too, otherwise it waits for the scan. The id changes either way.
    const earlier = whatsappConnection(company);
    if (earlier) company.remove(conexoesWhatsapp, earlier.id);
    const status = earlier?.status === 'CONECTADO' ? 'CONECTADO' : 'AGUARDANDO';
    const { id } = company.insert(conexoesWhatsapp, { nome_conexao, status });
    return { qrCode: { qrCodeURL: `tolvarin-teste:${id}`, status } };
  });

  // The record stays and just its status changes, so it can still be found.
  routes.post('/integracao-whatsapp/:id/desconectar', ({ company, params }) => {
    company.update(conexoesWhatsapp, params.id, { status: 'DESCONECTADO' });
  });
};

interface ConexaoBody {
  nome_conexao: string;
}
