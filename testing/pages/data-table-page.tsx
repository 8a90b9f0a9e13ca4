import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import { DataTable } from '../../src/renderer/shell/page/data-table.tsx';

export const opened: number[] = [];

/** A list of 25 rows, wider than its box. */
export function showTable(): void {
  const style = document.createElement('style');
  style.textContent = 'div:has(> table) { width: 300px; overflow-x: auto } table { width: 900px }';
  document.head.append(style);
  createRoot(document.body.appendChild(document.createElement('div'))).render(<List />);
}

function List() {
  const [rows, setRows] = useState(numbers(25));
  return (
    <>
      <button type="button" onClick={() => setRows(numbers(24))}>
        Filtrar
      </button>
      <DataTable
        columns={[
          { key: 'nome', title: 'Nome' },
          { key: 'acoes', title: 'Ações' },
        ]}
        data={rows}
        rowKey={(row) => row}
        renderCell={(row, column) => (column === 'nome' ? `Linha ${row}` : <button type="button">Editar {row}</button>)}
        onRowClick={(row) => opened.push(row)}
      />
    </>
  );
}

const numbers = (count: number) => Array.from({ length: count }, (_, index) => index + 1);
