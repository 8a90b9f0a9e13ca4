import { onlyDigits } from '../../src/renderer/data/digits.ts';
import { toE164Phone } from '../../src/renderer/data/international-phone.ts';
import type { Records } from '../frame/records.ts';
import { Refusal } from '../frame/refusal.ts';
import { type ConexaoWhatsapp, conexoesWhatsapp } from './records/conexoes-whatsapp.ts';

/** The number that a message would go to. Refuses what could not be sent; the stand-in itself sends nothing. */
export function demandWhatsapp(company: Records, telefone: string | null | undefined): string {
  const number = whatsappNumber(telefone);
  if (!number) throw new Refusal(400, 'TELEFONE_INVALIDO', 'O cliente não tem um telefone válido no cadastro.');
  if (isWhatsappConnected(company)) return number;
  const codigo = 'WHATSAPP_DESCONECTADO';
  throw new Refusal(409, codigo, 'O WhatsApp da loja está desconectado.', { codigo });
}

export function isWhatsappConnected(company: Records): boolean {
  return whatsappConnection(company)?.status === 'CONECTADO';
}

/** A company has one at most. In the test mode no phone takes part: a new one counts as scanned after a few seconds. */
export function whatsappConnection(company: Records): ConexaoWhatsapp | undefined {
  const conexao = company.first(conexoesWhatsapp, {});
  const isScanned = conexao?.status === 'AGUARDANDO' && Date.now() - Date.parse(conexao.criado_em) >= 3000;
  return isScanned ? { ...conexao, status: 'CONECTADO' } : conexao;
}

/** 5519990010101; empty for what is no Brazilian number with its area code. */
export function whatsappNumber(telefone: string | null | undefined): string {
  const digits = onlyDigits(toE164Phone(telefone ?? ''));
  return /^55[1-9]\d{9,10}$/.test(digits) ? digits : '';
}
