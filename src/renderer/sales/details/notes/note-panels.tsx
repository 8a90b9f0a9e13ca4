import { Copy, Download, ExternalLink, FileX, Undo2 } from 'lucide-react';
import type { ReactNode } from 'react';
import { apiErrorMessage } from '../../../data/api-error.ts';
import { copyText } from '../../../data/copy-text.ts';
import { openOutside } from '../../../data/open-outside.ts';
import { useSave } from '../../../shell/form/use-save.ts';
import { Button, type ButtonProps } from '../../../shell/ui/button.tsx';
import { toast } from '../../../shell/ui/toast.ts';
import { shownKey } from '../../after-sale/sale-notes.ts';
import type { AfterSale } from '../../after-sale/use-after-sale.ts';
import { type NoteKind, noteNames } from '../../nota-fiscal-record.ts';
import { saveDanfePdf } from '../../save-fiscal-pdf.ts';
import type { VendaDetalhe } from '../../venda-record.ts';
import { nfceLookupAddress, nfseLookupAddress } from './note-lookup.ts';

/** A sale's fiscal notes, each with its key and what can be done with it. */
export function NotePanels({
  sale,
  afterSale: { notes, isReadOnly, begin },
}: {
  sale: VendaDetalhe;
  afterSale: AfterSale;
}) {
  const { nfce, nfe, nfse } = notes;
  const nfceKey = shownKey(notes, 'nfce');
  const nfseKey = shownKey(notes, 'nfse');
  return (
    <>
      {nfce && nfceKey && (
        <NotePanel kind="nfce" accessKey={nfceKey} note={nfce}>
          <NoteButton icon={<ExternalLink />} onClick={() => openOutside(nfceLookupAddress(nfce, nfceKey))}>
            Consultar na SEFAZ
          </NoteButton>
          {nfce.status === 'autorizada' && <DanfeButton notaId={nfce.id} />}
        </NotePanel>
      )}
      {nfe?.chave && (
        <NotePanel kind="nfe" accessKey={shownKey(notes, 'nfe')} note={nfe}>
          {nfe.status === 'autorizada' && <DanfeButton notaId={nfe.id} />}
          {nfe.status === 'autorizada' && !isReadOnly && (
            <>
              <NoteButton icon={<FileX />} variant="danger-outline" onClick={() => begin({ kind: 'cancel-nfe' })}>
                Cancelar NF-e
              </NoteButton>
              {Boolean(sale.numero_venda) && (
                <NoteButton icon={<Undo2 />} onClick={() => begin({ kind: 'return-note' })}>
                  Nota de devolução
                </NoteButton>
              )}
            </>
          )}
        </NotePanel>
      )}
      {nfse && nfseKey && (
        <NotePanel kind="nfse" accessKey={nfseKey} note={{ status: nfse.status, numero: nfse.numero_nfse }}>
          <NoteButton icon={<ExternalLink />} onClick={() => openNfsePortal(nfseKey)}>
            Ver DANFSe
          </NoteButton>
        </NotePanel>
      )}
    </>
  );
}

interface NotePanelProps {
  kind: NoteKind;
  accessKey: string;
  note: { status: string; numero: number | string | null; serie?: number | string };
  /** The buttons after "Copiar". */
  children: ReactNode;
}

function NotePanel({ kind, accessKey, note: { status, numero, serie }, children }: NotePanelProps) {
  const state = [`${noteNames[kind]} ${status || 'emitida'}`, numero && `Número ${numero}`, serie && `Série ${serie}`];
  return (
    <section aria-label={noteNames[kind]} className="rounded-card bg-canvas px-4 py-3">
      <h3 className="text-xs text-ink-muted">{keyTexts[kind].label}</h3>
      <div className="flex flex-wrap items-baseline justify-between gap-x-4">
        <p className="font-mono text-xs leading-5 break-all select-all">{accessKey}</p>
        <p className="font-medium">{state.filter(Boolean).join(' · ')}</p>
      </div>
      <div className="mt-2 flex flex-wrap gap-2">
        <NoteButton icon={<Copy />} onClick={() => copyKey(kind, accessKey)}>
          Copiar
        </NoteButton>
        {children}
      </div>
    </section>
  );
}

const keyTexts = {
  nfce: { label: 'Chave NFC-e', copied: 'A chave da NFC-e foi copiada para a area de transferencia.' },
  nfe: { label: 'Chave NF-e', copied: 'Chave da NF-e copiada.' },
  nfse: { label: 'Chave de acesso NFS-e', copied: 'Chave de acesso da NFS-e copiada.' },
};

/** A double click would open a page twice. */
function NoteButton({ onClick, ...button }: ButtonProps) {
  return (
    <Button size="sm" className="max-sm:h-10" {...button} onClick={(click) => click.detail < 2 && onClick?.(click)} />
  );
}

function DanfeButton({ notaId }: { notaId: string }) {
  const saving = useSave();
  const failure = (error: unknown) =>
    toast.error('Erro ao gerar o DANFE', apiErrorMessage(error, 'Não foi possível gerar o PDF do DANFE.'));
  return (
    <NoteButton
      icon={<Download />}
      busy={saving.isSaving && 'Gerando...'}
      onClick={() => saving.run({ write: () => saveDanfePdf(notaId), failure })}
    >
      Baixar DANFE
    </NoteButton>
  );
}

async function copyKey(kind: NoteKind, key: string): Promise<void> {
  if (await copyText(key)) toast.success('Chave copiada', keyTexts[kind].copied);
  else if (!navigator.clipboard) {
    toast.error('Copia indisponivel', 'Nao foi possivel copiar automaticamente nesta maquina.');
  } else toast.error('Erro ao copiar', `Nao foi possivel copiar a chave da ${noteNames[kind]}.`);
}

/** The national portal takes no key in its address. */
async function openNfsePortal(key: string): Promise<void> {
  if (await copyText(key)) {
    toast.success('Chave copiada', 'Cole a chave no campo de busca do portal que vai abrir.');
  } else toast.error('Não foi possível copiar a chave', 'Digite a chave no campo de busca do portal que vai abrir.');
  openOutside(nfseLookupAddress);
}
