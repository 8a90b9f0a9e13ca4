import { useQuery } from '@tanstack/react-query';
import { empresaAtualQuery } from '../../../data/company/empresa.ts';
import type { TipoCupom } from '../../../data/company/empresa-record.ts';
import { configImpressaoQuery } from '../../../data/company/impressao.ts';
import type { PrinterConfig } from '../../../data/company/impressao-record.ts';

/** What the company issues, and what its counter printer does by itself. */
export interface FollowUpHabits {
  tipoCupom: TipoCupom | null | undefined;
  automaticMode: PrinterConfig['modo_auto_impressao_venda'] | undefined;
}

/** `isReady` once they are known. */
export function useFollowUpHabits(): FollowUpHabits & { isReady: boolean } {
  const empresa = useQuery(empresaAtualQuery());
  const printers = useQuery(configImpressaoQuery());
  return {
    tipoCupom: empresa.data?.tipo_cupom,
    automaticMode: printers.data?.balcao?.modo_auto_impressao_venda,
    isReady: !empresa.isPending && !printers.isPending,
  };
}

/** Each sale gets its NFC-e without being asked for. */
export function issuesNotesItself({ tipoCupom, automaticMode }: FollowUpHabits): boolean {
  return automaticMode === 'fiscal' && tipoCupom === 'nfce';
}
