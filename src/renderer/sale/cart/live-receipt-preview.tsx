import { memo } from 'react';
import { websiteAddress } from '../../../settings.ts';
import type { Cliente } from '../../customers/cliente-record.ts';
import type { Empresa } from '../../data/company/empresa-record.ts';
import { formatCpfCnpj } from '../../data/cpf-and-phone.ts';
import { formatDateTimeBR } from '../../data/dates.ts';
import { formatDecimal2 } from '../../data/money.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import { formatWeight, isWeighedProduct, unitLabel } from '../../data/product-units.ts';
import { FAREWELL } from '../../printing/receipts/sale-receipt-content.ts';
import type { CartItem } from './cart-item-record.ts';

export interface LiveReceiptPreviewProps {
  saleItems: readonly CartItem[];
  /** In reais, after the general discount. */
  saleTotal: number;
  company: Empresa | null | undefined;
  selectedCustomer: Cliente | null;
  osNumeroEmUso?: number | string;
}

/** The sale in progress as a thermal receipt would show it. */
export function LiveReceiptPreview({
  saleItems,
  saleTotal,
  company,
  selectedCustomer,
  osNumeroEmUso,
}: LiveReceiptPreviewProps) {
  const hasOrder = osNumeroEmUso !== undefined;
  return (
    <div className="mx-auto w-[220px] rounded-badge bg-surface p-3 text-center font-mono text-[10px] leading-[13px] wrap-anywhere shadow-card select-none">
      <p className="font-bold">{company?.nome_fantasia || company?.nome || 'TOLVARIN'}</p>
      {company && <CompanyLines company={company} />}
      {(selectedCustomer || hasOrder) && (
        <div className="mt-1.5">
          {selectedCustomer && <CustomerLines cliente={selectedCustomer} />}
          {hasOrder && <p>OS Nº {osNumeroEmUso}</p>}
        </div>
      )}
      <DashedRule />
      <p className="font-bold">RECIBO DE VENDA</p>
      <p>DATA: {formatDateTimeBR(new Date()).replace(',', '')}</p>
      <DashedRule />
      <div className="font-bold">
        <Columns name="ITEM" quantity="QTD" amount="VALOR" />
      </div>
      <div className="*:border-t *:border-dotted *:border-line-strong *:py-0.5">
        {saleItems.map((item) => (
          <ReceiptLine key={item.productId} item={item} />
        ))}
        {saleItems.length === 0 && <p className="text-ink-muted">Sem itens</p>}
      </div>
      <DashedRule />
      <p className="flex justify-between font-bold">
        <span>VALOR DA VENDA</span> <span>{formatDecimal2(saleTotal)}</span>
      </p>
      <DashedRule />
      <p>*** VENDA EM ANDAMENTO ***</p>
      {FAREWELL.map((words) => (
        <p key={words}>{words}</p>
      ))}
      <p className="text-ink-faint">{websiteAddress}</p>
    </div>
  );
}

function CompanyLines({ company: { rua, bairro, cidade, estado, cnpj } }: { company: Empresa }) {
  return (
    <>
      <p>{[rua, bairro].filter(Boolean).join(', ')}</p>
      <p>{[cidade, estado].filter(Boolean).join(' - ')}</p>
      {cnpj && <p>CNPJ: {formatCpfCnpj(cnpj)}</p>}
    </>
  );
}

function CustomerLines({ cliente: { nome_fantasia, nome, cnpj, cpf } }: { cliente: Cliente }) {
  return (
    <>
      <p>
        Cliente: <b>{nome_fantasia || nome}</b>
      </p>
      {cnpj ? <p>CNPJ: {formatCpfCnpj(cnpj)}</p> : cpf && <p>CPF: {formatCpfCnpj(cpf)}</p>}
    </>
  );
}

function DashedRule() {
  return <hr className="my-1.5 border-dashed border-ink-faint" />;
}

const ReceiptLine = memo(function ReceiptLine({ item: { product, quantity, total } }: { item: CartItem }) {
  const counted = isWeighedProduct(product)
    ? formatWeight(quantity, product)
    : `${formatNumberBR(quantity)} ${unitLabel(quantity, product)}`;
  return <Columns name={product.nome} quantity={counted} amount={formatDecimal2(total)} />;
});

function Columns({ name, quantity, amount }: Record<'name' | 'quantity' | 'amount', string>) {
  return (
    <p className="flex text-right">
      <span className="flex-1 text-left">{name}</span>
      <span className="money min-w-12 pl-1">{quantity}</span>
      <span className="money min-w-12 pl-1">{amount}</span>
    </p>
  );
}
