import { useQuery } from '@tanstack/react-query';
import { LoaderCircle, Plus, Search, TicketPercent } from 'lucide-react';
import { useState } from 'react';
import { FormModal } from '../../../shell/form/form-modal.tsx';
import { ListStates } from '../../../shell/page/list-states.tsx';
import { useDeletion } from '../../../shell/page/use-deletion.ts';
import { Button } from '../../../shell/ui/button.tsx';
import { EmptyState } from '../../../shell/ui/empty-state.tsx';
import { TextField } from '../../../shell/ui/fields/text-field.tsx';
import { CouponCard } from './coupon-card.tsx';
import { DeliveryCouponEditor } from './delivery-coupon-editor.tsx';
import { couponsMatching, type DeliveryCoupon } from './delivery-coupon-record.ts';
import { deleteCoupon, deliveryCouponsQuery } from './delivery-coupons.ts';

interface DeliveryCouponsDialogProps {
  isOpen: boolean;
  onClose: () => void;
}

export function DeliveryCouponsDialog({ isOpen, onClose }: DeliveryCouponsDialogProps) {
  return isOpen && <Coupons onClose={onClose} />;
}

function Coupons({ onClose }: { onClose: () => void }) {
  const query = useQuery({ ...deliveryCouponsQuery(), refetchOnMount: 'always' });
  const [search, setSearch] = useState('');
  const [editor, setEditor] = useState<{ cupom: DeliveryCoupon | null } | null>(null);
  const deleteCoupons = useDeletion<DeliveryCoupon>({
    remove: ({ id }) => deleteCoupon(id),
    refresh: [deliveryCouponsQuery().queryKey],
  });
  const shown = query.data && couponsMatching(query.data, search);

  return (
    <>
      <FormModal
        isOpen
        size="md"
        className="sm:h-160"
        headerIcon={<TicketPercent />}
        title="Cupons do Delivery"
        headerExtra={
          <div className="flex gap-2">
            <TextField
              type="search"
              icon={<Search />}
              aria-label="Buscar cupom"
              placeholder="Buscar por nome ou código..."
              value={search}
              onChange={(event) => setSearch(event.target.value)}
            />
            <Button variant="primary" icon={<Plus />} onClick={() => setEditor({ cupom: null })}>
              Novo cupom
            </Button>
          </div>
        }
        hideSaveButton
        cancelText="Fechar"
        footerLeft={shown && <CouponCount count={shown.length} />}
        onClose={onClose}
      >
        <ListStates
          rows={shown}
          query={query}
          skeleton={
            <p role="status" aria-label="Carregando" className="flex justify-center py-16 text-ink-muted">
              <LoaderCircle className="size-6 animate-spin" />
            </p>
          }
          empty={<EmptyState icon={<TicketPercent />} {...(search.trim() ? nothingFound : noCoupons)} />}
        >
          {(coupons) => (
            <ul className="grid gap-3 sm:grid-cols-2">
              {coupons.map((cupom) => (
                <CouponCard
                  key={cupom.id}
                  cupom={cupom}
                  onEdit={() => setEditor({ cupom })}
                  onDelete={() =>
                    deleteCoupons([cupom], {
                      success: ['Cupom removido', 'Cupom removido com sucesso.'],
                      fallback: 'Não foi possível remover o cupom.',
                    })
                  }
                />
              ))}
            </ul>
          )}
        </ListStates>
      </FormModal>
      <DeliveryCouponEditor isOpen={editor !== null} cupom={editor?.cupom ?? null} onClose={() => setEditor(null)} />
    </>
  );
}

function CouponCount({ count }: { count: number }) {
  return (
    <span className="text-ink-muted max-sm:text-center">
      {count} {count === 1 ? 'cupom' : 'cupons'}
    </span>
  );
}

const nothingFound = { title: 'Nenhum cupom encontrado', description: 'Tente outro termo de busca' };

const noCoupons = {
  title: 'Nenhum cupom cadastrado',
  description: 'Crie um cupom para começar a conceder desconto no delivery',
};
