import { ChevronDown, Pencil, Trash } from 'lucide-react';
import { useState } from 'react';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Checkbox } from '../../shell/ui/fields/checkbox.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import type { LinkRules, ProductLink } from './product-links.ts';

interface LinkCardProps {
  link: ProductLink;
  /** Starts open, with the focus: the button that linked it is disabled from then on. */
  isNew: boolean;
  onChange: (rules: Partial<LinkRules>) => void;
  /** Absent while the group hasn't been read. */
  onEditGroup: (() => void) | undefined;
  onRemove: () => void;
}

export function LinkCard({ link, isNew, onChange, onEditGroup, onRemove }: LinkCardProps) {
  const [isExpanded, setExpanded] = useState(isNew);
  const [takesFocus, setTakesFocus] = useState(isNew);
  const { grupo_nome, componentes, obrigatorio, minimo_escolhas, maximo_escolhas, ordem } = link;

  return (
    <li aria-label={grupo_nome} className="rounded-card border border-line">
      <div className="flex flex-wrap items-center justify-end gap-x-2 p-2">
        <button
          type="button"
          aria-expanded={isExpanded}
          className="group flex min-w-0 flex-1 basis-64 items-center gap-3 rounded-control px-2 py-1 text-left hover:bg-canvas"
          onClick={() => setExpanded(!isExpanded)}
        >
          <span className="min-w-0 flex-1">
            <span className="flex flex-wrap items-center gap-2">
              <span className="font-medium wrap-anywhere">{grupo_nome}</span>
              <Badge>{componentes.length} componentes</Badge>
              {obrigatorio && <Badge tone="warning">Obrigatorio</Badge>}
            </span>
            <span className="mt-0.5 block text-xs text-ink-muted">
              Min {minimo_escolhas} • Max {maximo_escolhas} • Ordem {ordem}
            </span>
          </span>
          <ChevronDown className="size-4 shrink-0 text-ink-muted group-aria-expanded:rotate-180" />
        </button>
        <Button variant="quiet" icon={<Pencil />} disabled={!onEditGroup} onClick={onEditGroup}>
          Editar grupo
        </Button>
        <Button variant="quiet" icon={<Trash />} onClick={onRemove}>
          Remover
        </Button>
      </div>
      {isExpanded && (
        <div className="grid grid-cols-3 gap-4 border-t border-line p-4 md:grid-cols-4">
          <div className="max-md:col-span-3">
            <p className="mb-1.5 font-medium">Obrigatorio</p>
            <Checkbox
              autoFocus={takesFocus}
              onBlur={() => setTakesFocus(false)}
              checked={obrigatorio}
              onCheckedChange={(checked) => onChange({ obrigatorio: checked })}
            >
              Exigir escolha
            </Checkbox>
          </div>
          <CountField
            label="Minimo"
            value={minimo_escolhas}
            onValueChange={(count) => onChange({ minimo_escolhas: count })}
          />
          <CountField
            label="Maximo"
            value={maximo_escolhas}
            onValueChange={(count) => onChange({ maximo_escolhas: count })}
          />
          <CountField label="Ordem" value={ordem} onValueChange={(count) => onChange({ ordem: count })} />
        </div>
      )}
    </li>
  );
}

interface CountFieldProps {
  label: string;
  value: number;
  onValueChange: (count: number) => void;
}

/** Shows what is typed until it is left: with a minimum of 3, the 1 of "12" must not turn into a 3. */
function CountField({ label, value, onValueChange }: CountFieldProps) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <Field label={label}>
      <TextField
        inputMode="numeric"
        maxLength={3}
        value={typed ?? value}
        onChange={(event) => {
          const digits = event.target.value.replace(/\D/g, '');
          setTyped(digits);
          onValueChange(Number(digits));
        }}
        onBlur={() => setTyped(null)}
      />
    </Field>
  );
}
