import { getDesktopBridge } from './desktop-bridge.ts';

/** The copy of a picture that the desktop edition keeps for working without a connection, as an address of its own. */
export async function keptPicture(url: string): Promise<string | null> {
  try {
    const answer = await getDesktopBridge()?.lerImagemCache(url);
    return answer?.found ? answer.dataUrl : null;
  } catch {
    return null;
  }
}
