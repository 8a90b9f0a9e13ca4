import { useQuery } from '@tanstack/react-query';
import { FileText, ImageOff } from 'lucide-react';
import { useState } from 'react';
import { formatDateBR } from '../../data/dates.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { CachedImage } from '../../shell/cached-image.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { AparelhoInfoBox } from '../aparelho-info-box.tsx';
import type { Orcamento, OrcamentoStatus } from '../orcamento-record.ts';
import { orcamentoQuery } from '../orcamentos.ts';
import { calendarDay, formatCriadoEm } from '../quote-dates.ts';
import { type QuoteActions, QuoteFooter } from './quote-footer.tsx';
import { QuoteHeaderButtons } from './quote-header-buttons.tsx';
import { quoteMargin } from './quote-margins.ts';
import { canCancelQuote, isOpenQuote, orcamentoStatusBadgeClass, orcamentoStatusLabel } from './quote-status.ts';
import { RecordFacts, WrittenText } from './record-facts.tsx';
import { SavedLines } from './saved-lines.tsx';
import { SavedTotals } from './saved-totals.tsx';

interface OrcamentoDetailModalProps extends QuoteActions {
  id: string;
  /** The quote as a list has it, shown until all of it has been read. */
  listed?: Orcamento;
  onClose: () => void;
}

/** One quote with all that can be done to it. Open while it is mounted; an action that isn't given isn't offered. */
export function OrcamentoDetailModal({ id, listed, onClose, ...actions }: OrcamentoDetailModalProps) {
  const query = useQuery(orcamentoQuery(id));
  const quote = query.data ?? listed;
  const [showsMargins, setShowsMargins] = useState(false);
  const hasFooter = quote && (isOpenQuote(quote) || (actions.onCancelar && canCancelQuote(quote)));

  return (
    <FormModal
      isOpen
      onClose={onClose}
      headerIcon={<FileText />}
      headerClassName="max-sm:[&>span:first-child]:hidden"
      title={quote ? `Orçamento ${quote.numero}` : 'Orçamento'}
      subtitle={quote && (quote.cliente_nome || 'Cliente não informado')}
      headerActions={<QuoteHeaderButtons quote={query.data} />}
      hideActions={!hasFooter}
      customFooter={quote && <QuoteFooter quote={quote} {...actions} />}
    >
      <div className="space-y-4">
        {quote && <QuoteFacts quote={quote} />}
        <SavedLines
          itens={query.data && (query.data.itens ?? [])}
          query={query}
          texts={texts}
          showsMargins={showsMargins}
        >
          <Button
            variant="quiet"
            className="-mr-2 px-2 text-accent-ink"
            aria-expanded={showsMargins}
            onClick={() => setShowsMargins(!showsMargins)}
          >
            {showsMargins ? 'Ocultar mais detalhes' : 'Mostrar mais detalhes'}
          </Button>
        </SavedLines>
        {query.data && (
          <div className="grid items-start gap-4 md:grid-cols-2">
            <div className="space-y-3">
              <WrittenText label="Forma de Pagamento">{query.data.forma_pagamento_nome}</WrittenText>
              <WrittenText label="Observações">{query.data.observacoes}</WrittenText>
            </div>
            <SavedTotals stored={query.data} margin={showsMargins ? quoteMargin(query.data) : null} />
          </div>
        )}
        {quote && <StatusNotice status={quote.status} />}
      </div>
    </FormModal>
  );
}

const texts = {
  title: 'Itens do Orçamento',
  loading: 'Carregando detalhes do orçamento...',
  failed: 'Não foi possível carregar o orçamento.',
  empty: 'Nenhum item encontrado neste orçamento.',
};

function QuoteFacts({ quote }: { quote: Orcamento }) {
  const { status, veiculo_nome, veiculo_placa, veiculo_cor, veiculo_km, evidencias_fotos } = quote;
  const hasVehicle = veiculo_nome || veiculo_placa || veiculo_cor || veiculo_km != null;
  return (
    <>
      <RecordFacts
        facts={[
          ['Cliente', quote.cliente_nome || '—'],
          ['Status', <Badge className={orcamentoStatusBadgeClass(status)}>{orcamentoStatusLabel(status)}</Badge>],
          ['Validade', quote.validade && formatDateBR(calendarDay(quote.validade))],
          ['Criado em', formatCriadoEm(quote.criado_em)],
        ]}
      />
      {hasVehicle && (
        <section className="space-y-2 rounded-card bg-canvas p-4">
          <h3 className="font-semibold">Veículo</h3>
          <RecordFacts
            facts={[
              ['Modelo', veiculo_nome],
              ['Cor', veiculo_cor],
              ['Placa', veiculo_placa],
              ['KM', veiculo_km != null && `${formatNumberBR(veiculo_km)} km`],
            ]}
          />
        </section>
      )}
      <AparelhoInfoBox registro={quote} />
      {evidencias_fotos && evidencias_fotos.length > 0 && <Evidence photos={evidencias_fotos} />}
    </>
  );
}

function Evidence({ photos }: { photos: readonly string[] }) {
  return (
    <section className="space-y-2 rounded-card bg-canvas p-4">
      <h3 className="font-semibold">Evidências</h3>
      <div className="flex flex-wrap gap-2">
        {photos.map((photo) => (
          <a
            key={photo}
            href={photo}
            title="Evidência"
            target="_blank"
            rel="noopener noreferrer"
            className="flex size-24 items-center justify-center overflow-hidden rounded-control bg-sunken text-ink-faint"
          >
            <CachedImage url={photo} alt="Evidência" className="size-full object-cover" fallback={<ImageOff />} />
          </a>
        ))}
      </div>
    </section>
  );
}

function StatusNotice({ status }: { status: OrcamentoStatus }) {
  const notice = notices[status];
  return notice && <Notice tone={notice[0]}>{notice[1]}</Notice>;
}

const billed = ['success', 'Este orçamento foi finalizado e convertido em venda.'] as const;

const notices: Partial<Record<OrcamentoStatus, readonly ['accent' | 'success', string]>> = {
  entregue: ['accent', 'Este orçamento foi marcado como entregue. Você ainda pode faturá-lo no caixa.'],
  finalizado: billed,
  vendido: billed,
  convertido_os: ['accent', 'Este orçamento foi convertido em Ordem de Serviço.'],
};
