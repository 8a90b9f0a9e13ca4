import { Banknote, CreditCard, Diamond, type LucideIcon, Wallet } from 'lucide-react';
import { lowerText } from '../rules/delivery-text-rules.ts';

export function PaymentMethodIcon({ nome }: { nome: string }) {
  const Icon = icons.find(([words]) => words.test(lowerText(nome)))?.[1] ?? Wallet;
  return <Icon className="size-5 shrink-0 text-ink-muted" />;
}

const icons: readonly (readonly [RegExp, LucideIcon])[] = [
  [/pix/, Diamond],
  [/dinheiro/, Banknote],
  [/cart|cr[eé]dito|d[eé]bito/, CreditCard],
];
