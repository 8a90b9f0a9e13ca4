import { Check, Download, Ellipsis, MessageSquareText, Plus, Printer, Trash } from 'lucide-react';
import { Button, type ButtonProps } from '../button.tsx';
import { IconButton } from '../icon-button.tsx';
import { Sample } from './sample.tsx';

export function ButtonsSample() {
  return (
    <Sample title="Botões" className="lg:col-span-7">
      <div className="overflow-x-auto p-1 -m-1">
        <table className="w-full text-left">
          <thead className="text-xs text-ink-muted">
            <tr className="h-7">
              {['Repouso', 'Ponteiro', 'Foco', 'Desativado', 'Ocupado'].map((state) => (
                <th key={state} className="pr-3 font-medium">
                  {state}
                </th>
              ))}
            </tr>
          </thead>
          <tbody>
            {buttons.map(({ hovered, busyWords, ...button }) => (
              <tr key={button.variant} className="h-13 *:pr-3">
                <td>
                  <Button {...button} />
                </td>
                <td>
                  <Button {...button} className={hovered} />
                </td>
                <td>
                  <Button {...button} className="outline-2 outline-offset-2 outline-accent" />
                </td>
                <td>
                  <Button {...button} disabled />
                </td>
                <td>
                  <Button {...button} busy={busyWords ?? true} />
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      </div>
      <div className="mt-3 flex flex-wrap items-center gap-2 border-t border-line pt-4">
        <Button size="sm">Pequeno</Button>
        <Button>Normal</Button>
        <Button size="lg">Grande</Button>
        <span className="w-2" />
        <IconButton label="Imprimir" variant="secondary">
          <Printer />
        </IconButton>
        <IconButton label="Mais ações">
          <Ellipsis />
        </IconButton>
        <IconButton label="Observação" variant="row">
          <MessageSquareText />
        </IconButton>
        <IconButton label="Observação preenchida" variant="row-filled">
          <MessageSquareText />
        </IconButton>
      </div>
    </Sample>
  );
}

const buttons: (ButtonProps & { hovered: string; busyWords?: string })[] = [
  { variant: 'primary', icon: <Plus />, children: 'Adicionar', hovered: 'bg-accent-strong' },
  { variant: 'confirm', icon: <Check />, children: 'Salvar', hovered: 'bg-success-strong', busyWords: 'Salvando...' },
  { variant: 'danger', icon: <Trash />, children: 'Excluir', hovered: 'bg-danger-strong', busyWords: 'Excluindo...' },
  { variant: 'secondary', children: 'Cancelar', hovered: 'bg-sunken' },
  {
    variant: 'danger-outline',
    icon: <Trash />,
    children: 'Excluir',
    hovered: 'bg-danger-soft',
    busyWords: 'Excluindo...',
  },
  { variant: 'quiet', icon: <Download />, children: 'Exportar', hovered: 'bg-sunken text-ink' },
];
