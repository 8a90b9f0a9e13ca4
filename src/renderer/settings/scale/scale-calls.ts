/*
 * Wraps the desktop bridge's scale calls as queries and actions for the settings screen. Answers
 * that report a failure through `ok` are turned into thrown errors, so that callers have one way
 * to handle them. Connecting and disconnecting also keep the saved port in step with the
 * connection.
 */
import { queryOptions } from '@tanstack/react-query';
import type { TolvarinBridge } from '../../../ipc/bridge.ts';

/** A setting of this machine, not of the company. The host connects to it when it starts. */
const SAVED_PORT = { chave: 'balanca_porta_serial' };

/**
 * Within one opening the answer doesn't go stale, and once unused it leaves the cache, so the next
 * opening asks again.
 */
const oncePerOpening = { staleTime: Infinity, gcTime: 0 };

export const scaleQuery = (bridge: TolvarinBridge) =>
  queryOptions({
    queryKey: ['balanca'],
    queryFn: async () => {
      const [savedPort, status] = await Promise.all([bridge.getConfigLocal(SAVED_PORT), bridge.statusBalanca()]);
      return { savedPort, status };
    },
    ...oncePerOpening,
  });

export const serialPortsQuery = (bridge: TolvarinBridge) =>
  queryOptions({
    queryKey: ['portas-seriais'],
    queryFn: async () => {
      const { ok, ports, error } = await bridge.listarPortasSerial();
      // Without this throw a failed listing would pass for a successful read, and the query would
      // have no error to show.
      if (!ok) throw new Error(error || 'Não foi possível listar as portas.');
      return ports;
    },
    ...oncePerOpening,
  });

export const scaleLogQuery = (bridge: TolvarinBridge) =>
  queryOptions({
    queryKey: ['balanca-log'],
    // Asks for the whole status, but keeps just the log lines.
    queryFn: async () => (await bridge.statusBalanca()).rawLog,
    refetchInterval: 800,
    gcTime: 0,
  });

export async function connectScale(bridge: TolvarinBridge, port: string): Promise<void> {
  const { ok, error } = await bridge.conectarBalanca(port);
  if (!ok) throw new Error(error || 'Não foi possível conectar à balança.');
  // Saved after the connection has succeeded, so a port that was refused doesn't replace the
  // stored one.
  await bridge.setConfigLocal({ ...SAVED_PORT, valor: port });
}

export async function disconnectScale(bridge: TolvarinBridge): Promise<void> {
  await bridge.desconectarBalanca();
  // Null clears the saved port, which the screen then shows as no scale configured.
  await bridge.setConfigLocal({ ...SAVED_PORT, valor: null });
}

/** Answers the weight as text. A failure tells what came over the line instead. */
export async function testReading(bridge: TolvarinBridge): Promise<string> {
  const { ok, weight, stable, error } = await bridge.lerPesoBalanca();
  // The test is against null because 0 is a valid weight. An unstable 1.5 gives "1.500 kg
  // (instável)".
  if (ok && weight !== null) return `${kilogramsText(weight)}${stable ? '' : ' (instável)'}`;

  // A second call, made after the failed reading, fetches the last raw line for the message.
  const { rawLastLine } = await bridge.statusBalanca();
  const received = rawLastLine ? `Dado recebido: "${rawLastLine}"` : 'Nenhum dado recebido da porta';
  throw new Error(`${error || 'Nenhum peso detectado.'} | ${received}`);
}

export const kilogramsText = (weight: number) => `${weight.toFixed(3)} kg`;
