/*
 * Offers the fiscal document types as cards and reports a click as a complete new choice. It keeps
 * no state: isCardChosen derives the lit cards from `value`, and afterCardClick works out the next
 * choice, which goes up through onValueChange. Two cards can be lit for a single type, so the
 * notices below explain what a combination means for a sale.
 */
import { Receipt } from 'lucide-react';
import { Notice } from '../../shell/ui/notice.tsx';
import { SectionCard } from '../../shell/ui/section-card.tsx';
import { OptionCard } from '../frame/option-card.tsx';
import { afterCardClick, type FiscalCard, type FiscalChoice, isCardChosen } from './fiscal-choice.ts';

interface FiscalTypeSectionProps {
  value: FiscalChoice;
  /**
   * Receives the whole choice after the click, not the card that was clicked.
   */
  onValueChange: (choice: FiscalChoice) => void;
  isOffline: boolean;
}

const CARDS: readonly { card: FiscalCard; name: string; subtitle: string }[] = [
  { card: 'nfce', name: 'NFC-e', subtitle: 'Consumidor final (PDV)' },
  { card: 'nfe', name: 'NF-e', subtitle: 'Operações entre empresas' },
  { card: 'nfse', name: 'NFS-e', subtitle: 'Prestação de serviços' },
  { card: 'nao_fiscal', name: 'Não Fiscal', subtitle: 'Sem emissão fiscal' },
];

export function FiscalTypeSection({ value, onValueChange, isOffline }: FiscalTypeSectionProps) {
  // Under `nfce_nfe` both calls answer true, so the combined type counts as well. It is false for
  // `nfse` and `nao_fiscal`.
  const hasProductDocument = isCardChosen(value, 'nfce') || isCardChosen(value, 'nfe');

  function describe(card: FiscalCard, subtitle: string): string {
    // Being offline comes first, because then all the cards are disabled and their usual subtitles
    // would mislead.
    if (isOffline) return 'Indisponível offline';
    // The NFS-e card speaks of mixed sales unless NFS-e is itself the type, in which case its
    // plain subtitle stands.
    return card === 'nfse' && value.tipo !== 'nfse' ? 'Também emite pra itens de serviço em vendas mistas' : subtitle;
  }

  return (
    <SectionCard icon={Receipt} title="Tipo de cupom fiscal">
      {isOffline && <Notice tone="warning">Tipo de cupom não pode ser alterado no modo offline.</Notice>}
      <div className="grid gap-2 sm:grid-cols-2 xl:grid-cols-4">
        {CARDS.map(({ card, name, subtitle }) => (
          <OptionCard
            key={card}
            name={name}
            description={describe(card, subtitle)}
            isChosen={isCardChosen(value, card)}
            disabled={isOffline}
            onClick={() => onValueChange(afterCardClick(value, card))}
          />
        ))}
      </div>
      {value.tipo === 'nfce_nfe' && (
        <Notice>NFC-e e NF-e ativas: ao finalizar uma venda, escolha qual documento deseja emitir.</Notice>
      )}
      {hasProductDocument && value.withNfse && (
        <Notice>
          Documento de produto e NFS-e ativos: vendas só de serviço saem por NFS-e e vendas mistas emitem o documento
          escolhido para os produtos mais a NFS-e dos serviços.
        </Notice>
      )}
    </SectionCard>
  );
}
