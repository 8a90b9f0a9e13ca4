import { PackageCheck, PackageSearch } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { isWeighedProduct } from '../../data/product-units.ts';
import type { Produto } from '../../products/produto-record.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { divertScan } from '../../shell/keys/stray-scans.ts';
import { holdKey, openWithTypeAhead } from '../../shell/keys/type-ahead.ts';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { chargedPrice, pricePerKg, withWeight } from '../ringing/article-price.ts';
import { useQuestion } from '../ringing/use-question.ts';
import { holdQueue } from '../search/code-queue.ts';
import { type PickedProduct, PickerConfirmation } from './picker-confirmation.tsx';
import { PickerSearch } from './picker-search.tsx';
import { stableWeight } from './read-scale-weight.ts';
import { WeightEntryDialog } from './weight-entry-dialog.tsx';

interface ProductPickerDialogProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
  /** A weighed product comes once, with its weight and the amount for it. */
  onProductSelect: (product: Produto, quantity: number) => void;
  /** A typed weight is confirmed all the same. */
  skipConfirmation?: boolean;
  /** The next product is picked right after: a second Enter opens the dialog for it. */
  isOneOfMany?: boolean;
  /** For lists that name products and take no goods: one sold by weight comes as it is registered. */
  skipWeighing?: boolean;
}

/** Finds one product by name, code or category, and weighs it if it is sold by weight. */
export function ProductPickerDialog({ isOpen, ...picker }: ProductPickerDialogProps) {
  return (
    <Dialog open={isOpen} onOpenChange={picker.onOpenChange} size="xl" className="sm:h-dvh sm:max-h-200">
      <Picker {...picker} />
    </Dialog>
  );
}

function Picker({
  onOpenChange,
  onProductSelect,
  skipConfirmation = false,
  isOneOfMany = false,
  skipWeighing = false,
}: Omit<ProductPickerDialogProps, 'isOpen'>) {
  const [picked, setPicked] = useState<PickedProduct | null>(null);
  const [isChoosing, setChoosing] = useState(false);
  const weighing = useQuestion<{ product: Produto; grams: string }, number>();
  /** What is typed of a weight while the scale is read; null at other times. */
  const grams = useRef<string | null>(null);
  /** The digits of a code that was scanned while a product was read are among what was typed ahead. */
  const hasScanned = useRef(false);
  const isOpen = useRef(true);

  useEffect(holdQueue, []);
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
    };
  }, []);

  const keys = useDialogKeys((event) => {
    if ((picked || isChoosing) && divertScan(event)) {
      grams.current &&= '';
      hasScanned.current = true;
      return true;
    }
    if (grams.current !== null && /^[\d.,]$/.test(event.key)) {
      grams.current += event.key;
      return true;
    }
    // For the dialog that asks on.
    if (isChoosing && skipConfirmation && event.key === 'F2') return holdKey(event);
    if (event.key !== 'Escape' || !picked) return event.key === 'Enter' && event.repeat;
    setPicked(null);
    return true;
  }, 'scans');

  /** Whoever knows the keys confirms, or types the weight, before the product has been read. */
  function choose(finding: () => Promise<Produto | undefined>) {
    // A second click while the scale is read would weigh the goods again.
    if (isChoosing) return;
    setChoosing(true);
    hasScanned.current = false;
    const found = finding().then((product) => ({ product }));
    void openWithTypeAhead(found, take, !skipConfirmation || isOneOfMany);
  }

  /** Where nothing was found, what was typed meanwhile is the next search, unless it began by confirming the product. */
  function take({ product }: { product?: Produto }, firstKey?: string): boolean {
    if (product && needsWeight(product)) {
      void weigh(product).then(() => setChoosing(false));
    } else {
      setChoosing(false);
      if (product) offer(product);
    }
    return isOpen.current && !hasScanned.current && (product !== undefined || firstKey !== 'Enter');
  }

  const needsWeight = (product: Produto) => !skipWeighing && isWeighedProduct(product) && !product.peso_kg_final;

  async function weigh(product: Produto) {
    grams.current = '';
    const read = await stableWeight();
    const typedAhead = grams.current;
    grams.current = null;
    if (read) return offer(withWeight(product, read), chargedPrice(product));
    const typed = await weighing.ask({ product, grams: typedAhead });
    if (typed) setPicked({ product: withWeight(product, typed), pricePerKg: chargedPrice(product) });
  }

  function offer(product: Produto, perKg = pricePerKg(product)) {
    if (skipConfirmation) handBack(product);
    else setPicked({ product, pricePerKg: perKg });
  }

  function handBack(product: Produto) {
    if (!isOpen.current) return;
    onProductSelect(product, (!isWeighedProduct(product) && product.quantidade_final) || 1);
    onOpenChange(false);
  }

  return (
    <div ref={keys} className="flex min-h-0 flex-1 flex-col">
      <DialogHeader {...(picked ? confirmationHeader() : searchHeader)} />
      <PickerSearch
        hidden={Boolean(picked)}
        isBusy={isChoosing}
        onChoose={choose}
        onClose={() => onOpenChange(false)}
      />
      {picked && (
        <PickerConfirmation picked={picked} onAdd={() => handBack(picked.product)} onBack={() => setPicked(null)} />
      )}
      <WeightEntryDialog
        isOpen={Boolean(weighing.subject)}
        product={weighing.subject?.product ?? null}
        grams={weighing.subject?.grams}
        onConfirm={weighing.answer}
        onClose={weighing.dismiss}
      />
    </div>
  );
}

const searchHeader = {
  icon: <PackageSearch />,
  title: 'Consulta de Produto',
  subtitle: 'Pesquise por nome, código de barras, código interno ou cor',
};

const confirmationHeader = () => ({
  icon: <PackageCheck />,
  title: 'Confirmar produto',
  subtitle: keyHint('Pressione Enter para adicionar ou ESC para voltar'),
});
