/*
 * Builds the columns of the quote table from the rows on the screen and the company's segment.
 * Those two decide only whether the vehicle columns are hidden; the other columns are always
 * there, some with a breakpoint in `from`. Cells turn the record's raw values into text, and
 * several stack two of them through TwoLines.
 */
import { isAutomotiveSegment } from '../../data/company/segment-wording.ts';
import { formatDateBR } from '../../data/dates.ts';
import { formatNumberBR } from '../../data/numbers.ts';
import type { TableColumn } from '../../shell/page/table-layout.ts';
import { Amount } from '../../shell/ui/amount.tsx';
import { Badge } from '../../shell/ui/badge.tsx';
import { orcamentoStatusBadgeClass, orcamentoStatusLabel } from '../details/quote-status.ts';
import type { Orcamento } from '../orcamento-record.ts';
import { calendarDay, formatCriadoEm } from '../quote-dates.ts';

/**
 * Vehicles have a column where the business works on them, or where a quote on the screen names one. What tells of them may
 * wrap: beside an open menu, a window of 1280 px has no room for it in one line.
 */
export function quoteColumns(
  shown: readonly Orcamento[],
  segmento: string | null | undefined,
): readonly TableColumn<Orcamento>[] {
  const isAutomotive = isAutomotiveSegment(segmento);
  // Looks only at the rows passed in, so the vehicle column can come and go from page to page.
  // Without rows it is false, and the segment alone decides.
  const namesVehicle = shown.some((quote) => quote.veiculo_nome || quote.veiculo_placa || quote.veiculo_cor);
  return [
    {
      title: 'Cliente',
      widthClass: 'min-w-40',
      // An empty name gives a dash as a null one does, so the quote's number keeps its place on
      // the second line.
      cell: (quote) => <TwoLines first={quote.cliente_nome || '-'} second={quote.numero} />,
    },
    {
      title: 'Veículo',
      hidden: !isAutomotive && !namesVehicle,
      widthClass: 'min-w-28 whitespace-normal',
      cell: ({ veiculo_nome, veiculo_placa }) => <TwoLines first={veiculo_nome || '-'} second={veiculo_placa} />,
    },
    {
      title: 'Cor',
      from: 'xl',
      hidden: !isAutomotive,
      widthClass: 'min-w-20 whitespace-normal',
      cell: ({ veiculo_cor }) => veiculo_cor || '-',
    },
    {
      title: 'KM',
      from: 'xl',
      hidden: !isAutomotive,
      widthClass: 'min-w-18 whitespace-normal',
      // The loose comparison catches null and undefined but lets 0 through: a vehicle with 0 km
      // shows "0 km", where a test for truth would show a dash.
      cell: ({ veiculo_km }) => (veiculo_km == null ? '-' : `${formatNumberBR(veiculo_km)} km`),
    },
    {
      title: 'Status',
      align: 'center',
      cell: ({ status }) => <Badge className={orcamentoStatusBadgeClass(status)}>{orcamentoStatusLabel(status)}</Badge>,
    },
    {
      title: 'Valor Total',
      align: 'right',
      cell: ({ valor_total_centavos }) => (
        <span className="font-semibold text-ink">
          <Amount centavos={valor_total_centavos} />
        </span>
      ),
    },
    {
      title: 'Data de Criação',
      from: 'xl',
      // Relies on a space between day and time in the formatted text. Without one, time is
      // undefined and the second line is left out; an empty text gives a dash.
      cell({ criado_em }) {
        const [day, time] = formatCriadoEm(criado_em).split(' ');
        return <TwoLines first={day || '-'} second={time} />;
      },
    },
    { title: 'Validade', from: 'lg', cell: ({ validade }) => (validade ? formatDateBR(calendarDay(validade)) : '-') },
  ];
}

/**
 * The second text is a block, which puts it under the first without a wrapper; null, undefined or
 * an empty text leaves it out.
 */
function TwoLines({ first, second }: { first: string; second: string | null | undefined }) {
  return (
    <>
      {first}
      {second && <span className="block text-xs font-normal text-ink-muted">{second}</span>}
    </>
  );
}
