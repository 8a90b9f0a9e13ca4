import { toast as sonner } from 'sonner';

/** Short news at the top right. What the user must not miss belongs on the page or in a dialog. */
export const toast = {
  success: (title: string, description?: string) => sonner.success(title, { description }),
  info: (title: string, description?: string) => sonner.info(title, { description }),
  error: (title: string, description?: string) => sonner.error(title, { description, duration: 7000 }),
  dismiss: (id?: string | number) => sonner.dismiss(id),
};
