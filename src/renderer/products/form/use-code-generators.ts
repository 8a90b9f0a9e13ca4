import { useSave } from '../../shell/form/use-save.ts';
import { toast } from '../../shell/ui/toast.ts';
import { buscarProdutoPorCodigoBarras } from '../produtos.ts';
import { drawBarcode, drawInternalCode, findFreeCode } from './unique-codes.ts';
import type { ProductForm } from './use-product-form.ts';

export type CodeGenerators = ReturnType<typeof useCodeGenerators>;

export type CodeField = keyof typeof generators;

export function useCodeGenerators({ change }: ProductForm) {
  const { run, isSavingRow } = useSave();

  function generate(field: CodeField) {
    const { draw, generated, failed } = generators[field];
    void run({
      row: field,
      write: () => findFreeCode(draw, buscarProdutoPorCodigoBarras),
      failure: () => toast.error('Erro', failed),
      onSaved(code) {
        if (!code) return toast.error('Atenção', NONE_FOUND);
        change({ [field]: code });
        toast.success('Código gerado', generated);
      },
    });
  }

  return { generate, isGenerating: (field: CodeField) => isSavingRow(field) };
}

const generators = {
  codigo: {
    draw: drawInternalCode,
    generated: 'Código interno único gerado com sucesso!',
    failed: 'Erro ao gerar código interno. Tente novamente.',
  },
  codigo_barras: {
    draw: drawBarcode,
    generated: 'Código de barras único gerado com sucesso!',
    failed: 'Erro ao gerar código de barras. Tente novamente.',
  },
};

const NONE_FOUND = 'Não foi possível gerar um código único. Tente novamente ou digite manualmente.';
