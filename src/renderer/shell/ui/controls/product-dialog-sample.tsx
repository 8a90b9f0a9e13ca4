import { Check, Package } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../button.tsx';
import { Dialog } from '../dialog.tsx';
import { DialogBody } from '../dialog-body.tsx';
import { DialogFooter } from '../dialog-footer.tsx';
import { DialogHeader } from '../dialog-header.tsx';
import { Field } from '../field.tsx';
import { MoneyField } from '../money-field.tsx';
import { Select } from '../select.tsx';
import { TextArea } from '../text-area.tsx';
import { TextField } from '../text-field.tsx';
import { toast } from '../toast.ts';

interface ProductDialogSampleProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
}

export function ProductDialogSample({ open, onOpenChange }: ProductDialogSampleProps) {
  const [category, setCategory] = useState<string | null>(null);
  const [price, setPrice] = useState<number | null>(null);

  function save() {
    onOpenChange(false);
    toast.success('Produto criado', 'Produto criado com sucesso');
  }

  return (
    <Dialog open={open} onOpenChange={onOpenChange} size="xl">
      <DialogHeader
        icon={<Package />}
        title="Cadastrar Produto"
        subtitle="Preencha os dados para criar um novo produto"
      />
      <DialogBody className="grid content-start gap-x-5 gap-y-4 md:grid-cols-2">
        <Field label="Nome do Produto" required>
          <TextField placeholder="Ex: Coca-Cola Lata 350ml" />
        </Field>
        <Field label="Categoria" required error={category ? null : 'Categoria é obrigatória'}>
          <Select
            options={categories}
            value={category}
            onValueChange={setCategory}
            placeholder="Selecione uma categoria..."
          />
        </Field>
        <Field label="Preço">
          <MoneyField value={price} onValueChange={setPrice} />
        </Field>
        <Field label="Código de Barras">
          <TextField inputMode="numeric" />
        </Field>
        <Field label="Descrição" className="md:col-span-2">
          <TextArea rows={12} />
        </Field>
      </DialogBody>
      <DialogFooter>
        <Button onClick={() => onOpenChange(false)}>Cancelar</Button>
        <Button variant="confirm" icon={<Check />} onClick={save}>
          Criar Produto
        </Button>
      </DialogFooter>
    </Dialog>
  );
}

const categories = Array.from({ length: 40 }, (_, index) => ({
  value: `categoria-${index + 1}`,
  label: `Categoria ${index + 1}`,
}));
