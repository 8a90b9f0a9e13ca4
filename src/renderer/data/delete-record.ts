import { type AxiosRequestConfig, isAxiosError } from 'axios';
import { apiClient } from './api-client.ts';

/** Deletes what has this path. What is gone already counts too: somebody else was quicker, or an earlier try's answer was lost. */
export async function deleteRecord(path: string, config?: AxiosRequestConfig): Promise<void> {
  try {
    await apiClient.delete(path, config);
  } catch (error) {
    if (!isAxiosError(error) || error.response?.status !== 404) throw error;
  }
}
