import { useQuery } from '@tanstack/react-query';
import { HandCoins } from 'lucide-react';
import { useState } from 'react';
import { formatCentavos, formatDecimal2 } from '../../data/money.ts';
import { finiteNumber } from '../../data/numbers.ts';
import { Button } from '../../shell/ui/button.tsx';
import type { ComissaoAPagar } from '../comissao-record.ts';
import { comissoesAPagarQuery } from '../comissoes.ts';
import { CommissionPaymentDialog } from './commission-payment-dialog.tsx';
import { type PagedList, PaymentList, PaymentRow } from './payment-list.tsx';

export function ToPayTab({ title, list }: { title: string; list: PagedList<ComissaoAPagar> }) {
  const [paying, setPaying] = useState<ComissaoAPagar | null>(null);
  return (
    <>
      <PaymentList title={title} list={list} emptyText="Nenhum valor a pagar">
        {(row) => <ToPayRow key={row.colaborador_id} row={row} onPay={() => setPaying(row)} />}
      </PaymentList>
      {paying && <OpenPayment listed={paying} onClose={() => setPaying(null)} />}
    </>
  );
}

/** Sales go on while the list is open: the fee is that of now, as are the lines that the dialog reads. */
function OpenPayment({ listed, onClose }: { listed: ComissaoAPagar; onClose: () => void }) {
  const { data } = useQuery(comissoesAPagarQuery());
  const row = data?.find(({ colaborador_id }) => colaborador_id === listed.colaborador_id) ?? listed;
  return (
    <CommissionPaymentDialog
      isOpen
      onClose={onClose}
      colaborador={{ id: row.colaborador_id, nome: row.nome, foto: row.url_imagem_perfil }}
      taxaRepasse={(row.total_taxa_repasse_centavos ?? 0) / 100}
      valoresDetalhados={{ pacotes: 0 }}
      modoComissao={row.modo_comissao}
    />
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
