import { useState } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useLatestTask } from '../../shell/use-latest-task.ts';
import { decodeText } from '../decode-text.ts';
import { findArrivedLines } from './arrived-lines.ts';
import { matchNotaItems } from './match-items.ts';
import { consultarNfeEntrada } from './nfe-entrada.ts';
import { ACCESS_KEY_LENGTH, type ItemNotaEntrada, importedBefore, type NotaEntradaXml } from './nota-entrada-record.ts';
import { parseNotaEntradaHeader, parseNotaEntradaItems } from './parse-nota.ts';

export interface ReadNota {
  nota: NotaEntradaXml | null;
  items: ItemNotaEntrada[];
}

/** Brings a note in, from a file or by its access key. Of two that overlap, the later one counts. */
export function useNotaIntake(onRead: (read: ReadNota) => void) {
  const [fileName, setFileName] = useState('');
  const [busy, setBusy] = useState<'reading' | 'querying' | null>(null);
  const begin = useLatestTask();

  async function loadNotaEntradaXml(file: File): Promise<unknown> {
    if (!file.name.toLowerCase().endsWith('.xml')) {
      return toast.error('Arquivo inválido', 'Por favor, selecione um arquivo XML.');
    }
    const counts = begin();
    setFileName(file.name);
    setBusy('reading');
    try {
      const xml = decodeText(await file.arrayBuffer());
      const lines = parseNotaEntradaItems(xml);
      if (lines.length === 0) return toast.error('Nenhum produto encontrado', 'O XML não contém produtos válidos.');
      const nota = parseNotaEntradaHeader(xml);
      const items = await matchNotaItems(lines);
      const arrived = await findArrivedLines(items, nota);
      if (!counts()) return;
      onRead({ nota, items: items.map((line) => (arrived.has(line.id) ? { ...line, ...importedBefore } : line)) });
      toast.success('XML processado', `${items.length} produto(s) encontrado(s).`);
    } catch (error) {
      const reason = apiErrorMessage(error, 'Não foi possível processar o arquivo XML.');
      if (counts()) toast.error('Erro ao processar XML', reason);
    } finally {
      if (counts()) setBusy(null);
    }
  }

  async function fetchNotaByAccessKey(key: string): Promise<unknown> {
    if (busy) return;
    if (key.length !== ACCESS_KEY_LENGTH) {
      return toast.error('Chave inválida', 'A chave de acesso deve conter 44 dígitos.');
    }
    const counts = begin();
    setBusy('querying');
    try {
      const { chave, xml } = await consultarNfeEntrada(key);
      if (counts()) await loadNotaEntradaXml(new File([xml], `NFe-${chave}.xml`, { type: 'application/xml' }));
    } catch (error) {
      if (!counts()) return;
      toast.error('Não foi possível obter o XML', apiErrorMessage(error, 'Importe o arquivo XML manualmente.'));
      setBusy(null);
    }
  }

  function forgetFile() {
    begin();
    setFileName('');
    setBusy(null);
  }

  return { fileName, busy, loadNotaEntradaXml, fetchNotaByAccessKey, forgetFile };
}
