import { useQuery } from '@tanstack/react-query';
import { ChevronDown } from 'lucide-react';
import { useState } from 'react';
import { empresaAtualQuery } from '../../../data/company/empresa.ts';
import { onlyDigits } from '../../../data/digits.ts';
import type { FormFields } from '../../../shell/form/use-form.ts';
import { bringIntoView } from '../../../shell/ui/bring-into-view.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../../shell/ui/notice.tsx';
import type { NotaAvulsaKind } from '../nota-avulsa-record.ts';
import { type NoteCfop, noteCfop } from '../note-cfop.ts';
import type { NoteForm } from '../note-form.ts';

export function FiscalDetails({ form, kind }: { form: FormFields<NoteForm>; kind: NotaAvulsaKind }) {
  const { data: company } = useQuery(empresaAtualQuery());
  const [isExpanded, setExpanded] = useState(false);
  const { recipient, returnedSale } = form.values;
  const cfop = noteCfop(kind, form.values.cfop, recipient.uf, company?.estado);

  return (
    <div className="rounded-card bg-canvas">
      <button
        type="button"
        aria-expanded={isExpanded}
        className="group flex w-full items-center justify-between gap-2 rounded-card px-4 py-2.5 text-left text-ink-muted"
        onClick={() => setExpanded(!isExpanded)}
      >
        <span>
          Detalhes fiscais: CFOP {cfop.effective} <span className="font-medium text-accent">(trocar)</span> ·{' '}
          {kind.saida ? 'saída' : 'entrada de devolução'} · sem destaque de imposto
        </span>
        <ChevronDown className="size-4 shrink-0 group-aria-expanded:rotate-180" />
      </button>
      {isExpanded && (
        <div ref={bringIntoView} className="space-y-3 px-4 pb-4">
          <p>
            Natureza: {kind.titulo} · CFOP {cfop.effective} (
            {cfop.isSameState ? 'dentro do estado' : 'pra outro estado'})
          </p>
          <CfopChoice kind={kind} cfop={cfop} {...form.field('cfop')} />
          {cfop.error && <Notice tone="danger">{cfop.error}</Notice>}
          {cfop.warning && <Notice tone="warning">{cfop.warning}</Notice>}
          <p className="text-xs text-ink-muted">
            ICMS: {kind.saida ? 'CSOSN 400 (não tributada)' : 'CSOSN 900'} · PIS/COFINS: CST 08 (sem incidência) ·
            Pagamento: sem pagamento
          </p>
          {returnedSale && (
            <p className="text-xs text-ink-muted">
              Nota referenciada: <span className="font-mono break-all">{returnedSale.chave}</span>
            </p>
          )}
        </div>
      )}
    </div>
  );
}

interface CfopChoiceProps {
  kind: NotaAvulsaKind;
  cfop: NoteCfop;
  /** The override. */
  value: string;
  onValueChange: (override: string) => void;
}

function CfopChoice({ kind: { cfopDentro, cfopFora }, cfop, value, onValueChange }: CfopChoiceProps) {
  const offered = [
    { code: cfopDentro, reach: 'dentro do estado' },
    { code: cfopFora, reach: 'pra outro estado' },
  ];
  return (
    <div>
      <p className="mb-1.5 font-medium">
        CFOP da nota <span className="font-normal text-ink-muted">(vale pra todos os itens)</span>
      </p>
      <div className="flex flex-wrap gap-2">
        {offered.map(({ code, reach }) => (
          <Button
            key={code}
            aria-pressed={code === cfop.effective}
            className="aria-pressed:border-accent aria-pressed:bg-accent-soft aria-pressed:text-accent-ink"
            onClick={() => onValueChange(code === cfop.usual ? '' : code)}
          >
            {code} · {reach}
          </Button>
        ))}
        <div className="w-24">
          <TextField
            inputMode="numeric"
            isTypedAnew={false}
            aria-label="Outro"
            aria-invalid={Boolean(cfop.error)}
            placeholder="Outro"
            value={value === cfopDentro || value === cfopFora ? '' : value}
            onChange={(event) => onValueChange(onlyDigits(event.target.value).slice(0, 4))}
          />
        </div>
      </div>
    </div>
  );
}
