import { useQuery } from '@tanstack/react-query';
import { ArrowLeft, FileUp, ScanBarcode, Search, Upload, X } from 'lucide-react';
import { type Ref, useState } from 'react';
import { onlyDigits } from '../../data/digits.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { scannedCode } from '../../shell/keys/scanned-codes.ts';
import { StatusDot } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Choice } from '../../shell/ui/choice.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { FileButton } from '../../shell/ui/file-button.tsx';
import { IconButton } from '../../shell/ui/icon-button.tsx';
import { statusNfeEntradaQuery } from './nfe-entrada.ts';
import { ACCESS_KEY_LENGTH, type StatusNfeEntrada } from './nota-entrada-record.ts';
import { type ReadNota, useNotaIntake } from './use-nota-intake.ts';

type EntryMode = 'chave' | 'arquivo';

/** The two ways in which a note comes in. */
export function NotaIntake({ onRead }: { onRead: (read: ReadNota) => void }) {
  const [mode, setMode] = useState<EntryMode | null>(null);
  const [key, setKey] = useState('');
  const intake = useNotaIntake(onRead);
  const status = useQuery(statusNfeEntradaQuery());

  // Also over a button, and behind the key of a note that SEFAZ didn't know, where the field has no room left.
  const scans = useDialogKeys((event) => {
    const scanned = scannedCode(event);
    if (scanned?.length !== ACCESS_KEY_LENGTH || !status.data?.disponivel) return false;
    if (intake.busy) return true;
    setMode('chave');
    setKey(scanned);
    void intake.fetchNotaByAccessKey(scanned);
    return true;
  }, 'scans');

  if (!mode) {
    return <EntryChoices ref={scans} status={status.isError ? unknownStatus : status.data} onChoose={setMode} />;
  }
  return (
    <div ref={scans} className="space-y-3">
      <Button variant="quiet" size="sm" icon={<ArrowLeft />} className="-ml-2.5" onClick={() => setMode(null)}>
        Voltar
      </Button>
      {mode === 'chave' ? (
        <>
          <Field
            label="Chave de acesso da NF-e"
            hint="O leitor de código de barras preencherá este campo automaticamente."
          >
            <div className="flex gap-2 max-sm:flex-col">
              <TextField
                autoFocus
                inputMode="numeric"
                isTypedAnew={false}
                placeholder="Bipe ou digite os 44 dígitos"
                className="font-mono"
                value={key}
                onChange={({ target }) => setKey(onlyDigits(target.value).slice(0, ACCESS_KEY_LENGTH))}
                onKeyDown={(event) => event.key === 'Enter' && intake.fetchNotaByAccessKey(key)}
              />
              <Button
                variant="primary"
                icon={<Search />}
                disabled={key.length !== ACCESS_KEY_LENGTH}
                busy={intake.busy !== null && 'Consultar'}
                onClick={() => intake.fetchNotaByAccessKey(key)}
              >
                Consultar
              </Button>
            </div>
          </Field>
          <button
            type="button"
            className="min-h-10 text-left font-medium text-accent hover:underline"
            onClick={() => setMode('arquivo')}
          >
            Não conseguiu consultar? Importar o XML manualmente
          </button>
        </>
      ) : (
        <Field label="Selecionar Arquivo XML" hint="Selecione um arquivo XML de nota fiscal (NFe)">
          <div className="flex gap-2">
            <FileButton
              autoFocus
              accept=".xml"
              icon={<Upload />}
              className="min-w-0 flex-1 shrink"
              busy={intake.busy === 'reading' && 'Processando...'}
              onPick={intake.loadNotaEntradaXml}
            >
              <span className="truncate">{intake.fileName || 'Selecionar XML'}</span>
            </FileButton>
            {intake.fileName && (
              <IconButton variant="secondary" label="Remover arquivo" onClick={intake.forgetFile}>
                <X />
              </IconButton>
            )}
          </div>
        </Field>
      )}
    </div>
  );
}

const unknownStatus: StatusNfeEntrada = {
  disponivel: false,
  motivo: 'Disponível apenas no módulo fiscal com certificado A1 válido.',
};

interface EntryChoicesProps {
  ref: Ref<HTMLDivElement>;
  status?: StatusNfeEntrada;
  onChoose: (mode: EntryMode) => void;
}

function EntryChoices({ ref, status, onChoose }: EntryChoicesProps) {
  return (
    <div ref={ref} className="space-y-2">
      <Choice
        icon={<ScanBarcode />}
        name="Digitar ou bipar chave"
        description="Consulte a NF-e de entrada na SEFAZ usando a chave de 44 dígitos."
        disabled={!status?.disponivel}
        onClick={() => onChoose('chave')}
      >
        <StatusDot
          tone={!status ? 'neutral' : status.disponivel ? 'success' : 'warning'}
          className="mt-1 whitespace-normal"
        >
          {statusText(status)}
        </StatusDot>
      </Choice>
      <Choice
        icon={<FileUp />}
        name="Importar arquivo XML"
        description="Selecione o XML recebido do fornecedor e continue pelo fluxo atual."
        onClick={() => onChoose('arquivo')}
      />
    </div>
  );
}

function statusText(status?: StatusNfeEntrada): string {
  if (!status) return 'Verificando configuração fiscal...';
  return status.disponivel ? 'Fiscal e certificado A1 disponíveis' : status.motivo;
}
