/*
 * Runs the configuration test on request and reports it twice: briefly in a toast, and in full in
 * a dialog. The button clears the last result, opens the dialog and starts the run. The answer
 * then goes into state for the findings, and its summary goes to the toast. The findings show
 * three totals and one row for each checked area, with tone and icon chosen from the counts and
 * statuses.
 */
import { CircleCheck, CircleX, ListChecks, TriangleExclamationPoint } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../../data/dates.ts';
import type { FiscalCheck, FiscalTestResult } from '../../../sales/nota-fiscal-record.ts';
import { testarConfiguracaoFiscal } from '../../../sales/notas-fiscais.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { classes } from '../../../shell/ui/classes.ts';
import { Dialog } from '../../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../../shell/ui/dialogs/dialog-header.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { inkTone, softTone, type Tone } from '../../../shell/ui/tone.ts';
import { refusalToast } from '../../frame/failure-toasts.ts';
import { SettingsLoading } from '../../frame/when-read.tsx';

/** Has the server judge the stored configuration, and shows what it found. */
export function FiscalTest() {
  // Nothing is saved here; useSave lends its busy state and its failure toast to a call that only
  // asks.
  const testing = useSave();
  // Kept apart from the result, so that the dialog can open before there is an answer and close
  // without discarding one.
  const [isOpen, setOpen] = useState(false);
  const [result, setResult] = useState<FiscalTestResult | null>(null);

  // The old result goes before the new run starts. Otherwise the findings of the last run would
  // stand below the loading text as if they were current.
  function runFiscalTest() {
    setOpen(true);
    setResult(null);
    void testing.run({
      write: testarConfiguracaoFiscal,
      failure: refusalToast('Erro ao testar', 'Erro ao testar configuração'),
      // The same answer serves both reports: the dialog gets all of it, the toast only the summary
      // counts.
      onSaved(answer) {
        setResult(answer);
        tellOutcome(answer.resumo);
      },
    });
  }

  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-2 border-t border-line pt-3">
      <div className="min-w-56 flex-1">
        <h3 className="font-medium">Testar Configuração Fiscal</h3>
        <p className="text-ink-muted">Valide certificado, CSC e configurações antes de emitir notas</p>
      </div>
      <Button
        icon={<ListChecks />}
        busy={testing.isSaving && 'Testando...'}
        onClick={runFiscalTest}
        className="max-sm:grow"
      >
        Testar Agora
      </Button>
      <Dialog open={isOpen} onOpenChange={setOpen}>
        <DialogHeader icon={<ListChecks />} title="Resultado do Teste de Configuração" />
        {testing.isSaving && <SettingsLoading text="Validando configurações..." />}
        {result && (
          <>
            <Findings result={result} />
            <DialogFooter>
              <Button onClick={() => setOpen(false)}>Fechar</Button>
            </DialogFooter>
          </>
        )}
      </Dialog>
    </div>
  );
}

/**
 * Errors outrank alerts, and the order of the branches keeps it so: 1 error with 2 alerts gives
 * the error toast, which names both counts, while 0 errors with 2 alerts gives the milder one. The
 * count of successes plays no part, so zero errors and zero alerts are enough for the success
 * toast.
 */
function tellOutcome({ erro, alerta }: FiscalTestResult['resumo']): void {
  if (erro > 0) toast.error('⚠️ Problemas encontrados', `${erro} erro(s) e ${alerta} alerta(s) detectados.`);
  else if (alerta > 0) toast.info('⚠️ Atenção necessária', `${alerta} alerta(s) encontrado(s).`);
  else toast.success('✅ Configuração válida!', 'Todos os testes passaram com sucesso.');
}

function Findings({ result: { resumo, configuracao, certificado, csc, sefaz } }: { result: FiscalTestResult }) {
  // The details may be missing. The expiry is then undefined, and the certificate's row leaves out
  // its third line.
  const validade = certificado.detalhes?.validade;
  return (
    <DialogBody className="space-y-2">
      <dl className="grid grid-cols-3 gap-2">
        <Count label="Sucesso" count={resumo.sucesso} tone="success" />
        <Count label="Alertas" count={resumo.alerta} tone="warning" />
        <Count label="Erros" count={resumo.erro} tone="danger" />
      </dl>
      <ul className="divide-y divide-line">
        <CheckRow title="Configuração Básica" check={configuracao} />
        <CheckRow
          title="Certificado A1"
          check={certificado}
          detail={validade && `Validade: ${formatDateBR(validade)}`}
        />
        <CheckRow title="Código CSC" check={csc} />
        <CheckRow title="Configuração NFCe" check={sefaz} />
      </ul>
    </DialogBody>
  );
}

/**
 * A count of 0 is shown in the neutral tone, so that "Erros 0" isn't painted as a danger. The
 * markup has the label before the number, as a description list wants it, and the reversed column
 * puts the number on top.
 */
function Count({ label, count, tone }: { label: string; count: number; tone: Tone }) {
  return (
    <div
      className={classes('flex flex-col-reverse items-center rounded-card py-3', softTone[count ? tone : 'neutral'])}
    >
      <dt className="font-medium">{label}</dt>
      <dd className="text-2xl font-semibold">{count}</dd>
    </div>
  );
}

function CheckRow({ title, check, detail }: { title: string; check: FiscalCheck; detail?: string }) {
  // A status other than these two is marked as an error, so a value this code doesn't know can't
  // pass for a success and can't leave the lookup without an icon.
  const { Icon, tone, word } = marks[check.status === 'sucesso' || check.status === 'alerta' ? check.status : 'erro'];
  return (
    <li className="flex gap-3 py-3">
      <Icon role="img" aria-label={word} className={classes('size-5 shrink-0', inkTone[tone])} />
      <div className="min-w-0">
        <p className="font-medium">{title}</p>
        <p className="text-ink-muted">{check.mensagem}</p>
        {detail && <p className="text-ink-muted">{detail}</p>}
      </div>
    </li>
  );
}

/**
 * The literal types let each tone index inkTone. The word is the icon's accessible name, since
 * colour and shape alone tell a screen reader nothing.
 */
const marks = {
  sucesso: { Icon: CircleCheck, tone: 'success', word: 'Sucesso' },
  alerta: { Icon: TriangleExclamationPoint, tone: 'warning', word: 'Alerta' },
  erro: { Icon: CircleX, tone: 'danger', word: 'Erro' },
} as const;
