import { todaySaoPaulo } from '../../data/days.ts';
import { downloadWorkbook, type WorkbookColumn } from '../../data/workbook.ts';
import { toast } from '../../shell/ui/toast.ts';
import type { ClienteListado } from '../cliente-record.ts';
import { type ClientesFilter, listarClientesPaginado } from '../clientes.ts';

/** Saves the selected customers as a workbook; without a selection, all that the filter finds. */
export async function exportCustomers(selected: readonly ClienteListado[], filter: ClientesFilter): Promise<void> {
  const rows = selected.length > 0 ? selected : await allCustomers(filter);
  if (rows.length === 0) toast.error('Nenhum cliente para exportar');
  else await downloadWorkbook(`clientes-${todaySaoPaulo()}.xlsx`, { name: 'Clientes', columns, rows });
}

async function allCustomers(filter: ClientesFilter): Promise<ClienteListado[]> {
  const read = (page: number) => listarClientesPaginado({ ...filter, page, perPage: LARGEST_PAGE });
  const { data: rows, total } = await read(1);
  for (let page = 2; page <= Math.ceil(total / LARGEST_PAGE); page++) rows.push(...(await read(page)).data);
  return rows;
}

const LARGEST_PAGE = 200;

const columns: WorkbookColumn<ClienteListado>[] = [
  { title: 'Cliente', width: 32, cell: ({ nome }) => nome },
  { title: 'CPF/CNPJ', width: 18, cell: ({ tipo_cliente, cpf, cnpj }) => (tipo_cliente === 'PJ' ? cnpj : cpf) },
  { title: 'Email', width: 28, cell: ({ email }) => email },
  { title: 'Telefone', width: 16, cell: ({ telefone }) => telefone },
  { title: 'Cidade', width: 20, cell: ({ cidade }) => cidade },
  { title: 'Estado', width: 8, cell: ({ estado }) => estado },
  { title: 'Nascimento', width: 14, cell: ({ data_nascimento }) => birthDay(data_nascimento) },
  { title: 'Valor em aberto', width: 16, cell: ({ saldo_devedor }) => saldo_devedor },
  { title: 'Crédito', width: 14, cell: ({ saldo_credito }) => saldo_credito },
  { title: 'Limite', width: 14, cell: ({ limite_devedor }) => limite_devedor },
];

/** A birth date may come as midnight in UTC, which in Brazil is still the day before. */
function birthDay(date: string | null): string | undefined {
  return date?.slice(0, 10).split('-').reverse().join('/');
}
