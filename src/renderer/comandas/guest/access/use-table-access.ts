import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { mesaPublicaKey, mesaPublicaQuery, readAgain, type TableAccess, verificarPinMesa } from '../mesa-publica.ts';
import { asksForPin } from '../mesa-publica-record.ts';
import { storedPin } from './stored-pin.ts';

/** Reads the table, and reads it again with its PIN once that is accepted: only then does the server name the comandas. */
export function useTableAccess(mesaId: string) {
  const [pin, setPin] = useState<string | null>(null);
  const [uncheckedPin, setUncheckedPin] = useState(() => storedPin(mesaId).read());
  const access: TableAccess = { mesaId, pin, onPinRefused };
  const table = useQuery(mesaPublicaQuery(access));
  const needsPin = pin === null && table.data !== undefined && asksForPin(table.data.mesa);

  useEffect(() => {
    if (!needsPin || !uncheckedPin) return;
    void verificarPinMesa(mesaId, uncheckedPin)
      .then(() => setPin(uncheckedPin), storedPin(mesaId).forget)
      .finally(() => setUncheckedPin(null));
  }, [mesaId, needsPin, uncheckedPin]);

  async function submitTablePin(typed: string): Promise<void> {
    await verificarPinMesa(mesaId, typed);
    storedPin(mesaId).keep(typed);
    setPin(typed);
  }

  function onPinRefused(): void {
    storedPin(mesaId).forget();
    setPin(null);
    // The table had no PIN when it was read.
    if (pin === null) void readAgain(mesaPublicaKey);
  }

  return { table, access, needsPin, isCheckingStoredPin: needsPin && uncheckedPin !== null, submitTablePin };
}
