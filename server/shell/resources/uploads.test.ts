/*
 * Uploads a picture as a form, fetches it without a login and checks that type and bytes come back
 * unchanged, then that an SVG is refused.
 */
import { expect, test } from 'vitest';
import { createDemoServer } from '../../../testing/demo-server.ts';
import { logIn } from '../../../testing/server-session.ts';

test('an uploaded picture is served to everyone, and only pictures are taken', async () => {
  const app = createDemoServer();
  const owner = await logIn(app, 'demo');
  const upload = (type: string, bytes: number[]) => {
    const form = new FormData();
    form.set('imagem', new File([new Uint8Array(bytes)], 'logo', { type }));
    return owner('POST', '/uploads/imagem?tipo=empresa', form);
  };

  // Bytes such as 137 and 255 would be damaged if they were read as text on the way. Four are
  // enough, since the server goes by the declared type.
  const { url } = (await upload('image/png', [137, 80, 0, 255])).body;
  const picture = await app.inject(url);
  expect(picture.headers['content-type']).toBe('image/png');
  expect([...picture.rawPayload]).toEqual([137, 80, 0, 255]);
  const withoutLogo = await app.inject('/api/uploads/empresa/sem-imagem.png');
  expect(withoutLogo.headers['content-type']).toBe('image/png');
  expect((await upload('image/svg+xml', [60])).body.erro).toBe('IMAGEM_INVALIDA');
  await app.close();
});
