/*
 * Reads and stores a company's settings for two kinds of notice: the reminder of open credit and
 * the birthday message. Each PUT asks for the permission first, then builds a complete
 * configuration from the body, and hands it to storeNoticeSettings, whose result is the answer.
 */
import { SETTINGS_TAB_PERMISSIONS } from '../../../src/renderer/settings/settings-tab-rules.ts';
import type { Resource } from '../../frame/resource.ts';
import { demandChoices, demandOwnMessage, noticeSettings, storeNoticeSettings } from '../notice-settings.ts';

export const notificacoesConfigResource: Resource = ({ routes }) => {
  routes.get('/notificacoes-config', ({ company }) => ({
    cobranca_fiado: noticeSettings(company, 'cobranca_fiado'),
    aniversario_cliente: noticeSettings(company, 'aniversario_cliente'),
  }));

  routes.withBody<CobrancaBody>().put('/notificacoes-config/cobranca_fiado', ({ caller, company, body }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.notificacoes);
    // A body without configuracao counts as an empty one, so its fields fall to their defaults
    // instead of failing here.
    const { dias_antes, no_dia, dias_depois = [], mensagem_personalizada } = body.configuracao ?? {};
    // Fields that the body leaves out become null, false or an empty list, not their earlier
    // values. The single dias_antes goes through demandChoices as a list of one: 3 is passed as
    // [3] and taken out again, while 0 or null means no notice beforehand.
    const configuracao = {
      dias_antes: dias_antes ? demandChoices([dias_antes], [1, 2, 3, 5])[0] : null,
      no_dia: Boolean(no_dia),
      dias_depois: demandChoices(dias_depois, [1, 3, 7, 15, 30]),
      mensagem_personalizada: demandOwnMessage(mensagem_personalizada),
    };
    return storeNoticeSettings(company, 'cobranca_fiado', { ativo: Boolean(body.ativo), configuracao });
  });

  routes.withBody<AniversarioBody>().put('/notificacoes-config/aniversario_cliente', ({ caller, company, body }) => {
    caller.demandPermission(SETTINGS_TAB_PERMISSIONS.notificacoes);
    const configuracao = { mensagem_personalizada: demandOwnMessage(body.configuracao?.mensagem_personalizada) };
    return storeNoticeSettings(company, 'aniversario_cliente', { ativo: Boolean(body.ativo), configuracao });
  });
};

interface CobrancaBody {
  ativo: boolean;
  configuracao?: {
    dias_antes?: number | null;
    no_dia?: boolean;
    dias_depois?: number[];
    mensagem_personalizada?: string | null;
  };
}

interface AniversarioBody {
  ativo: boolean;
  configuracao?: { mensagem_personalizada?: string | null };
}
