import { CircleCheck, FileSearch, FileText, Stamp } from 'lucide-react';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { Button, type ButtonProps } from '../../shell/ui/button.tsx';
import type { VendaBusca } from '../venda-record.ts';
import { noteOffers } from './note-offers.ts';
import type { SaleEmission } from './use-sale-emission.ts';

interface NoteButtonsProps {
  sale: VendaBusca;
  emission: SaleEmission;
}

export function NoteDocumentButtons({ sale, emission }: NoteButtonsProps) {
  const { preview, danfe } = noteOffers(sale, emission.flags);
  return (
    <>
      {preview && (
        <OnlineButton
          icon={<FileSearch />}
          title="Gerar prévia sem valor fiscal para conferência"
          busy={emission.isPreviewing(sale.id) && 'Gerando...'}
          onClick={() => emission.preview(sale)}
        >
          Prévia NF-e
        </OnlineButton>
      )}
      {danfe && (
        <OnlineButton
          icon={<FileText />}
          title="Visualizar ou baixar o DANFE"
          busy={emission.isOpeningDanfe(sale.id) && 'Abrindo...'}
          onClick={() => emission.openDanfe(sale)}
        >
          DANFE
        </OnlineButton>
      )}
    </>
  );
}

export function EmitNoteButton({ sale, emission }: NoteButtonsProps) {
  switch (noteOffers(sale, emission.flags).notes) {
    case 'missing':
      return (
        <OnlineButton variant="secondary" icon={<Stamp />} title="Emitir NF" onClick={() => emission.emit(sale)}>
          Emitir NF
        </OnlineButton>
      );
    case 'issued':
      return (
        <span className="flex items-center gap-1.5 px-2.5 font-medium whitespace-nowrap text-success-ink">
          <CircleCheck className="size-4" />
          Nota Gerada
        </span>
      );
    case null:
      return null;
  }
}

/** Only the server makes notes and their documents. */
function OnlineButton(props: ButtonProps) {
  return <Button size="sm" variant="quiet" {...props} disabled={useOfflineMode()} />;
}
