/*
 * A select of the machine's serial ports with a button to list them again. The choice itself
 * belongs to the parent, whose value, handler and disabled flag pass straight through to the
 * select.
 */
import { useQuery } from '@tanstack/react-query';
import { RefreshCw } from 'lucide-react';
import { useEffect } from 'react';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Field } from '../../shell/ui/fields/field.tsx';
import { Select } from '../../shell/ui/fields/select.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { serialPortsQuery } from './scale-calls.ts';

interface SerialPortFieldProps {
  bridge: TolvarinBridge;
  /** Stays on offer when the system doesn't list it. */
  savedPort: string | null;
  value: string;
  onValueChange: (port: string) => void;
  disabled: boolean;
}

export function SerialPortField({ bridge, savedPort, ...select }: SerialPortFieldProps) {
  const { data: listed = [], error, isFetching, refetch } = useQuery(serialPortsQuery(bridge));
  // With COM3 saved and just COM1 listed, the options are COM1 and COM3. Without the added entry,
  // the saved value would match no option.
  const isUnlisted = savedPort && !listed.some(({ path }) => path === savedPort);
  const ports = isUnlisted ? [...listed, { path: savedPort, description: savedPort }] : listed;

  // An effect keyed on the error shows one toast for it, where a call during render would repeat
  // it each time.
  useEffect(() => {
    if (error) toast.error('Erro', error.message);
  }, [error]);

  // A description equal to the path is left out of the label, which also covers the added port.
  return (
    <Field
      label="Porta Serial (COM)"
      hint="Protocolo: 2400 baud · 8N1 · Filizola/Toledo (comando ENQ). Conecte a balança ao computador via RS-232 antes de selecionar."
    >
      <div className="flex gap-2">
        <Select
          placeholder={ports.length === 0 ? 'Nenhuma porta encontrada' : 'Selecione a porta...'}
          options={ports.map(({ path, description }) => ({
            value: path,
            label: description && description !== path ? `${path} — ${description}` : path,
          }))}
          {...select}
        />
        <Button icon={<RefreshCw />} busy={isFetching && 'Atualizar'} onClick={() => refetch()}>
          Atualizar
        </Button>
      </div>
    </Field>
  );
}
