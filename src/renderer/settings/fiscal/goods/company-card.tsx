/*
 * Shows the company's register data as a read-only card. A placeholder stands in while the data
 * loads, and without data the card is left out altogether, so the step has to work without it.
 * Composite lines such as the address are built from whichever parts are present.
 */
import { Building2 } from 'lucide-react';
import { formatCpfCnpj } from '../../../data/cpf-and-phone.ts';
import { formatCep, formatPhoneBr } from '../../../data/input-masks.ts';
import { Badge } from '../../../shell/ui/badge.tsx';
import { Card } from '../../../shell/ui/card.tsx';
import { SectionCard } from '../../../shell/ui/section-card.tsx';
import { SettingsLoading } from '../../frame/when-read.tsx';
import { CompanyFact, CompanyFacts } from '../wizard/company-facts.tsx';
import type { CompanyFiscalData, CompanyRegistry } from './use-company-fiscal-data.ts';

export function CompanyCard({ registry: { data, isLoading } }: { registry: CompanyRegistry }) {
  if (isLoading) {
    return (
      <Card className="min-h-68 content-center">
        <SettingsLoading text="Carregando dados da empresa..." />
      </Card>
    );
  }
  if (!data) return null;

  // The pattern is anchored at both ends, so 'ATIVA' gets the success tone but 'INATIVA' a
  // warning. Without a status there is no badge.
  const { situacao } = data;
  return (
    <SectionCard
      icon={Building2}
      title="Dados da Empresa — Receita Federal"
      description="Informações sincronizadas do cadastro da empresa e validadas pela Receita Federal."
      aside={situacao && <Badge tone={/^ativa$/i.test(situacao) ? 'success' : 'warning'}>{situacao}</Badge>}
    >
      <CompanyFacts>
        <CompanyFact label="CNPJ" value={formatCpfCnpj(data.cnpj ?? '')} />
        <CompanyFact label="Razão Social" value={data.razao_social} />
        <CompanyFact label="Nome Fantasia" value={data.nome_fantasia} />
        <CompanyFact label="Cidade/Estado" value={joined(' - ', data.municipio, data.uf)} />
        <CompanyFact label="Telefone" value={data.telefone && formatPhoneBr(data.telefone)} />
        <CompanyFact label="E-mail" value={data.email} />
        <CompanyFact label="Endereço" value={data.logradouro && addressOf(data)} isWide />
      </CompanyFacts>
    </SectionCard>
  );
}

/**
 * Street 'Rua A', number '10', no complement, district 'Centro', city 'Recife' and state 'PE' give
 * 'Rua A, 10 — Centro — Recife/PE', followed by the CEP if there is one. The card calls this only
 * when a street is known.
 */
function addressOf({ logradouro, numero, complemento, bairro, municipio, uf, cep }: CompanyFiscalData): string {
  const street = joined(' - ', joined(', ', logradouro, numero), complemento);
  return joined(' — ', street, bairro, joined('/', municipio, uf), cep && `CEP ${formatCep(cep)}`);
}

/**
 * Null, undefined and empty parts are dropped before joining, so no separator is left dangling;
 * with no parts at all the result is an empty string.
 */
const joined = (separator: string, ...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(separator);
