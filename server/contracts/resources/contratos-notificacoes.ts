/*
 * Reads and saves the notice settings kept under 'contrato'. The post puts its input through the
 * shared demand helpers before it stores anything, so a refused body leaves the settings as they
 * were.
 */
import type { Resource } from '../../frame/resource.ts';
import {
  demandChoices,
  demandOwnMessage,
  invalidNotice,
  noticeSettings,
  storeNoticeSettings,
} from '../../settings/notice-settings.ts';

export const contratosNotificacoesResource: Resource = ({ routes }) => {
  routes.get('/contratos/configuracoes/notificacoes', ({ company }) => noticeSettings(company, 'contrato'));

  routes.withBody<NotificacoesBody>().post('/contratos/configuracoes/notificacoes', ({ company, body }) => {
    const avisar_antes_dias = demandChoices(body.avisar_antes_dias, [1, 3, 7, 15]);
    // Asked for even when ativo is false: switched-off notices still need a day.
    if (avisar_antes_dias.length === 0) throw invalidNotice('Escolha ao menos um dia.');
    return storeNoticeSettings(company, 'contrato', {
      ativo: Boolean(body.ativo),
      avisar_antes_dias,
      mensagem_personalizada: demandOwnMessage(body.mensagem_personalizada),
    });
  });
};

interface NotificacoesBody {
  ativo: boolean;
  avisar_antes_dias: number[];
  mensagem_personalizada: string | null;
}
