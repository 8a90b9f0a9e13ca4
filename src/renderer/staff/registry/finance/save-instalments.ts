import type { ParcelaSalario } from '../../colaborador-record.ts';
import { atualizarParcela, criarParcela, listarParcelas, removerParcela } from '../../colaboradores.ts';

/** Makes the stored instalments those of the editor, one call after the other. */
export async function saveInstalments(colaboradorId: string, edited: readonly ParcelaSalario[]): Promise<void> {
  const { matched, left } = matchInstalments(edited, await listarParcelas(colaboradorId));
  for (const [parcela, storedId] of matched) {
    if (storedId) await atualizarParcela(colaboradorId, storedId, instalmentBody(parcela));
    else await criarParcela(colaboradorId, instalmentBody(parcela));
  }
  for (const storedId of left) await removerParcela(colaboradorId, storedId);
}

/**
 * Which stored instalment each edited one replaces: the one that it names, else one of the same `ordem` that none names.
 * Those left are no longer wanted.
 */
export function matchInstalments(edited: readonly ParcelaSalario[], stored: readonly ParcelaSalario[]) {
  const free = new Map(stored.flatMap((parcela) => (parcela.id ? [[parcela.id, parcela.ordem]] : [])));
  const named = edited.map(({ id }) => (id && free.delete(id) ? id : undefined));
  const matched = edited.map((parcela, place): [ParcelaSalario, string | undefined] => {
    const storedId = named[place] ?? [...free].find(([, ordem]) => ordem === parcela.ordem)?.[0];
    if (storedId) free.delete(storedId);
    return [parcela, storedId];
  });
  return { matched, left: [...free.keys()] };
}

/** Nothing else that the server told of it, and null for what is missing. */
function instalmentBody(parcela: ParcelaSalario): Omit<ParcelaSalario, 'id'> {
  return {
    ordem: parcela.ordem,
    percentual: parcela.percentual ?? null,
    valor_centavos: parcela.valor_centavos ?? null,
    dia_pagamento: parcela.dia_pagamento ?? null,
    dia_da_semana: parcela.dia_da_semana ?? null,
    semana_no_mes: parcela.semana_no_mes ?? null,
    observacoes: parcela.observacoes ?? null,
  };
}
