/*
 * Gives a demo company a WhatsApp connection that is already in the CONECTADO state.
 */
import type { DemoCompany } from '../../demo/business.ts';
import { conexoesWhatsapp } from '../records/conexoes-whatsapp.ts';

export function connectWhatsapp({ company }: DemoCompany): void {
  company.insert(conexoesWhatsapp, { nome_conexao: 'WhatsApp do Usuário', status: 'CONECTADO' });
}
