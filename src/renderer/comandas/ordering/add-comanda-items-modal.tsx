import { useQuery } from '@tanstack/react-query';
import { empresaAtualQuery } from '../../data/company/empresa.ts';
import type { Comanda } from '../comanda-record.ts';
import { OrderFlow } from './order-flow.tsx';
import { useOrderCart } from './use-order-cart.ts';

interface AddComandaItemsModalProps {
  /** For the whole flow, through all its dialogs. */
  isOpen: boolean;
  onClose: () => void;
  comanda: Comanda | null;
}

/** Orders into one comanda. What was chosen and not sent is there at the next opening. */
export function AddComandaItemsModal({ isOpen, onClose, comanda }: AddComandaItemsModalProps) {
  const cart = useOrderCart();
  const checksStock = useQuery(empresaAtualQuery()).data?.permitir_venda_estoque_zerado === false;
  if (!isOpen || !comanda) return null;
  return <OrderFlow key={comanda.id} cart={cart} comanda={comanda} checksStock={checksStock} onClose={onClose} />;
}
