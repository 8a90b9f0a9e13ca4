import { RadioGroup } from 'radix-ui';
import type { PreparationStation } from '../../../products/cadastros-record.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Switch } from '../../../shell/ui/fields/switch.tsx';
import type { PreparationPrintMode } from '../../preparo-record.ts';
import { useMesaWording } from '../../use-mesa-wording.ts';

interface FieldProps<Value> {
  value: Value;
  onValueChange: (value: Value) => void;
}

export function PrintModeChoice({ value, onValueChange }: FieldProps<PreparationPrintMode>) {
  const waiter = useMesaWording().Atendente.toLowerCase();
  const title = 'Impressão de pedidos em lote';
  return (
    <section>
      <h3 className="font-semibold">{title}</h3>
      <p className="text-ink-muted">
        Quando o {waiter} envia vários itens de uma vez ("Enviar pedido"), escolha como o papel sai na cozinha/bar.
      </p>
      <RadioGroup.Root
        aria-label={title}
        value={value}
        onValueChange={(mode) => onValueChange(mode as PreparationPrintMode)}
        className="mt-3 grid gap-2"
      >
        {printModes(waiter).map(({ mode, name, text }) => (
          <RadioGroup.Item
            key={mode}
            value={mode}
            className="group flex gap-3 rounded-card border border-line-strong p-3 text-left transition-colors hover:bg-canvas aria-checked:border-accent aria-checked:bg-accent-soft"
          >
            <span className="mt-0.75 size-4.5 shrink-0 rounded-full border border-edge bg-surface group-aria-checked:border-5 group-aria-checked:border-accent" />
            <span>
              <span className="flex h-6 items-center gap-2 font-medium">
                {name}
                {mode === 'por_produto' && <Badge className="bg-surface shadow-card">Padrão</Badge>}
              </span>
              <span className="mt-0.5 block text-xs text-ink-muted">{text}</span>
            </span>
          </RadioGroup.Item>
        ))}
      </RadioGroup.Root>
    </section>
  );
}

const printModes = (waiter: string): { mode: PreparationPrintMode; name: string; text: string }[] => [
  {
    mode: 'por_produto',
    name: 'Por produto',
    text: 'Cada produto sai no seu próprio card e papel, independente de categoria ou pedido — a pizza mussarela nunca se junta com a pizza 2 sabores, por exemplo.',
  },
  {
    mode: 'por_categoria',
    name: 'Por categoria',
    text: 'Separa o pedido por categoria do produto — um card e um papel para cada categoria (ex.: um só de pizzas, outro só de lanches). Produtos de categorias diferentes nunca se juntam, mesmo vindo do mesmo pedido.',
  },
  {
    mode: 'por_pedido',
    name: 'Por pedido',
    text: `Junta tudo do mesmo destino (cozinha ou bar) num único card e papel, sem separar por categoria nem por produto — exatamente como o ${waiter} pediu de uma vez.`,
  },
];

/** What is stored for stations that are switched off stays as it is. */
export function AutomaticStartSwitches({
  stations,
  value,
  onValueChange,
}: FieldProps<Record<string, boolean>> & { stations: readonly PreparationStation[] }) {
  return (
    <div className="mt-3 divide-y divide-line">
      {stations.map(({ codigo, nome }) => {
        const name = (nome || codigo).toLowerCase();
        return (
          <Switch
            key={codigo}
            checked={value[codigo] === true}
            onCheckedChange={(isOn) => onValueChange({ ...value, [codigo]: isOn })}
            className="w-full flex-row-reverse justify-between py-3"
          >
            <span>
              <span className="block font-medium">Auto preparo {name}</span>
              <span className="block text-xs text-ink-muted">Item novo de {name} entra direto como "preparando".</span>
            </span>
          </Switch>
        );
      })}
    </div>
  );
}
