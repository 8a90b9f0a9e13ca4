import { Boxes, ChartColumn, type LucideIcon, ShoppingCart, UsersRound } from 'lucide-react';
import { CashRegister } from '../ui/cash-register.tsx';

const AREAS: { icon: LucideIcon; name: string; detail: string }[] = [
  { icon: ShoppingCart, name: 'PDV', detail: 'Ponto de Venda' },
  { icon: ChartColumn, name: 'Relatórios', detail: 'Análises' },
  { icon: Boxes, name: 'Estoque', detail: 'Inventário' },
  { icon: UsersRound, name: 'Clientes', detail: 'Gestão' },
];

/** What the product is, beside the login where there is room. */
export function LoginPresentation() {
  return (
    <aside className="hidden w-[44%] flex-col justify-center bg-accent p-12 text-white lg:flex">
      <div className="mx-auto w-full max-w-md">
        <span className="flex size-16 items-center justify-center rounded-dialog bg-surface text-accent">
          <CashRegister className="size-10" />
        </span>
        <p className="mt-8 text-total">Tolvarin PDV</p>
        <p className="mt-1 text-lg">Sistema Inteligente de Gestão Financeira</p>
        <ul className="mt-12 grid grid-cols-2 gap-3">
          {AREAS.map(({ icon: Icon, name, detail }) => (
            <li key={name} className="flex items-center gap-3 rounded-card bg-accent-strong p-4">
              <Icon className="size-6 shrink-0" />
              <div>
                <p className="text-base leading-5 font-semibold">{name}</p>
                <p>{detail}</p>
              </div>
            </li>
          ))}
        </ul>
      </div>
    </aside>
  );
}
