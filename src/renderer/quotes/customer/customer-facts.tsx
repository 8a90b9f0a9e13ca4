import { useQuery } from '@tanstack/react-query';
import { enderecoPrincipal } from '../../customers/cliente-record.ts';
import { enderecosClienteQuery } from '../../customers/clientes.ts';
import { cpfText, phoneText } from '../../customers/picker/picker-texts.ts';
import { onlyDigits } from '../../data/digits.ts';
import { maskCnpjInput } from '../../data/input-masks.ts';
import { formatCustomerAddress } from '../../printing/customer-address.ts';
import type { QuoteCustomer } from './quote-customer.ts';

interface CustomerFactsProps {
  cliente: QuoteCustomer;
  showsEmail?: boolean;
}

/** A customer's name, and below it what is known. */
export function CustomerFacts({ cliente, showsEmail = false }: CustomerFactsProps) {
  const { data: enderecos = [] } = useQuery(enderecosClienteQuery(cliente.id));
  const { nome, telefone, cpfCnpj, email } = cliente;
  const contact = [telefone && phoneText(telefone), documentText(cpfCnpj), showsEmail && email];
  const endereco = formatCustomerAddress(enderecoPrincipal(enderecos));
  return (
    <div className="min-w-0 py-1.5 wrap-anywhere">
      <p className="text-base font-medium">{nome}</p>
      <p className="text-ink-muted">{contact.filter(Boolean).join(' · ')}</p>
      {endereco && <p className="text-ink-muted">{endereco}</p>}
    </div>
  );
}

function documentText(cpfCnpj: string): string {
  return onlyDigits(cpfCnpj).length === 14 ? maskCnpjInput(cpfCnpj) : cpfText(cpfCnpj);
}
