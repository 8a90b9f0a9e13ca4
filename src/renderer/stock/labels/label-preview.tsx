import { useMemo } from 'react';
import { type LabelSize, PIXELS_PER_INCH } from './label-sizes.ts';
import type { LabelPrintItem } from './label-templates.ts';
import { buildLabelsDocument } from './print-labels.ts';

/** The very page that is printed, scaled to fit. */
export function LabelPreview({ produto, tamanho }: { produto: LabelPrintItem; tamanho: LabelSize }) {
  const page = useMemo(() => buildLabelsDocument({ produtos: [produto], tamanho }), [produto, tamanho]);
  const width = pixels(tamanho.largura);
  const height = pixels(tamanho.altura);
  const scale = Math.min(300 / width, 220 / height, 2.5);
  return (
    <div className="flex justify-center rounded-card bg-canvas p-4">
      <div
        className="shrink-0 overflow-hidden rounded-badge bg-surface shadow-card"
        style={{ width: Math.round(width * scale), height: Math.round(height * scale) }}
      >
        <iframe
          title="Prévia da etiqueta"
          tabIndex={-1}
          srcDoc={page}
          className="pointer-events-none max-w-none origin-top-left"
          style={{ width, height, scale }}
        />
      </div>
    </div>
  );
}

const pixels = (millimetres: number) => (millimetres / 25.4) * PIXELS_PER_INCH;
