import { ButtonsSample } from './buttons-sample.tsx';
import { ChoicesSample } from './choices-sample.tsx';
import { FieldsSample } from './fields-sample.tsx';
import { LayersSample } from './layers-sample.tsx';
import { NoticesSample } from './notices-sample.tsx';
import { PagePiecesSample } from './page-pieces-sample.tsx';
import { StatesSample } from './states-sample.tsx';
import { TableSample } from './table-sample.tsx';
import { TonesSample } from './tones-sample.tsx';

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
    </main>
  );
}
