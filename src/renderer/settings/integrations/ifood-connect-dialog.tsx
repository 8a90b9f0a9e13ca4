import { Check, ExternalLink, KeyRound, Link2 } from 'lucide-react';
import { type SubmitEvent, useState } from 'react';
import { Button } from '../../shell/ui/button.tsx';
import { Dialog } from '../../shell/ui/dialogs/dialog.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { DialogHeader } from '../../shell/ui/dialogs/dialog-header.tsx';
import { PasswordField } from '../../shell/ui/fields/password-field.tsx';
import { TextField } from '../../shell/ui/fields/text-field.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import type { IfoodLink } from './use-ifood-link.ts';

interface StepProps {
  link: IfoodLink;
}

/** Two steps: a code of ours is confirmed in iFood's portal, and the portal's code is pasted here. */
export function IfoodConnectDialog({ link, onClose }: StepProps & { onClose: () => void }) {
  return (
    <Dialog open onOpenChange={onClose} className="sm:max-w-lg">
      <DialogHeader icon={<Link2 />} title="Conectar com iFood" />
      <DialogBody className="flex flex-col gap-4">
        <p className="text-ink-muted">Gere o código, autorize sua loja no portal do iFood e finalize a conexão aqui.</p>
        <CodeRequest link={link} />
        {link.status.user_code && <Authorization link={link} onFinished={onClose} />}
        {link.message && <Notice tone={link.message.tone}>{link.message.text}</Notice>}
      </DialogBody>
    </Dialog>
  );
}

function CodeRequest({ link }: StepProps) {
  const { usa_credenciais_servidor, configurado, client_id, user_code } = link.status;
  const [clientId, setClientId] = useState(usa_credenciais_servidor ? '' : (client_id ?? ''));
  const [secret, setSecret] = useState('');
  const hasCredentials = usa_credenciais_servidor || (clientId !== '' && (secret !== '' || configurado));

  async function submit(event: SubmitEvent) {
    event.preventDefault();
    if (await link.generateCode({ client_id: clientId, client_secret: secret })) setSecret('');
  }

  return (
    <form onSubmit={submit} className="flex flex-col gap-2">
      {!usa_credenciais_servidor && (
        <>
          <TextField
            aria-label="Client ID"
            placeholder="Client ID do app distribuído"
            value={clientId}
            onChange={(event) => setClientId(event.target.value)}
          />
          <PasswordField
            aria-label="Client Secret"
            placeholder={
              configurado
                ? 'Client Secret atual oculto. Preencha apenas para trocar.'
                : 'Client Secret do app distribuído'
            }
            value={secret}
            onChange={(event) => setSecret(event.target.value)}
          />
        </>
      )}
      <Button
        type="submit"
        variant={user_code ? 'secondary' : 'primary'}
        icon={<KeyRound />}
        disabled={!hasCredentials}
        busy={link.isRunning('generate') && 'Gerando código...'}
      >
        Gerar código de conexão
      </Button>
    </form>
  );
}

function Authorization({ link, onFinished }: StepProps & { onFinished: () => void }) {
  const { user_code, verification_url_complete: portal } = link.status;
  const [code, setCode] = useState('');

  async function submit(event: SubmitEvent) {
    event.preventDefault();
    if (await link.finish(code)) onFinished();
  }

  return (
    <form onSubmit={submit} className="flex flex-col gap-2">
      <div className="mb-2 flex flex-col items-center gap-1 rounded-card bg-canvas p-4">
        <p className="text-ink-muted">Código de conexão</p>
        <p className="font-mono text-2xl font-semibold tracking-widest select-all">{user_code}</p>
        {portal && (
          <a
            href={portal}
            target="_blank"
            rel="noopener noreferrer"
            className="flex min-h-10 items-center gap-1.5 font-medium text-accent hover:underline"
          >
            Abrir portal do iFood para autorizar
            <ExternalLink className="size-4" />
          </a>
        )}
      </div>
      <TextField
        aria-label="Authorization code"
        placeholder="Cole aqui o authorization code"
        value={code}
        onChange={(event) => setCode(event.target.value)}
      />
      <Button
        type="submit"
        variant="confirm"
        icon={<Check />}
        disabled={code.trim() === ''}
        busy={link.isRunning('finish') && 'Finalizando...'}
      >
        Finalizar conexão
      </Button>
    </form>
  );
}
