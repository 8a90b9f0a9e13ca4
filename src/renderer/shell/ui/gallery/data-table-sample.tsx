import { Pencil } from 'lucide-react';
import { useState } from 'react';
import { DataTable, type TableColumn } from '../../page/data-table.tsx';
import { Amount } from '../amount.tsx';
import { StatusDot } from '../badge.tsx';
import { TextField } from '../fields/text-field.tsx';
import { IconButton } from '../icon-button.tsx';
import { toast } from '../toast.ts';
import { Sample } from './sample.tsx';

export function DataTableSample() {
  const [search, setSearch] = useState('');
  const found = products.filter(({ nome }) => nome.toLowerCase().includes(search.toLowerCase()));
  return (
    <Sample title="Lista de dez mil produtos" className="min-w-0">
      <TextField
        type="search"
        placeholder="Buscar produtos..."
        value={search}
        onChange={(event) => setSearch(event.target.value)}
        className="mb-3"
      />
      <DataTable
        columns={columns}
        data={found}
        rowKey={({ codigo }) => codigo}
        renderCell={drawCell}
        onRowClick={({ nome }) => toast.info(nome)}
      />
    </Sample>
  );
}

type Product = (typeof products)[number];
type ColumnKey = 'nome' | 'codigo' | 'fornecedor' | 'preco' | 'status' | 'acoes';

function drawCell(product: Product, column: ColumnKey) {
  switch (column) {
    case 'preco':
      return <Amount centavos={product.centavos} />;
    case 'codigo':
      return <span className="font-mono text-xs">{product.codigo}</span>;
    case 'status':
      return <StatusDot>Estoque adequado</StatusDot>;
    case 'acoes':
      return (
        <IconButton label={`Editar ${product.nome}`} onClick={() => toast.success(`Editar ${product.nome}`)}>
          <Pencil />
        </IconButton>
      );
    default:
      return product[column];
  }
}

const columns: TableColumn<ColumnKey>[] = [
  { key: 'nome', title: 'Produto', widthClass: 'min-w-56' },
  { key: 'codigo', title: 'Código' },
  { key: 'fornecedor', title: 'Fornecedor' },
  { key: 'preco', title: 'Preço', align: 'right' },
  { key: 'status', title: 'Status' },
  { key: 'acoes', title: 'Ações', align: 'center' },
];

const products = Array.from({ length: 10000 }, (_, index) => ({
  codigo: String(7891000000000 + index),
  nome: `${['Água mineral com gás', 'Café torrado em grãos', 'Tapioca granulada', 'Suco de uva'][index % 4]} ${index + 1}`,
  fornecedor: ['Distribuidora Serrana', 'Torrefação do Vale'][index % 2],
  centavos: 350 + (index % 90) * 45,
}));
