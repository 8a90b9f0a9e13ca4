import { Package, PencilLine, Wrench } from 'lucide-react';
import { useRef, useState } from 'react';
import { ProductPickerDialog } from '../../sale/picker/product-picker-dialog.tsx';
import { useScansForPicker } from '../../sale/picker/use-scans-for-picker.ts';
import { isInField, usePageKeys } from '../../shell/keys/page-keys.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Card } from '../../shell/ui/card.tsx';
import { classes } from '../../shell/ui/classes.ts';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import type { QuoteLines } from '../pricing/use-quote-lines.ts';
import { ServicoSearchModal } from '../servico-search-modal.tsx';
import { GeneralDiscount } from './general-discount.tsx';
import { LineList } from './line-list.tsx';
import { ManualLinePanel } from './manual-line-panel.tsx';
import { ProductQuantityPriceDialog } from './product-quantity-price-dialog.tsx';
import type { ManualLine } from './use-manual-line.ts';
import { useProductAdding } from './use-product-adding.ts';

interface OrcamentoItemsEditorProps {
  lines: QuoteLines;
  manual: ManualLine;
  /** For whom a product's last sale is looked up. */
  clienteId?: string;
  /** Prices and discounts stay as they are. */
  travarValor?: boolean;
  /** False: no product beyond its stock. */
  permitirVendaEstoqueZerado?: boolean;
}

/** The lines of a quote or service order, and what comes off the whole. */
export function OrcamentoItemsEditor({
  lines,
  manual,
  clienteId,
  travarValor = false,
  permitirVendaEstoqueZerado = true,
}: OrcamentoItemsEditorProps) {
  const adding = useProductAdding(lines, permitirVendaEstoqueZerado);
  const [isSearchingService, setSearchingService] = useState(false);
  const buttons = useRef<HTMLDivElement>(null);
  const manualButton = useRef<HTMLButtonElement>(null);
  const productButton = useScansForPicker();

  usePageKeys((event) => {
    const step = { ArrowRight: 1, ArrowLeft: -1 }[event.key];
    if (!step || isInField(event)) return;
    const choices = [...(buttons.current?.querySelectorAll<HTMLElement>('button') ?? [])];
    const focused = choices.indexOf(document.activeElement as HTMLElement);
    choices.at(focused < 0 ? 0 : (focused + step) % choices.length)?.focus();
  });

  return (
    <Card className="space-y-4 max-md:p-4">
      <div ref={buttons} className={classes('grid auto-cols-fr grid-flow-col gap-2 md:flex', aboveFirstLine)}>
        <Button ref={productButton} icon={<Package />} className="max-md:h-12" onClick={adding.start}>
          Produto
        </Button>
        <Button icon={<Wrench />} className="max-md:h-12" onClick={() => setSearchingService(true)}>
          Serviço
        </Button>
        {!travarValor && (
          <Button
            ref={manualButton}
            icon={<PencilLine />}
            aria-expanded={manual.typed !== null}
            className="max-md:h-12"
            onClick={manual.toggle}
          >
            Manual
          </Button>
        )}
      </div>
      {manual.typed && (
        <ManualLinePanel manual={manual} typed={manual.typed} onAdded={() => manualButton.current?.focus()} />
      )}
      {lines.itens.length === 0 ? (
        <EmptyState icon={<Package />} title="Nenhum item adicionado ainda" />
      ) : (
        // A box of their own: what sticks to the bottom of the screen stays below the buttons above.
        <div className="space-y-4">
          <LineList lines={lines} travarValor={travarValor} />
          <GeneralDiscount lines={lines} travarValor={travarValor} />
        </div>
      )}
      <ProductPickerDialog
        isOpen={adding.isPicking}
        onOpenChange={adding.leavePicker}
        onProductSelect={adding.pick}
        skipWeighing
      />
      {adding.produto && (
        <ProductQuantityPriceDialog
          produto={adding.produto}
          clienteId={clienteId}
          travarValor={travarValor}
          onConfirm={adding.confirm}
          onClose={adding.cancel}
        />
      )}
      <ServicoSearchModal
        isOpen={isSearchingService}
        onOpenChange={setSearchingService}
        onServicoSelect={({ id, nome, preco, codigo_tributacao_nacional }, quantidade) =>
          lines.addServico(nome, quantidade, preco, id, codigo_tributacao_nacional || null)
        }
      />
    </Card>
  );
}

/** After each article the focus is back on these buttons, and has what was added and the total below them in sight. */
const aboveFirstLine = '[&>button]:scroll-mb-72';
