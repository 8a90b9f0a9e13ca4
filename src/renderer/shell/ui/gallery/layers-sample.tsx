import { BadgePercent, Boxes, Copy, Lock, Pencil, Settings, Trash } from 'lucide-react';
import { useState } from 'react';
import { useActionFeedback } from '../../action-feedback.ts';
import { ActionFeedbackIcon } from '../../action-feedback-icon.tsx';
import { ConfirmDialog } from '../../confirm-dialog.tsx';
import { SuccessDialog } from '../../success-dialog.tsx';
import { Button } from '../button.tsx';
import { Menu, MenuItem, MenuSeparator } from '../menu.tsx';
import { Popover } from '../popover.tsx';
import { toast } from '../toast.ts';
import { Tooltip } from '../tooltip.tsx';
import { ProductDialogSample } from './product-dialog-sample.tsx';
import { Sample } from './sample.tsx';
import { SettingsSheetSample } from './settings-sheet-sample.tsx';

export function LayersSample() {
  const [open, setOpen] = useState<'product' | 'sale' | 'closing' | 'settings' | null>(null);
  const close = () => setOpen(null);
  const printing = useActionFeedback();
  const print = () => printing.runWithFeedback(() => new Promise((printed) => setTimeout(printed, 800)));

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
        <Button icon={<ActionFeedbackIcon state={printing.state} />} disabled={printing.isLoading} onClick={print}>
          {printing.isLoading ? 'Imprimindo...' : printing.isSuccess ? 'Impresso' : 'Imprimir'}
        </Button>
      </div>
      <div className="mt-2 flex flex-wrap gap-2">
        <Button onClick={() => setOpen('product')}>Formulário</Button>
        <Button onClick={() => setOpen('sale')}>Venda finalizada</Button>
        <Button onClick={() => setOpen('closing')}>Caixa fechado</Button>
        <Button icon={<Settings />} onClick={() => setOpen('settings')}>
          Configurações
        </Button>
        <ConfirmDialog
          trigger={
            <Button variant="danger-outline" icon={<Trash />}>
              Excluir
            </Button>
          }
          title="Excluir produto"
          description={'Deseja remover o produto "Tapioca granulada 500 g"?'}
          confirmText="Excluir"
          variant="destructive"
          onConfirm={() => toast.success('Produto excluído')}
        />
      </div>
      <ProductDialogSample open={open === 'product'} onClose={close} />
      <SuccessDialog
        isOpen={open === 'sale'}
        onClose={close}
        title="Venda Finalizada com Sucesso!"
        description="Transação concluída. Deseja imprimir o cupom?"
        showConfetti={false}
        infoItems={[
          { label: 'Número da Venda', value: '#10482' },
          { label: 'Cliente', value: 'Helena Prado' },
          { label: 'Valor Total', value: 'R$ 187,55', highlight: true },
          { label: 'Troco', value: 'R$ 12,45', color: 'success' },
        ]}
        primaryAction={{ label: 'Emitir NFC-e', hotkey: 'N', onClick: () => toast.info('NFC-e') }}
        secondaryAction={{ label: 'Imprimir Cupom', onClick: () => toast.info('Imprimindo') }}
        extraActions={[
          { label: 'Salvar PDF', onClick: () => toast.info('PDF salvo') },
          { label: 'Não Imprimir', hotkey: 'ESC', onClick: close },
        ]}
      />
      <SuccessDialog
        isOpen={open === 'closing'}
        onClose={close}
        title="Caixa Fechado!"
        description="O fechamento foi registrado com sucesso."
        icon={<Lock />}
        autoCloseSeconds={5}
        primaryAction={{ label: 'Fechar', onClick: close }}
      />
      <SettingsSheetSample open={open === 'settings'} onOpenChange={(next) => !next && close()} />
    </Sample>
  );
}
