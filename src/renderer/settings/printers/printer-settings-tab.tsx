/*
 * Joins three reads into one list of print destinations: the company's print settings, the
 * preparation stations and the printers installed on this machine. Settings and stations are gated
 * by WhenRead, while the installed printers have a loading text of their own inside it. Each
 * destination gets a form, whether or not a printer is stored for it. The list below shows the
 * configured ones, and its single editor serves both a new printer and a change to an existing
 * one.
 */
import { useQuery } from '@tanstack/react-query';
import { Plus, Printer } from 'lucide-react';
import { useState } from 'react';
import { configImpressaoQuery } from '../../data/company/impressao.ts';
import { estacoesPreparoQuery } from '../../products/estacoes-preparo.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { useSettingsRead } from '../frame/use-settings-read.ts';
import { SettingsLoading, WhenRead } from '../frame/when-read.tsx';
import { buildPrintDestinations } from './print-destinations.ts';
import { devicePortsQuery, installedPrintersQuery, printerChoices } from './printer-devices.ts';
import { PrinterEditor } from './printer-editor.tsx';
import { type DestinationPrinter, isPrinterConfigured, printerFormFromConfig } from './printer-form.ts';
import { PrinterGroups } from './printer-groups.tsx';

const LOADING = 'Carregando impressoras...';

export function PrinterSettingsTab() {
  const config = useSettingsRead(configImpressaoQuery());
  const stations = useSettingsRead(estacoesPreparoQuery());
  const installed = useQuery(installedPrintersQuery);
  // Keeps the ports that one editor has listed for the next.
  useQuery({ ...devicePortsQuery, enabled: false });

  // This runs on each render, also before the reads have answered, hence the empty station list
  // and the optional chaining on the settings.
  const printers = buildPrintDestinations(stations.data ?? []).map((destination) => ({
    ...destination,
    form: printerFormFromConfig(config.data?.[destination.key], destination.key),
    isShared: config.data?.[destination.key]?.modo_conexao === 'rede',
  }));
  // The counter's form goes to printerChoices together with the installed printers. It is
  // undefined if no destination has that key.
  const counter = printers.find(({ key }) => key === 'balcao');
  // A local database that can't be read answers null.
  const configRead = config.data === null ? { ...config, hasFailed: true } : config;

  return (
    <WhenRead reads={[configRead, stations]} loadingText={LOADING}>
      {installed.data ? (
        <Printers printers={printers} choices={printerChoices(installed.data, counter?.form)} />
      ) : (
        <SettingsLoading text={LOADING} />
      )}
    </WhenRead>
  );
}

function Printers({ printers, choices }: { printers: DestinationPrinter[]; choices: string[] }) {
  // Three states in one value: null is closed, an empty object opens the editor for a new printer,
  // and one with `edited` opens it for that printer.
  const [editor, setEditor] = useState<{ edited?: DestinationPrinter } | null>(null);
  // With four destinations and four configured, the two lengths are equal and the button for a new
  // printer is disabled, as no destination is free.
  const configured = printers.filter(({ form }) => isPrinterConfigured(form));

  return (
    <>
      {choices.length === 0 && (
        <Notice tone="warning">
          Nenhuma impressora encontrada. Instale uma impressora no Windows e reabra esta tela.
        </Notice>
      )}
      <Button
        variant="primary"
        icon={<Plus />}
        className="md:self-end"
        disabled={configured.length === printers.length}
        onClick={() => setEditor({})}
      >
        Nova impressora
      </Button>
      {configured.length > 0 ? (
        <PrinterGroups printers={configured} onEdit={(edited) => setEditor({ edited })} />
      ) : (
        <Card>
          <EmptyState icon={<Printer />} title="Nenhuma impressora cadastrada." />
        </Card>
      )}
      {editor && (
        <PrinterEditor printers={printers} choices={choices} edited={editor.edited} onClose={() => setEditor(null)} />
      )}
    </>
  );
}
