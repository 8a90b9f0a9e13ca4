import { useQuery, useQueryClient } from '@tanstack/react-query';
import { Clock, LoaderCircle, Search, SearchX, Wrench } from 'lucide-react';
import { type MouseEvent, useRef, useState } from 'react';
import { formatCurrency } from '../data/money.ts';
import { serviceDuration } from '../products/services/service-duration.ts';
import type { Servico } from '../products/servico-record.ts';
import { servicosQuery } from '../products/servicos.ts';
import { FormActionButtons } from '../shell/form/form-action-buttons.tsx';
import { useDialogKeys } from '../shell/keys/dialog-keys.ts';
import { isForList, useKeysAhead } from '../shell/keys/type-ahead.ts';
import { bringMarkedIntoView } from '../shell/ui/bring-into-view.ts';
import { Dialog } from '../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../shell/ui/empty-state.tsx';
import { ErrorState } from '../shell/ui/error-state.tsx';
import { pointedOption } from '../shell/ui/fields/option-list.tsx';
import { TextField } from '../shell/ui/fields/text-field.tsx';
import { returnToSearch, useSearchedList } from '../shell/ui/fields/use-searched-list.ts';
import { LoadingRows } from '../shell/ui/tables/loading-rows.tsx';
import type { ResultRowPlace } from '../shell/ui/tables/result-row.tsx';
import { useIsMounted } from '../shell/use-is-mounted.ts';

interface ServicoSearchModalProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
  /** The quantity is always 1. */
  onServicoSelect: (servico: Servico, quantidade: number) => void;
}

/** Finds one registered service. What becomes of it is the caller's. */
export function ServicoSearchModal({ isOpen, ...search }: ServicoSearchModalProps) {
  return (
    <Dialog open={isOpen} onOpenChange={search.onOpenChange} className="sm:h-160">
      <ServicoSearch {...search} />
    </Dialog>
  );
}

const SUGGESTIONS = 10;

function ServicoSearch({ onOpenChange, onServicoSelect }: Omit<ServicoSearchModalProps, 'isOpen'>) {
  const client = useQueryClient();
  const isMounted = useIsMounted();
  const field = useRef<HTMLInputElement>(null);
  const [text, setText] = useState('');
  const isSearch = text.trim() !== '';
  const services = useQuery({ ...servicosQuery(text), retry: false });
  const shown = isSearch ? (services.data ?? []) : (services.data ?? []).slice(0, SUGGESTIONS);
  const list = useSearchedList(shown.length, -1);

  function choose(servico: Servico | undefined) {
    if (!servico || !isMounted.current) return;
    isMounted.current = false;
    onServicoSelect(servico, 1);
    onOpenChange(false);
  }

  /** An Enter that is quicker than the list takes a service only if it is the only one. */
  async function chooseByKey(focused: Element) {
    const index = Number(focused.getAttribute('data-index') ?? list.active);
    if (index >= 0) return choose(shown[index]);
    if (!isSearch) return;
    const found = await client.ensureQueryData({ ...servicosQuery(text), retry: false }).catch(() => []);
    if (found.length === 1 && field.current?.value === text) choose(found[0]);
  }

  const isAhead = useKeysAhead(services.isPending);
  const keys = useDialogKeys((event) => {
    const { key, repeat, target } = event;
    if (isForList(event) && isAhead(event)) return true;
    returnToSearch(event, field.current);
    if (key.startsWith('Arrow')) field.current?.focus();
    if (key === 'ArrowDown') list.step(1);
    else if (key === 'ArrowUp') list.step(-1);
    else if (key !== 'Enter' || target instanceof HTMLButtonElement) return false;
    else if (!repeat) void chooseByKey(target as Element);
    return true;
  });

  return (
    <>
      <DialogHeader
        icon={<Wrench />}
        title="Consulta de Serviço"
        subtitle="Pesquise por nome, descrição ou categoria"
      />
      <div ref={keys} className="shrink-0 space-y-2 border-b border-line bg-canvas px-5 py-3">
        <TextField
          ref={field}
          size="lg"
          {...list.field}
          aria-label="Pesquisar serviço"
          placeholder="Digite o nome do serviço para buscar..."
          spellCheck={false}
          value={text}
          onChange={(event) => {
            setText(event.target.value);
            list.point(-1);
          }}
          action={
            services.isFetching ? (
              <LoaderCircle className="mr-2.5 size-5 animate-spin text-ink-muted" />
            ) : (
              text && <Search className="mr-2.5 size-5 text-ink-muted" />
            )
          }
        />
        <p className="text-xs text-ink-muted">
          <strong className="font-medium">Dica:</strong> Use este modal para buscar e adicionar serviços cadastrados
          rapidamente ao orçamento.
        </p>
      </div>
      <DialogBody className="scroll-py-2 px-gutter-2 py-2">
        {services.isPending && <LoadingRows />}
        {services.isLoadingError && (
          <ErrorState
            title="Não foi possível carregar os serviços"
            retrying={services.isFetching}
            onRetry={() => services.refetch()}
          />
        )}
        {services.isSuccess && isSearch && shown.length === 0 && (
          <EmptyState icon={<SearchX />} title="Nenhum serviço encontrado" description="Tente buscar por outro termo" />
        )}
        {services.isSuccess && !isSearch && shown.length === 0 && (
          <EmptyState icon={<Wrench />} title="Nenhum serviço cadastrado" />
        )}
        {!isSearch && shown.length > 0 && !services.isFetching && (
          <h3 className="px-3 pt-1 pb-2 text-xs font-medium text-ink-muted">Sugestões</h3>
        )}
        {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keys are the dialog's. */}
        <div
          id={list.id}
          role="listbox"
          aria-label="Serviços"
          tabIndex={-1}
          // A list that appears under a resting pointer must not take its highlight.
          onPointerMove={(event) => list.point(pointedOption(event) ?? -1)}
          onClick={(event: MouseEvent) => choose(shown[pointedOption(event) ?? -1])}
        >
          {shown.map((servico, index) => (
            <ServicoCard key={servico.id} {...list.row(index)} servico={servico} onFocus={() => list.point(index)} />
          ))}
        </div>
      </DialogBody>
      <FormActionButtons cancelText="Fechar" hideSaveButton onCancel={() => onOpenChange(false)} />
    </>
  );
}

interface ServicoCardProps extends ResultRowPlace {
  servico: Servico;
  onFocus: () => void;
}

function ServicoCard({ id, index, servico, isHighlighted, onFocus }: ServicoCardProps) {
  const { nome, categoria, descricao, tempo_estimado_minutos, preco } = servico;
  return (
    <div
      ref={isHighlighted ? bringMarkedIntoView : undefined}
      id={id}
      role="option"
      tabIndex={0}
      data-index={index}
      aria-selected={isHighlighted}
      onFocus={onFocus}
      className="flex min-h-14 items-center gap-4 rounded-control px-3 py-2 aria-selected:bg-accent-soft"
    >
      <div className="min-w-0 flex-1">
        <p className="truncate text-base font-medium" title={nome}>
          {nome}
        </p>
        {descricao && <p className="line-clamp-2 text-ink-muted">{descricao}</p>}
        <p className="flex flex-wrap items-center gap-x-3 text-xs text-ink-muted">
          {categoria && <span>{categoria}</span>}
          {tempo_estimado_minutos > 0 && (
            <span className="flex items-center gap-1">
              <Clock className="size-3.5" />
              {serviceDuration(tempo_estimado_minutos)}
            </span>
          )}
        </p>
      </div>
      <span className="money shrink-0 text-base font-semibold">{formatCurrency(preco)}</span>
    </div>
  );
}
