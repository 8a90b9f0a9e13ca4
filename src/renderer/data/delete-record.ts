import { type AxiosRequestConfig, type AxiosResponse, isAxiosError } from 'axios';
import { apiClient } from './api-client.ts';

/**
 * Deletes what has this path. What is gone already counts too, and has no answer: somebody else was quicker, or the answer to an
 * earlier try was lost.
 */
export async function deleteRecord(path: string, config?: AxiosRequestConfig): Promise<AxiosResponse | undefined> {
  try {
    return await apiClient.delete(path, config);
  } catch (error) {
    if (!isAxiosError(error) || error.response?.status !== 404) throw error;
    return undefined;
  }
}
