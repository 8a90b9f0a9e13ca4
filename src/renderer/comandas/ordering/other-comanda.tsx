import { useQuery } from '@tanstack/react-query';
import { Combobox } from '../../shell/ui/fields/combobox.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { Comanda } from '../comanda-record.ts';
import { comandasAbertasQuery } from '../comandas.ts';
import { useMesaWording } from '../use-mesa-wording.ts';

interface OtherComandaProps {
  /** Closed or cancelled while something was chosen for it. */
  comanda: Comanda;
  /** The id of the one that gets the order; empty until chosen. */
  value: string;
  onValueChange: (id: string) => void;
}

export function OtherComanda({ comanda, value, onValueChange }: OtherComandaProps) {
  const { Mesa } = useMesaWording();
  const open = useQuery(comandasAbertasQuery());
  const options = (open.data ?? []).map(({ id, numero, mesa_numero, cliente_nome }) => ({
    value: id,
    label: [`#${numero}`, mesa_numero && `${Mesa} ${mesa_numero}`, cliente_nome].filter(Boolean).join(' · '),
  }));
  return (
    <div className="shrink-0 space-y-3 px-5 py-3">
      <Notice tone="warning">
        A comanda #{comanda.numero} {comanda.status === 'cancelada' ? 'foi cancelada' : 'já foi fechada'}.
      </Notice>
      <Field label="Enviar o pedido para">
        <Combobox
          placeholder="Escolha outra comanda"
          noMatchText="Nenhuma comanda aberta encontrada"
          options={options}
          loading={open.isPending}
          value={value}
          onValueChange={onValueChange}
        />
      </Field>
    </div>
  );
}
