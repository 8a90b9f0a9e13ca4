import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { SkeletonBlock } from '../../shell/ui/skeleton.tsx';
import type { ModeloContrato } from '../modelo-contrato-record.ts';
import type { ContractSources } from './contract-body.ts';

interface ContractSummaryProps {
  sources: ContractSources;
  isRead: boolean;
  /** As it was chosen for a new contract. */
  modelo: ModeloContrato | null;
}

/** Between whom the contract is, and what it is written from. */
export function ContractSummary({ sources, isRead, modelo }: ContractSummaryProps) {
  const { contrato, cliente, empresa } = sources;
  const modelName = sources.modelo?.nome || contrato?.modelo_nome || modelo?.nome || 'Sem modelo';
  return (
    <dl className="grid gap-x-5 gap-y-3 rounded-card bg-canvas px-4 py-3 sm:grid-cols-3">
      <Party
        label="Empresa"
        name={empresa?.nome_fantasia || empresa?.nome || (isRead ? 'Empresa não encontrada' : null)}
        detail={numbersOf(empresa?.cnpj, 'Sem CNPJ', empresa?.telefone)}
      />
      <Party
        label="Cliente"
        name={cliente?.nome || 'Sem cliente'}
        detail={numbersOf(cliente?.cpf, 'Sem CPF', cliente?.telefone)}
      />
      <Party
        label="Modelo"
        name={modelName}
        detail={contrato ? 'Modelo vinculado ao contrato salvo' : 'Modelo escolhido para este contrato'}
      />
    </dl>
  );
}

function Party({ label, name, detail }: { label: string; name: string | null; detail: string }) {
  return (
    <div className="min-w-0">
      <dt className="text-xs text-ink-muted">{label}</dt>
      {name === null ? (
        <SkeletonBlock className="my-1 h-8" />
      ) : (
        <dd className="wrap-anywhere">
          <p className="font-medium">{name}</p>
          <p className="text-ink-muted">{detail}</p>
        </dd>
      )}
    </div>
  );
}

type Text = string | null | undefined;

function numbersOf(registration: Text, unregistered: string, phone: Text): string {
  const number = registration ? formatCpfCnpj(registration) : unregistered;
  return phone ? `${number} - ${writtenPhone(phone)}` : number;
}
