/*
 * Switches on a company's charge notice for the day itself and three days later, with no notice
 * beforehand and no custom message.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { storeNoticeSettings } from '../notice-settings.ts';

export function switchOnChargeNotice({ company }: DemoCompany): void {
  const configuracao = { dias_antes: null, no_dia: true, dias_depois: [3], mensagem_personalizada: null };
  storeNoticeSettings(company, 'cobranca_fiado', { ativo: true, configuracao });
}
