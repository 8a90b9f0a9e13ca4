import { Search } from 'lucide-react';
import { useState } from 'react';
import { formatCpf } from '../../../data/input-masks.ts';
import { DateField } from '../fields/date-field.tsx';
import { DayPicker } from '../fields/day-picker.tsx';
import { Field } from '../fields/field.tsx';
import { MaskedTextField } from '../fields/masked-text-field.tsx';
import { MoneyField } from '../fields/money-field.tsx';
import { PasswordField } from '../fields/password-field.tsx';
import { Select } from '../fields/select.tsx';
import { TextArea } from '../fields/text-area.tsx';
import { TextField } from '../fields/text-field.tsx';
import { Sample } from './sample.tsx';

export function FieldsSample() {
  const [amount, setAmount] = useState<number | null>(126840);
  const [day, setDay] = useState('');
  const [cpf, setCpf] = useState('529982247');
  const [station, setStation] = useState<string | null>(null);
  const [supplier, setSupplier] = useState<string | null>('fornecedor-12');

  return (
    <Sample title="Campos" className="lg:col-span-5">
      <div className="grid gap-4 sm:grid-cols-2">
        <Field label="Vazio">
          <TextField placeholder="Ex: Coca-Cola Lata 350ml" />
        </Field>
        <Field label="Preenchido" required>
          <TextField defaultValue="Café torrado em grãos" />
        </Field>
        <Field label="Foco">
          <TextField defaultValue="Café torrado" className="outline-2 -outline-offset-1 outline-accent" />
        </Field>
        <Field label="Erro" error="NCM deve ter exatamente 8 dígitos">
          <TextField defaultValue="9107" />
        </Field>
        <Field label="Desativado">
          <TextField defaultValue="12.345.678/0001-95" disabled />
        </Field>
        <Field label="Valor" hint="Dígitos entram como centavos">
          <MoneyField value={amount} onValueChange={setAmount} />
        </Field>
        <Field label="Data" hint="O ano tem quatro dígitos">
          <DateField value={day} onValueChange={setDay} />
        </Field>
        <Field label="Dia" hint="Escolhido no calendário">
          <DayPicker value={day} onValueChange={setDay} canClear />
        </Field>
        <Field label="CPF" hint="A pontuação entra sozinha">
          <MaskedTextField mask={formatCpf} value={cpf} onValueChange={setCpf} />
        </Field>
        <Field label="Seleção vazia" error={station ? null : 'Estação é obrigatória'}>
          <Select options={stations} value={station} onValueChange={setStation} placeholder="Selecione a estação..." />
        </Field>
        <Field label="Seleção longa">
          <Select options={suppliers} value={supplier} onValueChange={setSupplier} />
        </Field>
        <Field label="Texto longo">
          <TextArea defaultValue="Sem cebola, bem passado." />
        </Field>
        <Field label="Senha">
          <PasswordField defaultValue="amora2026" />
        </Field>
        <Field label="Busca">
          <TextField type="search" placeholder="Buscar produtos..." icon={<Search />} />
        </Field>
      </div>
    </Sample>
  );
}

const stations = [
  { value: 'cozinha', label: 'Cozinha' },
  { value: 'bar', label: 'Bar' },
  { value: 'forno', label: 'Forno' },
  { value: 'copa', label: 'Copa (fechada)', disabled: true },
];

const suppliers = Array.from({ length: 800 }, (_, index) => ({
  value: `fornecedor-${index + 1}`,
  label: `${['Água Serrana', 'Bebidas do Vale', 'Oliva Importadora', 'Torrefação Central'][index % 4]} ${index + 1}`,
}));
