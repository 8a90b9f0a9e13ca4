import { useState } from 'react';
import { flushSync } from 'react-dom';
import { formatCentavosText, parseCentavosText, toCentavos } from '../../data/money.ts';
import { focusFirst } from './payment-controls.ts';
import type { PaymentDialogProps } from './payment-dialog-props.ts';
import { percentDiscount, typedPercentage } from './percent-discount.ts';

export type DiscountEditorState = ReturnType<typeof useDiscountEditor>;

export type DiscountType = 'value' | 'percent';

export function useDiscountEditor({ subtotal, discount, onDiscountChange, showDiscount = true }: PaymentDialogProps) {
  const [isOpen, setOpen] = useState(false);
  const [type, setType] = useState<DiscountType>('value');
  const [percentage, setPercentage] = useState('');

  function typePercentage(text: string) {
    const typed = typedPercentage(text);
    setPercentage(typed);
    const given = percentDiscount(toCentavos(subtotal), typed);
    if (given !== null) onDiscountChange?.(given);
  }

  function close() {
    flushSync(() => setOpen(false));
    focusFirst('chosen-method', 'discount');
  }

  return {
    isOffered: showDiscount,
    isOpen,
    type,
    percentage,
    typedCentavos: parseCentavosText(discount),
    centavos: showDiscount ? (parseCentavosText(discount) ?? 0) : 0,
    typePercentage,
    typeAmount: (centavos: number | null) => onDiscountChange?.(formatCentavosText(centavos)),
    chooseType(chosen: DiscountType) {
      flushSync(() => setType(chosen));
      typePercentage('');
    },
    open() {
      flushSync(() => setOpen(true));
      focusFirst('discount-field');
    },
    close,
    discard() {
      typePercentage('');
      close();
    },
    restore() {
      setPercentage(percentage);
      onDiscountChange?.(discount);
    },
  };
}
