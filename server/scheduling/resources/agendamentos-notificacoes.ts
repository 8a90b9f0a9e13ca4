/*
 * Reads and stores a company's appointment notice settings. Both routes use the same 'agendamento'
 * key, so what the POST stores is what the GET hands out.
 */
import { SETTINGS_TAB_PERMISSIONS } from '../../../src/renderer/settings/settings-tab-rules.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandChoices, noticeSettings, storeNoticeSettings } from '../../settings/notice-settings.ts';

export const agendamentosNotificacoesResource: Resource = ({ routes }) => {
  routes.get('/agendamentos/configuracoes/notificacoes', ({ company }) => noticeSettings(company, 'agendamento'));

  routes.withBody<NotificacoesBody>().post('/agendamentos/configuracoes/notificacoes', ({ caller, company, body }) => {
    // Whoever may list appointments may also change their notices; for others the right to the
    // settings tab decides. This has to come before anything is stored.
    if (!caller.may('agendamentos:listar')) caller.demandPermission(SETTINGS_TAB_PERMISSIONS.notificacoes);
    // A flag left out of the body is passed on as false.
    return storeNoticeSettings(company, 'agendamento', {
      enviar_apos: Boolean(body.enviar_apos),
      avisar_antes: Boolean(body.avisar_antes),
      avisar_antes_presets: demandChoices(body.avisar_antes_presets, [10, 20, 30, 60, 120]),
    });
  });
};

interface NotificacoesBody {
  enviar_apos: boolean;
  avisar_antes: boolean;
  avisar_antes_presets: number[];
}
