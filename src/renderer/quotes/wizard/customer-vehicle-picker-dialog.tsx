import { useQuery } from '@tanstack/react-query';
import { Car, CloudOff } from 'lucide-react';
import type { VeiculoCliente } from '../../customers/cliente-record.ts';
import { veiculosClienteQuery } from '../../customers/clientes.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { useOfflineMode } from '../../data/offline-mode.ts';
import { ListStates } from '../../shell/page/list-states.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogFooter } from '../../shell/ui/dialogs/dialog-footer.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { EmptyState } from '../../shell/ui/empty-state.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { pressableRowClasses, useRowKeys } from '../../shell/ui/tables/row-keys.ts';

interface CustomerVehiclePickerDialogProps {
  isOpen: boolean;
  onClose: () => void;
  clienteId: string;
  onVeiculoSelect: (veiculo: VeiculoCliente) => void;
}

export function CustomerVehiclePickerDialog({ isOpen, ...picker }: CustomerVehiclePickerDialogProps) {
  return (
    <Dialog open={isOpen} onOpenChange={(open) => !open && picker.onClose()} size="sm">
      <VehiclePicker {...picker} />
    </Dialog>
  );
}

function VehiclePicker({ onClose, clienteId, onVeiculoSelect }: Omit<CustomerVehiclePickerDialogProps, 'isOpen'>) {
  const isOffline = useOfflineMode();
  const query = useQuery({ ...veiculosClienteQuery(clienteId), enabled: !isOffline });
  const keys = useRowKeys(query.isLoading);

  function choose(veiculo: VeiculoCliente) {
    onVeiculoSelect(veiculo);
    onClose();
  }

  return (
    <>
      <DialogHeader
        icon={<Car />}
        title="Selecionar veículo"
        subtitle={query.data ? countText(query.data.length) : query.isFetching ? 'Carregando...' : undefined}
      />
      <DialogBody ref={keys} className="px-gutter-2 py-2">
        {isOffline ? (
          <Notice tone="warning" icon={<CloudOff />}>
            Os veículos do cliente precisam de conexão com o servidor.
          </Notice>
        ) : (
          <ListStates
            rows={query.data}
            query={query}
            skeleton={<p className="py-8 text-center text-ink-muted">Carregando veículos...</p>}
            empty={
              <EmptyState
                icon={<Car />}
                title="Nenhum veículo cadastrado"
                description="Cadastre um veículo na ficha desse cliente pra poder selecionar aqui."
              />
            }
          >
            {(veiculos) =>
              veiculos.map((veiculo) => (
                <button
                  key={veiculo.id}
                  type="button"
                  data-row
                  className={pressableRowClasses}
                  onClick={() => choose(veiculo)}
                >
                  <span className="min-w-0 flex-1">
                    <span className="block truncate text-base font-medium">{veiculo.nome}</span>
                    <span className="block text-ink-muted">{detailText(veiculo)}</span>
                  </span>
                  {veiculo.placa && <Badge>{veiculo.placa}</Badge>}
                </button>
              ))
            }
          </ListStates>
        )}
      </DialogBody>
      <DialogFooter>
        <Button onClick={onClose}>Fechar</Button>
      </DialogFooter>
    </>
  );
}

function countText(count: number): string {
  return count === 1 ? '1 veículo cadastrado pra esse cliente' : `${count} veículos cadastrados pra esse cliente`;
}

function detailText({ cor, km, ano }: VeiculoCliente): string {
  const distance = km == null ? null : `${formatNumberBR(km)} km`;
  return [cor, distance, ano].filter(Boolean).join(' · ') || 'Sem detalhes adicionais';
}
