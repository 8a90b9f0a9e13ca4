/*
 * Tells a browser user that printers are set up in the desktop app, explains how printing works in
 * the browser, and links to the two Windows installers.
 */
import { Download, Monitor } from 'lucide-react';
import { downloadsAddress } from '../../../settings.ts';
import { buttonClasses } from '../../shell/ui/button-classes.ts';
import { SectionCard } from '../../shell/ui/section-card.tsx';

export function PrinterDesktopOnlyNotice() {
  return (
    <SectionCard
      icon={Monitor}
      title="Disponível apenas no app desktop"
      description="Configurar impressoras térmicas (USB ou rede) requer o aplicativo desktop do Tolvarin. O navegador não permite acesso direto a impressoras do sistema nem a impressoras IP."
    >
      <div className="rounded-card bg-canvas px-4 py-3">
        <h3 className="font-semibold">No navegador</h3>
        <ul className="mt-1 list-disc space-y-1 pl-5 text-ink-muted">
          <li>Ao imprimir, abre o diálogo de impressão do sistema (Ctrl + P)</li>
          <li>Você escolhe a impressora e o tamanho do papel manualmente</li>
          <li>
            Para o cupom sair no tamanho correto, selecione papel <b className="font-semibold text-ink">80mm</b> no
            diálogo
          </li>
        </ul>
      </div>
      <div className="flex flex-wrap gap-2 max-sm:*:grow">
        <a download href={installerAddress('x64')} className={buttonClasses('primary', 'md')}>
          <Download />
          Baixar para Windows (64 bits)
        </a>
        <a download href={installerAddress('x32')} className={buttonClasses('secondary', 'md')}>
          32 bits
        </a>
      </div>
    </SectionCard>
  );
}

/**
 * Takes "x64" or "x32" as the end of the file name. Nothing is put between the base address and
 * the name, so the base has to bring its own separator. Being a const below the component, it can
 * be used there only because the call happens at render, after the module has run.
 */
const installerAddress = (system: string) => `${downloadsAddress}Tolvarin-Setup-Latest-${system}.exe`;
