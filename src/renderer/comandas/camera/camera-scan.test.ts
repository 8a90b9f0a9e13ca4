import { expect, test, vi } from 'vitest';
import { startCameraScan } from './camera-scan.ts';

function scanWith(granted: Promise<void>) {
  const track = { stop: vi.fn() };
  const getUserMedia = () => granted.then(() => ({ getTracks: () => [track] }) as unknown as MediaStream);
  const decoder = { detector: { detect: async () => [{ rawValue: ' 0042 ' }] }, pauseMs: 1, showsBox: false };
  const heard = { onStarted: vi.fn(), onFailure: vi.fn(), onBox: vi.fn(), onCode: vi.fn() };
  const video = { play: async () => {}, pause() {} } as HTMLVideoElement;
  const stop = startCameraScan({
    video,
    camera: { getUserMedia },
    loadDecoders: async () => [decoder, decoder],
    ...heard,
  });
  return { stop, track, ...heard };
}

test('a code that both decoders see is handed over once', async () => {
  const { track, onCode } = scanWith(Promise.resolve());
  await vi.waitFor(() => expect(track.stop).toHaveBeenCalled());
  expect(onCode.mock.calls).toEqual([['0042']]);
});

test('a camera that is granted after the dialog has closed is released', async () => {
  const { stop, track, onCode, onFailure } = scanWith(new Promise((grant) => setTimeout(grant)));
  stop();
  await vi.waitFor(() => expect(track.stop).toHaveBeenCalled());
  expect([...onCode.mock.calls, ...onFailure.mock.calls]).toEqual([]);
});
