import { useQuery } from '@tanstack/react-query';
import { Check, ChevronDown, Search } from 'lucide-react';
import { type KeyboardEvent, memo, useMemo, useState } from 'react';
import { FailedReadNotice } from '../../shell/page/list-states.tsx';
import { bringIntoView } from '../../shell/ui/bring-into-view.ts';
import { classes } from '../../shell/ui/classes.ts';
import { fieldClasses, fieldSizes } from '../../shell/ui/fields/field-classes.ts';
import { FieldWiringContext, useFieldWiring } from '../../shell/ui/fields/field-wiring.ts';
import { optionAfterKey } from '../../shell/ui/fields/option-keys.ts';
import { pointedOption } from '../../shell/ui/fields/option-list.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { useSearchedList } from '../../shell/ui/fields/use-searched-list.ts';
import { Popover } from '../../shell/ui/popover.tsx';
import type { ResultRowPlace } from '../../shell/ui/tables/result-row.tsx';
import { matchingServiceCodes, type NationalServiceCode, nationalServiceCodesQuery } from './national-service-codes.ts';

interface ServiceTaxCodePickerProps {
  /** Empty for none. A code that the table lacks shows the placeholder, and stays. */
  value: string;
  onChange: (codigo: string) => void;
  placeholder?: string;
  triggerClassName?: string;
}

/** Chooses a `codigo_tributacao_nacional`. It has no empty choice. */
export function ServiceTaxCodePicker({
  value,
  onChange,
  placeholder = 'Selecionar código do serviço...',
  triggerClassName,
}: ServiceTaxCodePickerProps) {
  const wiring = useFieldWiring({});
  const [isOpen, setOpen] = useState(false);
  const table = useQuery(nationalServiceCodesQuery);
  const chosen = table.data?.find(({ codigo }) => codigo === value);

  function choose(codigo: string) {
    setOpen(false);
    onChange(codigo);
  }

  function openByArrow(event: KeyboardEvent) {
    if (event.key !== 'ArrowDown') return;
    event.preventDefault();
    setOpen(true);
  }

  const trigger = (
    <button
      type="button"
      role="combobox"
      aria-expanded={isOpen}
      {...wiring}
      title={chosen?.descricao}
      onKeyDown={openByArrow}
      className={classes(fieldClasses, fieldSizes.md, 'flex min-w-0 items-center gap-2 text-left', triggerClassName)}
    >
      {chosen && <span className={codeClasses}>{chosen.codigo}</span>}
      <span className={classes('flex-1 truncate', !chosen && 'text-ink-faint')}>
        {chosen?.descricao ?? (value && table.isPending ? 'Carregando...' : placeholder)}
      </span>
      <ChevronDown className="size-4 shrink-0 text-ink-muted" />
    </button>
  );

  return (
    <div className="space-y-2">
      <Popover
        trigger={trigger}
        open={isOpen && table.isSuccess}
        onOpenChange={setOpen}
        aria-label="Códigos de serviço"
        className="flex w-(--radix-popover-trigger-width) flex-col gap-1 overflow-hidden p-1"
      >
        {/* The label around the picker names its button, not the search field. */}
        <FieldWiringContext value={null}>
          <CodeSearch codes={table.data ?? []} value={value} onChoose={choose} />
        </FieldWiringContext>
      </Popover>
      <FailedReadNotice query={table}>Não foi possível carregar a lista.</FailedReadNotice>
    </div>
  );
}

const codeClasses = 'shrink-0 font-mono text-xs leading-5 text-ink-muted';

interface CodeSearchProps {
  codes: readonly NationalServiceCode[];
  value: string;
  onChoose: (codigo: string) => void;
}

/** The focus stays in the search field; the list shows where the keys have led. */
function CodeSearch({ codes, value, onChoose }: CodeSearchProps) {
  const [typed, setTyped] = useState('');
  const matches = useMemo(() => matchingServiceCodes(codes, typed), [codes, typed]);
  const list = useSearchedList(
    matches.length,
    codes.findIndex(({ codigo }) => codigo === value),
  );

  function type(text: string) {
    setTyped(text);
    list.point(text.trim() ? 0 : -1);
  }

  function choose(index: number | null) {
    const entry = matches[index ?? -1];
    if (entry) onChoose(entry.codigo);
  }

  function press(event: KeyboardEvent) {
    if (event.key === 'Enter') choose(list.active);
    else if (/^(Arrow|Page)(Up|Down)$/.test(event.key)) {
      const options = matches.map(({ codigo, descricao }) => ({ value: codigo, label: descricao }));
      list.point(optionAfterKey(options, list.active, event.key) ?? list.active);
    } else return;
    event.preventDefault();
  }

  return (
    <>
      <div className="p-1">
        <TextField
          {...list.field}
          aria-label={searchPlaceholder}
          aria-autocomplete="list"
          icon={<Search />}
          placeholder={searchPlaceholder}
          value={typed}
          onChange={(event) => type(event.target.value)}
          onKeyDown={press}
        />
      </div>
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the search field steers the list. */}
      <div
        ref={keepActiveInView}
        id={list.id}
        role="listbox"
        aria-label="Códigos"
        tabIndex={-1}
        onMouseDown={(event) => event.preventDefault()}
        onClick={(event) => choose(pointedOption(event))}
        className="max-h-72 overflow-y-auto overscroll-contain empty:hidden"
      >
        {matches.map((entry, index) => (
          <CodeRow key={entry.codigo} {...list.row(index)} entry={entry} isChosen={entry.codigo === value} />
        ))}
      </div>
      {matches.length === 0 && (
        <p role="status" className="p-3 text-center text-sm text-ink-muted">
          Nenhum código encontrado.
        </p>
      )}
    </>
  );
}

const searchPlaceholder = 'Pesquisar por código ou descrição...';

/** The panel gets its width only after it is drawn, and the descriptions then wrap anew. */
function keepActiveInView(list: HTMLDivElement) {
  const sizes = new ResizeObserver(() => bringIntoView(list.querySelector('[data-active="true"]')));
  sizes.observe(list);
  return () => sizes.disconnect();
}

interface CodeRowProps extends ResultRowPlace {
  entry: NationalServiceCode;
  isChosen: boolean;
}

const CodeRow = memo(({ id, index, isHighlighted, entry, isChosen }: CodeRowProps) => (
  <div
    ref={isHighlighted ? bringIntoView : undefined}
    id={id}
    role="option"
    tabIndex={-1}
    data-index={index}
    data-active={isHighlighted}
    aria-selected={isChosen}
    className={classes(
      'flex gap-3 rounded-control px-3 py-2.5 text-sm',
      isHighlighted ? 'bg-sunken' : 'hover:bg-canvas',
    )}
  >
    <span className={codeClasses}>{entry.codigo}</span>
    <span className="min-w-0 flex-1">{entry.descricao}</span>
    {isChosen && <Check className="mt-0.5 size-4 shrink-0 text-success" />}
  </div>
));
