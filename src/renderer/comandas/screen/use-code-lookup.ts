import { useRef } from 'react';
import { apiErrorMessage } from '../../data/api-error.ts';
import { toast } from '../../shell/ui/toast.ts';
import { useIsMounted } from '../../shell/use-is-mounted.ts';
import type { Comanda, ComandaCardLookup } from '../comanda-record.ts';
import { buscarCartaoComanda } from '../comandas.ts';
import { type FoundComanda, findComandaByCode, isDigits } from './comanda-filter.ts';
import type { ScreenDialogs } from './use-screen-dialogs.ts';
import type { ScreenFilters } from './use-screen-filters.ts';

const SHORTEST_CODE_WITH_LETTERS = 6;

/** Leads from a comanda's number or a card's code to its comanda, or to a new one on that card. */
export function useCodeLookup(open: readonly Comanda[], filters: ScreenFilters, dialogs: ScreenDialogs) {
  const lastCode = useRef('');
  const isMounted = useIsMounted();

  function lookUp(code: string, isScanned = false) {
    lastCode.current = code;
    const found = findComandaByCode(open, code);
    if (found?.mayBeCard) void askServer(code, isScanned ? undefined : found);
    else if (found) openNumbered(code, found);
    else if (isScanned || isDigits(code) || code.length >= SHORTEST_CODE_WITH_LETTERS) void askServer(code);
  }

  /** Two stations, one of them without a connection, give the same number: nobody should pay another guest's bill. */
  function openNumbered(code: string, { comanda, isOneOfSeveral }: FoundComanda) {
    if (!isOneOfSeveral) return dialogs.open({ name: 'comanda', comanda });
    dialogs.close('comanda', 'mesa');
    filters.chooseTab('comanda');
    filters.setComandaStatus('aberta');
    filters.setSearch(code);
    toast.info(`Há mais de uma comanda #${comanda.numero}`, 'Escolha na lista a que tem o nome do cliente.');
  }

  /** For what was scanned. A new card may have the number of a comanda that is on another one. */
  function lookUpCard(code: string) {
    dialogs.close('card-read');
    // On a computer the search has the focus, and the code was typed into it.
    filters.setSearch('');
    lookUp(code, true);
  }

  function lookUpCameraCode(code: string) {
    filters.setSearch(code);
    if (filters.tab === 'mesa') void askServer(code);
    else lookUp(code, true);
  }

  /** Of two cards read in a row, the second counts. What is no card's code is the number of `numbered`. */
  async function askServer(code: string, numbered?: FoundComanda) {
    lastCode.current = code;
    try {
      const card = await buscarCartaoComanda(code);
      if (!isMounted.current || lastCode.current !== code) return;
      if (numbered && !card.encontrado) openNumbered(code, numbered);
      else show(code, card);
    } catch (error) {
      toast.error('Erro ao buscar cartão', apiErrorMessage(error, 'Não foi possível buscar o cartão bipado.'));
    }
  }

  function show(cardCode: string, { encontrado, cartao, comanda_aberta: comanda }: ComandaCardLookup) {
    const card = `Cartão ${cartao?.numero ?? cardCode}`;
    if (filters.tab === 'mesa' || !comanda) filters.setSearch('');
    dialogs.open(comanda ? { name: 'comanda', comanda } : { name: 'new-comanda', cardCode });
    if (comanda) toast.info('Comanda encontrada', `${card} vinculado à comanda #${comanda.numero}.`);
    else if (encontrado)
      toast.info('Cartão livre', `${card} sem comanda aberta. Escolha a mesa ou crie uma comanda avulsa.`);
    else toast.info('Novo cartão', 'Cartão ainda não cadastrado. Ele será criado ao abrir a comanda.');
  }

  return { lookUp, lookUpCard, lookUpCameraCode };
}
