/*
 * Runs the dialog for a product's promotion, from reading the current one to writing the change.
 * The query decides the mode: a promotion that was found fills the form and can be updated or
 * ended, otherwise the form begins empty and creates one. The form's texts pass through
 * checkPromotion, whose body is both what is sent and what the discount is worked out from.
 * Creating, updating and ending share send, which writes, tells the user, refreshes the products
 * and closes the dialog.
 */
import { useQuery } from '@tanstack/react-query';
import { BadgePercent, LoaderCircle } from 'lucide-react';
import { useEffect } from 'react';
import { refusalMessage } from '../../data/api-error.ts';
import { todaySaoPaulo } from '../../data/days.ts';
import type { Produto } from '../../products/produto-record.ts';
import {
  atualizarPromocao,
  criarPromocaoProduto,
  desativarPromocao,
  promocaoProdutoQuery,
} from '../../products/promocoes.ts';
import { refreshProducts } from '../../products/refresh-products.ts';
import { ConfirmDialog } from '../../shell/confirm-dialog.tsx';
import { FormModal } from '../../shell/form/form-modal.tsx';
import { useForm } from '../../shell/form/use-form.ts';
import { useSave } from '../../shell/form/use-save.ts';
import { Button } from '../../shell/ui/button.tsx';
import { Notice } from '../../shell/ui/notice.tsx';
import { toast } from '../../shell/ui/toast.ts';
import { PromotionFields } from './promotion-fields.tsx';
import { checkPromotion, emptyPromotion, promotionDiscount, promotionFormOf } from './promotion-form.ts';

interface PromotionDialogProps {
  isOpen: boolean;
  produto: Produto | null;
  onSuccess?: () => void;
  onClose: () => void;
}

/** Creates, changes or ends the one promotion of a product. */
export function PromotionDialog({ isOpen, produto, ...callbacks }: PromotionDialogProps) {
  // The key gives another product a form of its own instead of the values typed for the one
  // before. Closing unmounts the form, so its state isn't carried into the next opening.
  return isOpen && produto && <Promotion key={produto.id} produto={produto} {...callbacks} />;
}

function Promotion({ produto, onSuccess, onClose }: Omit<PromotionDialogProps, 'isOpen'> & { produto: Produto }) {
  const { data: current, isPending, isError } = useQuery(promocaoProdutoQuery(produto.id));
  // The initial values depend on the query, so isReady stays false until it has settled. When the
  // read failed and left no promotion, the start date begins empty, which checkPromotion reports
  // as an error until the user picks a day.
  const form = useForm({
    initial: current ? promotionFormOf(current) : emptyPromotion(isError ? '' : todaySaoPaulo()),
    isReady: !isPending,
    check: (values) => checkPromotion(values, produto.preco),
  });
  // Taken from the checked body, not from the typed text. A price of 80 against a normal price of
  // 100 gives 2000 centavos and 20 percent.
  const discount = promotionDiscount(form.body.preco_promocional, produto.preco);
  const saving = useSave();
  const texts = current ? editTexts : createTexts;

  // An effect tells the failure once when isError turns true; a toast called while rendering could
  // come again with each render.
  useEffect(() => {
    if (isError) toast.error('Erro', 'Erro ao carregar promoção');
  }, [isError]);

  // Takes the write as a function, so that no request starts before saving.run has taken charge of
  // it.
  function send(write: () => Promise<unknown>, news: string, failure: string) {
    void saving.run({
      write,
      success: ['Sucesso!', news],
      failure: (error) => toast.error('Erro', refusalMessage(error, failure)),
      refresh: refreshProducts,
      onSaved() {
        onSuccess?.();
        onClose();
      },
    });
  }

  function save() {
    if (!form.validate((message) => toast.error('Erro', message))) return;
    send(
      () => (current ? atualizarPromocao(current.id, form.body) : criarPromocaoProduto(produto.id, form.body)),
      `${texts.saved} ${discount.percent}% de desconto aplicado.`,
      texts.failed,
    );
  }

  const frame = { isOpen: true, size: 'md', headerIcon: <BadgePercent />, onClose } as const;
  // Stands below all the hooks, since React needs the same hooks in the same order on every
  // render.
  if (isPending) {
    return (
      <FormModal {...frame} title="Carregando..." subtitle="Aguarde..." saveText="Carregando..." disabled>
        <LoaderCircle className="mx-auto my-40 size-6 animate-spin text-accent" />
      </FormModal>
    );
  }

  return (
    <FormModal
      {...frame}
      title={texts.title}
      subtitle={`Configure a promoção para ${produto.nome}`}
      saveText={texts.save}
      loading={saving.isSaving}
      onSave={save}
      footerLeft={
        current && (
          <ConfirmDialog
            trigger={
              <Button variant="danger-outline" disabled={saving.isSaving}>
                Desativar Promoção
              </Button>
            }
            title="Desativar promoção?"
            description="Tem certeza que deseja desativar esta promoção? O produto voltará ao preço normal."
            confirmText="Desativar"
            variant="destructive"
            onConfirm={() =>
              send(
                () => desativarPromocao(current.id),
                'Promoção desativada com sucesso!',
                'Erro ao desativar promoção.',
              )
            }
          />
        )
      }
    >
      <div ref={form.ref} className="space-y-4">
        {current && (
          <Notice tone="warning">
            Promoção Ativa Encontrada
            <p className="font-normal">
              Este produto já possui uma promoção ativa. Você pode atualizar os valores abaixo ou desativar a promoção
              atual.
            </p>
          </Notice>
        )}
        <PromotionFields form={form} normalPrice={produto.preco} discount={discount} />
        <Notice>
          Informações importantes:
          <ul className="list-inside list-disc text-xs font-normal">
            <li>A promoção ficará ativa imediatamente após a {texts.step}</li>
            <li>O preço promocional será aplicado automaticamente nas vendas</li>
            <li>Você poderá desativar a promoção a qualquer momento</li>
          </ul>
        </Notice>
      </div>
    </FormModal>
  );
}

/**
 * Both sets of texts need the same keys, as the dialog uses one or the other. In the notice, step
 * follows "imediatamente após a" and so has to be a feminine noun; the discount's percent is
 * appended to saved.
 */
const createTexts = {
  title: 'Criar Promoção',
  save: 'Criar Promoção',
  step: 'criação',
  saved: 'Promoção criada!',
  failed: 'Erro ao criar promoção.',
};

const editTexts = {
  title: 'Editar Promoção',
  save: 'Atualizar Promoção',
  step: 'atualização',
  saved: 'Promoção atualizada!',
  failed: 'Erro ao atualizar promoção.',
};
