import { Field } from '../../../shell/ui/fields/field.tsx';
import { TextArea } from '../../../shell/ui/fields/text-area.tsx';
import { Gallery } from '../pictures/gallery.tsx';
import { MainPicture } from '../pictures/main-picture.tsx';
import type { ProductPictures } from '../pictures/use-product-pictures.ts';
import type { ProductForm } from '../use-product-form.ts';

export function ProductAdditionalInfoStep({ form, pictures }: { form: ProductForm; pictures: ProductPictures }) {
  return (
    <div className="space-y-5">
      <Field label="Descrição do Produto">
        <TextArea
          placeholder="Ex: Refrigerante lata sabor cola, ideal para consumo gelado"
          {...form.text('descricao')}
        />
      </Field>
      <MainPicture pictures={pictures} />
      <Gallery pictures={pictures} isStored={form.produtoId !== undefined} />
    </div>
  );
}
