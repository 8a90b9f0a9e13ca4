/*
 * Answers GET /health with a fixed status, without a login or records.
 */
import type { Resource } from '../../frame/resource.ts';

export const healthResource: Resource = ({ publicRoutes }) => {
  publicRoutes.get('/health', () => ({ status: 'ok' }));
};
