import { LayoutGrid, List, TriangleExclamationPoint } from 'lucide-react';
import { useState } from 'react';
import { StepTabs } from '../../form/step-tabs.tsx';
import { Button } from '../button.tsx';
import { Checkbox } from '../fields/checkbox.tsx';
import { FilterSelect } from '../fields/filter-select.tsx';
import { Switch } from '../fields/switch.tsx';
import { PillFilter } from '../pill-filter.tsx';
import { Tab, TabList, TabPanel, Tabs } from '../tabs.tsx';
import { ViewSwitch } from '../view-switch.tsx';
import { Sample } from './sample.tsx';

export function ChoicesSample() {
  const [on, setOn] = useState(true);
  const [off, setOff] = useState(false);
  const [ticked, setTicked] = useState(true);
  const [partial, setPartial] = useState<boolean | 'mixed'>('mixed');
  const [empty, setEmpty] = useState(false);
  const [order, setOrder] = useState('mesa');
  const [discount, setDiscount] = useState('percentual');
  const [view, setView] = useState('lista');
  const [table, setTable] = useState('todos');
  const [category, setCategory] = useState('');
  const [step, setStep] = useState('2');

  return (
    <Sample title="Escolhas" className="lg:col-span-5">
      <div className="flex flex-wrap gap-x-6">
        <Switch checked={on} onCheckedChange={setOn}>
          Ligado
        </Switch>
        <Switch checked={off} onCheckedChange={setOff}>
          Desligado
        </Switch>
        <Switch checked onCheckedChange={setOn} disabled>
          Travado
        </Switch>
      </div>
      <div className="flex flex-wrap gap-x-6">
        <Checkbox checked={ticked} onCheckedChange={setTicked}>
          Marcado
        </Checkbox>
        <Checkbox checked={partial} onCheckedChange={setPartial}>
          Parcial
        </Checkbox>
        <Checkbox checked={empty} onCheckedChange={setEmpty}>
          Desmarcado
        </Checkbox>
      </div>
      <div className="mt-3 flex flex-wrap items-center gap-3">
        <ViewSwitch label="Tipo de pedido" choices={orders} value={order} onValueChange={setOrder} />
        <ViewSwitch label="Tipo de desconto" choices={discounts} value={discount} onValueChange={setDiscount} />
        <ViewSwitch label="Visualização" choices={views} value={view} onValueChange={setView} />
      </div>
      <PillFilter label="Situação da mesa" choices={tables} value={table} onValueChange={setTable} className="mt-2" />
      <FilterSelect
        label="Categoria"
        options={categories}
        value={category}
        onValueChange={setCategory}
        className="mt-3 w-56"
      />
      <Tabs defaultValue="geral" className="mt-4">
        <TabList aria-label="Configurações">
          <Tab value="geral">Geral</Tab>
          <Tab value="horario">Horário de Funcionamento</Tab>
        </TabList>
        <TabPanel value="geral" />
        <TabPanel value="horario" />
      </Tabs>
      <div className="mt-3">
        <StepTabs
          passos={steps}
          passoAtivoId={step}
          onSelecionar={setStep}
          passosConcluidos={new Set(['1'])}
          passosComErro={new Set(['3'])}
        />
      </div>
      <div className="mt-5 rounded-card bg-warning-soft p-4 text-warning-ink">
        <div className="flex items-center gap-2 font-semibold">
          <TriangleExclamationPoint className="size-5 shrink-0" />
          Atenção: Produtos com Baixo Estoque
        </div>
        <div className="mt-3 flex items-center gap-3 rounded-control bg-surface py-1.5 pr-1.5 pl-3 text-ink">
          <p className="min-w-0 flex-1 truncate">
            <b className="font-semibold">Tapioca granulada 500 g</b>
            <span className="money block text-xs text-ink-muted">Estoque atual: 3 | Mínimo: 10</span>
          </p>
          <Button>Ajustar Estoque</Button>
        </div>
      </div>
    </Sample>
  );
}

const steps = ['1', '2', '3', '4'].map((id) => ({ id, label: 'Etapa' }));

const orders = [
  { value: 'mesa', label: 'Mesa' },
  { value: 'comanda', label: 'Comanda' },
];

const discounts = [
  { value: 'valor', label: 'R$' },
  { value: 'percentual', label: '%' },
];

const views = [
  { value: 'cartoes', label: 'Cartões', icon: <LayoutGrid /> },
  { value: 'lista', label: 'Lista', icon: <List /> },
];

const tables = [
  { value: 'todos', label: 'Todos' },
  { value: 'livre', label: 'Livre' },
  { value: 'ocupada', label: 'Ocupada' },
  { value: 'reservada', label: 'Reservada' },
];

const categories = [
  { value: '', label: 'Todas' },
  { value: 'bebidas', label: 'Bebidas' },
  { value: 'mercearia', label: 'Mercearia' },
  { value: 'padaria', label: 'Padaria' },
];
