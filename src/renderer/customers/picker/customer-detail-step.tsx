import { useQuery } from '@tanstack/react-query';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { writtenPhone } from '../../data/written-phone.ts';
import { formatCustomerAddress } from '../../printing/customer-address.ts';
import { Button } from '../../shell/ui/button.tsx';
import { DialogBody } from '../../shell/ui/dialogs/dialog-body.tsx';
import { Fact, FactList } from '../../shell/ui/fact-list.tsx';
import { type Cliente, enderecoPrincipal } from '../cliente-record.ts';
import { enderecosClienteQuery } from '../clientes.ts';
import { cpfText } from './picker-texts.ts';

export function CustomerDetailStep({ cliente, onBack }: { cliente: Cliente; onBack: () => void }) {
  return (
    <DialogBody>
      <FactList className="wrap-anywhere [&_dt]:shrink-0">
        <Fact label="Nome" highlight>
          {cliente.nome}
        </Fact>
        {cliente.cnpj && !cliente.cpf ? (
          <Fact label="CNPJ">{formatCpfCnpj(cliente.cnpj)}</Fact>
        ) : (
          <Fact label="CPF">{cpfText(cliente.cpf) || notGiven}</Fact>
        )}
        <Fact label="Telefone">{cliente.telefone ? writtenPhone(cliente.telefone) : notGiven}</Fact>
        <Fact label="Email">{cliente.email || notGiven}</Fact>
        <Fact label="Endereço">
          <MainAddress clienteId={cliente.id} />
        </Fact>
      </FactList>
      <Button variant="quiet" className="mt-4" onClick={onBack}>
        ← Voltar para busca
      </Button>
    </DialogBody>
  );
}

function MainAddress({ clienteId }: { clienteId: string }) {
  const { data, isPending, refetch } = useQuery(enderecosClienteQuery(clienteId));
  if (data) return formatCustomerAddress(enderecoPrincipal(data)) || notGiven;
  if (isPending) return <span className="font-normal text-ink-muted">Carregando...</span>;
  return (
    <span role="alert" className="flex flex-wrap items-center justify-end gap-x-3 gap-y-1 font-medium text-danger-ink">
      Não foi possível carregar.
      <Button onClick={() => refetch()}>Tentar Novamente</Button>
    </span>
  );
}

const notGiven = <span className="font-normal text-ink-muted">Não informado</span>;
