import { BadgePercent, Boxes, Copy, Pencil, Settings, Trash } from 'lucide-react';
import { useState } from 'react';
import { Button } from '../button.tsx';
import { Confirmation, ConfirmationAction, ConfirmationCancel } from '../confirmation.tsx';
import { Menu, MenuItem, MenuSeparator } from '../menu.tsx';
import { Popover } from '../popover.tsx';
import { toast } from '../toast.ts';
import { Tooltip } from '../tooltip.tsx';
import { ProductDialogSample } from './product-dialog-sample.tsx';
import { Sample } from './sample.tsx';
import { SettingsSheetSample } from './settings-sheet-sample.tsx';
import { SuccessDialogSample } from './success-dialog-sample.tsx';

export function LayersSample() {
  const [open, setOpen] = useState<'product' | 'success' | 'settings' | null>(null);
  const steer = (layer: typeof open) => ({
    open: open === layer,
    onOpenChange: (next: boolean) => setOpen(next ? layer : null),
  });

  return (
    <Sample title="Menu, dica e diálogos" className="lg:col-span-4">
      <div className="flex flex-wrap gap-2">
        <Menu align="start" trigger={<Button>Menu</Button>}>
          <MenuItem icon={<Pencil />} onSelect={() => setOpen('product')}>
            Editar
          </MenuItem>
          <MenuItem icon={<Copy />} onSelect={() => toast.success('Produto duplicado')}>
            Duplicar
          </MenuItem>
          <MenuItem icon={<BadgePercent />} disabled onSelect={() => {}}>
            Promoção
          </MenuItem>
          <MenuItem icon={<Boxes />} onSelect={() => toast.info('Estoque ajustado')}>
            Ajustar Estoque
          </MenuItem>
          <MenuSeparator />
          <MenuItem icon={<Trash />} danger onSelect={() => toast.error('Produto excluído')}>
            Excluir
          </MenuItem>
        </Menu>
        <Popover trigger={<Button>Painel</Button>}>
          <p className="font-semibold">Última sincronização</p>
          <p className="text-ink-muted">Hoje, 14:32</p>
        </Popover>
        <Tooltip text="Desconto (Ctrl+D)">
          <Button>Dica</Button>
        </Tooltip>
      </div>
      <div className="mt-2 flex flex-wrap gap-2">
        <Button onClick={() => setOpen('product')}>Formulário</Button>
        <Button onClick={() => setOpen('success')}>Sucesso</Button>
        <Button icon={<Settings />} onClick={() => setOpen('settings')}>
          Configurações
        </Button>
        <Confirmation
          trigger={
            <Button variant="danger-outline" icon={<Trash />}>
              Excluir
            </Button>
          }
          title="Excluir produto"
          description={'Deseja remover o produto "Tapioca granulada 500 g"?'}
        >
          <ConfirmationCancel />
          <ConfirmationAction variant="danger" onClick={() => toast.success('Produto excluído')}>
            Excluir
          </ConfirmationAction>
        </Confirmation>
      </div>
      <ProductDialogSample {...steer('product')} />
      <SuccessDialogSample {...steer('success')} />
      <SettingsSheetSample {...steer('settings')} />
    </Sample>
  );
}
