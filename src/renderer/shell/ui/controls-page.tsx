import { ButtonsSample } from './controls/buttons-sample.tsx';
import { ChoicesSample } from './controls/choices-sample.tsx';
import { DataTableSample } from './controls/data-table-sample.tsx';
import { FieldsSample } from './controls/fields-sample.tsx';
import { LayersSample } from './controls/layers-sample.tsx';
import { NoticesSample } from './controls/notices-sample.tsx';
import { PagePiecesSample } from './controls/page-pieces-sample.tsx';
import { StatesSample } from './controls/states-sample.tsx';
import { TableSample } from './controls/table-sample.tsx';
import { TonesSample } from './controls/tones-sample.tsx';

/** Every control in every state, and the pieces that pages are made of, to compare and to try out. Reachable in development only. */
export function ControlsPage() {
  return (
    <main className="mx-auto grid w-full max-w-[1366px] grid-cols-12 content-start gap-4 p-4 *:col-span-12 md:p-6">
      <ButtonsSample />
      <ChoicesSample />
      <FieldsSample />
      <TableSample />
      <TonesSample />
      <NoticesSample />
      <LayersSample />
      <StatesSample />
      <PagePiecesSample />
      <DataTableSample />
    </main>
  );
}
