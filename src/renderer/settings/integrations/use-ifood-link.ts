import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { apiErrorDetail, apiErrorMessage, refusalMessage } from '../../data/api-error.ts';
import { queryClient } from '../../data/query-client.ts';
import { useSave } from '../../shell/form/use-save.ts';
import {
  finalizarAutorizacaoIfood,
  iniciarAutorizacaoIfood,
  integracaoIfoodQuery,
  obterIntegracaoIfood,
  removerIntegracaoIfood,
  sincronizarPedidosIfood,
} from '../ifood/integracao-ifood.ts';
import type { CredenciaisIfood, IntegracaoIfood } from '../ifood/integracao-ifood-record.ts';

export type IfoodLink = ReturnType<typeof useIfoodLink>;

type LinkAction = 'generate' | 'finish' | 'sync' | 'remove';

interface LinkMessage {
  tone: 'success' | 'accent' | 'danger';
  text: string;
}

const UNLINKED: IntegracaoIfood = { ativo: false, configurado: false, conectado: false };

/** The link to iFood and what can be done with it. The actions run side by side and share one message. */
export function useIfoodLink() {
  const query = useQuery(integracaoIfoodQuery());
  const [message, setMessage] = useState<LinkMessage | null>(null);
  const saving = useSave();

  function run(action: LinkAction, write: () => Promise<LinkMessage>, reasonOf: (failure: unknown) => string) {
    setMessage(null);
    return saving.run({
      row: action,
      write,
      onSaved: setMessage,
      failure: (failure) => {
        setMessage({ tone: 'danger', text: reasonOf(failure) });
        // The server may have taken the write all the same.
        void query.refetch();
      },
    });
  }

  return {
    status: query.data ?? UNLINKED,
    isLoading: !query.isFetched,
    isUnknown: query.isFetched && !query.data,
    isReading: query.isFetching,
    readAgain: () => query.refetch(),
    message,
    clearMessage: () => setMessage(null),
    isRunning: (action: LinkAction) => saving.isSavingRow(action),
    generateCode: (credenciais: CredenciaisIfood) =>
      run(
        'generate',
        () => generateCode(credenciais),
        (failure) => authorizationFailure(failure, 'Erro ao iniciar conexão com o iFood.'),
      ),
    finish: (code: string) =>
      run(
        'finish',
        () => finish(code),
        (failure) => authorizationFailure(failure, 'Erro ao finalizar autorização do iFood.'),
      ),
    sync: () => run('sync', sync, (failure) => apiErrorMessage(failure, 'Erro ao sincronizar pedidos do iFood.')),
    remove: () => run('remove', remove, (failure) => apiErrorMessage(failure, 'Erro ao remover integração do iFood.')),
  };
}

async function generateCode(credenciais: CredenciaisIfood): Promise<LinkMessage> {
  await iniciarAutorizacaoIfood(credenciais);
  keepStatus(await obterIntegracaoIfood());
  return {
    tone: 'accent',
    text: 'Código de conexão gerado. Autorize o app no iFood e depois cole o authorization code.',
  };
}

async function finish(code: string): Promise<LinkMessage> {
  const status = await finalizarAutorizacaoIfood({ authorization_code: code.trim() });
  keepStatus(status);
  return status.aviso
    ? { tone: 'accent', text: status.aviso }
    : { tone: 'success', text: 'iFood conectado com sucesso.' };
}

async function sync(): Promise<LinkMessage> {
  const answer = await sincronizarPedidosIfood();
  keepStatus(await obterIntegracaoIfood());
  if (!answer.ativo) return { tone: 'accent', text: answer.aviso || 'A integração do iFood ainda não está ativa.' };
  const { importados, atualizados } = answer.stats;
  return {
    tone: 'success',
    text: `Sincronização concluída: ${importados} importado(s), ${atualizados} atualizado(s).`,
  };
}

async function remove(): Promise<LinkMessage> {
  await removerIntegracaoIfood();
  keepStatus(await obterIntegracaoIfood());
  return { tone: 'success', text: 'Integração do iFood removida.' };
}

function authorizationFailure(failure: unknown, fallback: string): string {
  return refusalMessage(failure, apiErrorDetail(failure, fallback));
}

function keepStatus(status: IntegracaoIfood): void {
  queryClient.setQueryData(integracaoIfoodQuery().queryKey, status);
}
