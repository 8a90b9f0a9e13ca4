import { HandCoins } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { Button } from '../../shell/ui/button.tsx';
import type { ComissaoAPagar } from '../comissao-record.ts';
import { CommissionPaymentDialog } from './commission-payment-dialog.tsx';
import { type PagedList, PaymentList, PaymentRow } from './payment-list.tsx';

export function ToPayTab({ title, list }: { title: string; list: PagedList<ComissaoAPagar> }) {
  const [paying, setPaying] = useState<ComissaoAPagar | null>(null);
  return (
    <>
      <PaymentList title={title} list={list} emptyText="Nenhum valor a pagar">
        {(row) => <ToPayRow key={row.colaborador_id} row={row} onPay={() => setPaying(row)} />}
      </PaymentList>
      {paying && (
        <CommissionPaymentDialog
          isOpen
          onClose={() => setPaying(null)}
          colaborador={{ id: paying.colaborador_id, nome: paying.nome, foto: paying.url_imagem_perfil }}
          valoresDetalhados={{ pacotes: 0 }}
        />
      )}
    </>
  );
}

function ToPayRow({ row, onPay }: { row: ComissaoAPagar; onPay: () => void }) {
  const { total_comissao_bruta_centavos: bruto, total_taxa_repasse_centavos: taxa, total_vales_centavos: vales } = row;
  const liquido = finiteNumber(row.total_comissao_reais);
  return (
    <PaymentRow
      nome={row.nome}
      foto={row.url_imagem_perfil}
      amount={
        <span className={liquido < 0 ? 'text-danger-ink' : 'text-success-ink'}>R$ {formatDecimal2(liquido)}</span>
      }
      actions={
        <Button icon={<HandCoins />} disabled={liquido <= 0} onClick={onPay}>
          Pagar / Ver cálculo
        </Button>
      }
    >
      {(taxa > 0 || vales > 0) && <span>Bruto: {formatCentavos(bruto)}</span>}
      {taxa > 0 && <span>(-) Taxa: {formatCentavos(taxa)}</span>}
      {vales > 0 && <span>(-) Vales: {formatCentavos(vales)}</span>}
    </PaymentRow>
  );
}
