import { useQuery } from '@tanstack/react-query';
import { Printer, Search } from 'lucide-react';
import { useState } from 'react';
import { keepDecimal } from '../../data/numbers.ts';
import { ReprintModelChooser } from '../../sales/details/reprint-model-chooser.tsx';
import { SaleDetailsById } from '../../sales/details/sale-details-by-id.tsx';
import { salesSearchQuery } from '../../sales/vendas.ts';
import { textBinding } from '../../shell/form/text-binding.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { DateField } from '../../shell/ui/fields/date-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { useRowKeys } from '../../shell/ui/tables/row-keys.ts';
import { useDebounced } from '../../shell/use-debounced.ts';
import { FoundSales } from './found-sales.tsx';
import { imprimirListagemVendas, salvarListagemVendasPdf } from './listagem-vendas.ts';
import {
  latestDays,
  listingOf,
  listTexts,
  noFilter,
  type SecondCopyFilter,
  salesCountText,
  searchOf,
} from './second-copy-filter.ts';

interface SecondCopyDialogProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
}

/** Finds a past sale and prints its receipt again, or a listing of all that were found. Each opening begins with the latest. */
export function SecondCopyDialog({ isOpen, onOpenChange }: SecondCopyDialogProps) {
  return isOpen && <SecondCopy onClose={() => onOpenChange(false)} />;
}

function SecondCopy({ onClose }: { onClose: () => void }) {
  const [filter, setFilter] = useState(noFilter);
  const [chosen, setChosen] = useState<{ id: string; isShown: boolean } | null>(null);
  const [isChoosingModel, setChoosingModel] = useState(false);
  const days = latestDays();
  const isTyping = useDebounced(filter, 500) !== filter;
  const search = useQuery({
    ...salesSearchQuery(searchOf(filter, days)),
    // The first digit of a number finds thousands of sales.
    enabled: !isTyping,
    // The first row must be the sale just made, never that of an earlier opening.
    gcTime: 0,
  });
  const sales = search.data ?? [];
  const inside = useRowKeys(search.isPending);

  if (chosen?.isShown) {
    return (
      <SaleDetailsById
        saleId={chosen.id}
        onClose={() => setChosen({ ...chosen, isShown: false })}
        onPrinting={onClose}
      />
    );
  }
  return (
    <Dialog ref={inside} open onOpenChange={onClose}>
      <DialogHeader
        icon={<Printer />}
        title="2ª Via de Venda"
        subtitle={`Busque e reimprima comprovantes${keyHint(' — F7')}`}
      />
      <Filters filter={filter} onChange={setFilter} />
      <FoundSales
        key={JSON.stringify(filter)}
        search={search}
        texts={listTexts(filter, days)}
        visitedId={chosen?.id}
        onChoose={(id) => setChosen({ id, isShown: true })}
      />
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        <Button icon={<Printer />} disabled={sales.length === 0} onClick={() => setChoosingModel(true)}>
          Imprimir Listagem
        </Button>
      </DialogFooter>
      <ReprintModelChooser
        isOpen={isChoosingModel}
        description={`Escolha como deseja gerar a listagem (${salesCountText(sales.length)}).`}
        onClose={() => setChoosingModel(false)}
        onPrint={(modelo) => imprimirListagemVendas(listingOf(sales, filter, days), modelo)}
        onSavePdf={() => salvarListagemVendasPdf(listingOf(sales, filter, days))}
      />
    </Dialog>
  );
}

function Filters({ filter, onChange }: { filter: SecondCopyFilter; onChange: (filter: SecondCopyFilter) => void }) {
  const text = textBinding(filter, (typed) => onChange({ ...filter, ...typed }));
  return (
    <search className="grid shrink-0 grid-cols-2 gap-2 border-b border-line px-5 py-3 sm:grid-cols-[3fr_2fr_2fr]">
      <div className="max-sm:col-span-2">
        <TextField
          {...typedByHand}
          icon={<Search />}
          placeholder="Nº da venda"
          aria-label="Nº da venda"
          {...text('numero')}
        />
      </div>
      <DateField aria-label="Data" value={filter.data} onValueChange={(data) => onChange({ ...filter, data })} />
      <TextField inputMode="decimal" placeholder="Valor" aria-label="Valor" {...text('valor', keepDecimal)} />
    </search>
  );
}
