/*
 * Shows three notices that stay on the page and, under them, three buttons that raise a passing
 * toast when pressed. It keeps no state.
 */
import { CloudOff } from 'lucide-react';
import { Button } from '../button.tsx';
import { Notice } from '../notice.tsx';
import { toast } from '../toast.ts';
import { Sample } from './sample.tsx';

/**
 * The last notice gives no tone and so shows the default one. The toasts take a title first and
 * then a longer text, and appear only on a click, so rendering the sample raises none.
 */
export function NoticesSample() {
  return (
    <Sample title="Faixas e avisos passageiros" className="lg:col-span-4">
      <div className="space-y-2">
        <Notice tone="warning" icon={<CloudOff />}>
          Sem internet — salvo no computador
        </Notice>
        <Notice tone="danger">Não foi possível salvar o cliente.</Notice>
        <Notice>Cliente tem R$ 40,00 em crédito disponível</Notice>
      </div>
      <div className="mt-5 flex flex-wrap gap-2">
        <Button onClick={() => toast.success('Cliente criado', 'Cliente criado com sucesso')}>Sucesso</Button>
        <Button onClick={() => toast.info('Enviando para impressora', 'Preparando comanda #118 para impressao.')}>
          Notícia
        </Button>
        <Button onClick={() => toast.error('Produto não encontrado', 'Código inválido ou não cadastrado.')}>
          Erro
        </Button>
      </div>
    </Sample>
  );
}
