import { useQuery } from '@tanstack/react-query';
import { formasPagamentoQuery } from '../../data/company/formas-pagamento.ts';
import { PaymentMethodIcon } from '../../shell/payment-method-icon.tsx';
import { Select, type SelectProps } from '../../shell/ui/fields/select.tsx';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import { ReadFailure } from './read-failure.tsx';

interface MethodSelectProps extends Omit<SelectProps<string>, 'options'> {
  /** Which codes are offered; all without it. */
  offers?: (code: string) => boolean;
}

export function MethodSelect({ offers = () => true, ...props }: MethodSelectProps) {
  const { data, isPending, refetch } = useQuery(formasPagamentoQuery());
  if (isPending) return <SkeletonBlock className="h-10 w-full" />;
  if (!data) return <ReadFailure onRetry={refetch}>Não foi possível carregar as formas de pagamento.</ReadFailure>;

  const options = data
    .filter(({ codigo }) => offers(codigo))
    .map(({ codigo, nome, icon_classe }) => ({
      value: codigo,
      label: nome,
      icon: <PaymentMethodIcon iconClass={icon_classe} />,
    }));
  return <Select {...props} options={options} />;
}

/** Name and icon of a method by its code; one that is no longer listed goes by its code. */
export function useMethodLook() {
  const { data } = useQuery({ ...formasPagamentoQuery(), refetchOnMount: false });
  return (code: string) => {
    const method = data?.find(({ codigo }) => codigo === code);
    return { name: method?.nome ?? code, icon: <PaymentMethodIcon iconClass={method?.icon_classe} /> };
  };
}
