import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import type { FormaPagamento } from '../../data/company/formas-pagamento-record.ts';
import { isOnlineCard } from '../../data/payment-codes.ts';

export type PaymentMethods = ReturnType<typeof usePaymentMethods>;

/** Read before the dialog opens, so that the digit right after F2 finds its method, and again at each opening. */
export function usePaymentMethods(isOpen: boolean) {
  const { data, isFetching, isError, refetch } = useQuery({ ...formasPagamentoQuery(), select: offered });
  useEffect(() => {
    if (isOpen) void refetch({ cancelRefetch: false });
  }, [isOpen, refetch]);
  return { list: data ?? [], isLoading: isFetching, isError, retry: () => void refetch() };
}

function offered(methods: FormaPagamento[]): FormaPagamento[] {
  return methods
    .filter(({ codigo }) => !isOnlineCard(codigo))
    .sort((one, other) => (one.ordens ?? 0) - (other.ordens ?? 0));
}
