import { Archive, Check } from 'lucide-react';
import { useEffect, useRef, useState } from 'react';
import { formatCurrency } from '../../data/money.ts';
import { useDialogKeys } from '../../shell/keys/dialog-keys.ts';
import { typedByHand } from '../../shell/keys/marks.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { keyHint } from '../../shell/ui/key-hint.ts';
import { Notice } from '../../shell/ui/notice.tsx';
import { walkRows } from '../../shell/ui/tables/row-keys.ts';
import { Tab, TabList, TabPanel, Tabs } from '../../shell/ui/tabs.tsx';
import { useRemovalGuard } from '../authorization/use-removal-guard.tsx';
import { calcPdvTotals, type SaleInProgress } from '../sale-in-progress.ts';
import { holdQueue } from '../search/code-queue.ts';
import { PreSaleList } from './pre-sale-list.tsx';
import { PRE_VENDA_NAME_LENGTH } from './pre-venda-record.ts';
import { usePreSales } from './use-pre-sales.ts';

interface PreSalesDialogProps {
  isOpen: boolean;
  onOpenChange: (open: boolean) => void;
  /** A pre-sale has filled the cart. */
  onLoaded: () => void;
}

/** Parks the sale in progress under a name, and takes a parked one up again. */
export function PreSalesDialog({ isOpen, onOpenChange, onLoaded }: PreSalesDialogProps) {
  return (
    <Dialog open={isOpen} onOpenChange={onOpenChange} aria-label="Gerenciar Pré-Vendas" aria-labelledby={undefined}>
      <DialogHeader
        icon={<Archive />}
        title="Pré-Vendas"
        subtitle={`Salve o carrinho ou recupere uma venda${keyHint(' — F3')}`}
      />
      <PreSales onClose={() => onOpenChange(false)} onLoaded={onLoaded} />
    </Dialog>
  );
}

function PreSales({ onClose, onLoaded }: { onClose: () => void; onLoaded: () => void }) {
  const { sale, preVendas, inUse, save, update, load, remove } = usePreSales(onClose, onLoaded);
  const { guard, guardCart, dialog: guardDialog } = useRemovalGuard();
  const hasLines = sale.items.length > 0;
  const [tab, setTab] = useState(inUse || hasLines ? 'cart' : 'parked');
  const [nome, setNome] = useState('');
  const nameField = useRef<HTMLInputElement>(null);

  // What is scanned meanwhile is rung up afterwards: the cart that is parked is the one that the dialog shows.
  useEffect(holdQueue, []);
  const inside = useDialogKeys((event, dialog) => {
    if (event.key !== 'Enter' || event.target !== nameField.current) return tab === 'parked' && walkRows(event, dialog);
    if (!event.repeat) save(nome);
    return true;
  });

  return (
    <Tabs ref={inside} value={tab} onValueChange={setTab} className="flex min-h-0 flex-1 flex-col">
      <div className="shrink-0 border-b border-line px-5 py-3">
        <TabList>
          <Tab value="cart" onClick={() => nameField.current?.focus()}>
            {inUse ? 'Atualizar' : 'Salvar atual'}
          </Tab>
          <Tab value="parked">
            Carregar
            <span className="min-w-5 rounded-full bg-surface px-1.5 text-xs leading-5 text-ink">
              {preVendas.length}
            </span>
          </Tab>
        </TabList>
      </div>

      <DialogBody className="sm:h-80 sm:flex-auto">
        <TabPanel value="cart" tabIndex={-1} className="space-y-4 outline-none">
          {inUse ? (
            <Notice>
              <p className="truncate font-semibold">{inUse.nome}</p>
              <p className="font-normal">Os itens atuais substituirão os itens anteriores desta pré-venda.</p>
            </Notice>
          ) : (
            <Field label="Nome da pré-venda" hint={`${nome.length}/${PRE_VENDA_NAME_LENGTH}`}>
              <TextField
                {...typedByHand}
                ref={nameField}
                value={nome}
                onChange={(event) => setNome(event.target.value)}
                maxLength={PRE_VENDA_NAME_LENGTH}
                placeholder="Ex: Maria Souza - Pedido balcão"
              />
            </Field>
          )}
          {hasLines ? (
            <CartSummary sale={sale} />
          ) : (
            <Notice tone="warning">Adicione produtos ao carrinho antes de salvar.</Notice>
          )}
        </TabPanel>
        <TabPanel value="parked" tabIndex={-1} className="outline-none">
          <PreSaleList
            preVendas={preVendas}
            onLoad={(preVenda) => guardCart(() => load(preVenda))}
            onRemove={(preVenda) => guard(() => remove(preVenda))}
          />
        </TabPanel>
      </DialogBody>

      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
        {tab === 'cart' &&
          (inUse ? (
            <Button variant="confirm" icon={<Check />} disabled={!hasLines} onClick={() => update(inUse)} data-focus>
              Atualizar pré-venda
            </Button>
          ) : (
            <Button variant="confirm" icon={<Check />} disabled={!hasLines || !nome.trim()} onClick={() => save(nome)}>
              Salvar pré-venda
            </Button>
          ))}
      </DialogFooter>
      {guardDialog}
    </Tabs>
  );
}

function CartSummary({ sale: { items, desconto, cliente } }: { sale: SaleInProgress }) {
  return (
    <FactList>
      <Fact label="Itens no carrinho">{items.length}</Fact>
      <Fact label="Total" highlight className="money">
        {formatCurrency(calcPdvTotals(items, desconto).total)}
      </Fact>
      {cliente && <Fact label="Cliente">{cliente.nome}</Fact>}
    </FactList>
  );
}
