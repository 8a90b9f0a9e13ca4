/** What a browser's own name tells about the device it runs on. */
export function describeDevice(agente: string): { nome_dispositivo: string; tipo_dispositivo: string } {
  // The order decides: Edge, Opera and Electron also name Chrome, and Chrome also names Safari.
  const browser = firstMatch(agente, [
    [/Electron/, 'Tolvarin Desktop'],
    [/Edg/, 'Edge'],
    [/OPR/, 'Opera'],
    [/SamsungBrowser/, 'Samsung Internet'],
    [/Firefox|FxiOS/, 'Firefox'],
    [/Chrome|CriOS/, 'Chrome'],
    [/Safari/, 'Safari'],
  ]);
  // An iPhone also mentions Mac OS, and Android mentions Linux, so the narrower names come first.
  const system = firstMatch(agente, [
    [/Windows/, 'Windows'],
    [/iPhone/, 'iPhone'],
    [/iPad/, 'iPad'],
    [/Android/, 'Android'],
    [/Mac OS/, 'Mac'],
    [/Linux/, 'Linux'],
  ]);
  // A part that isn't recognised drops out with its separator. A desktop matches neither device
  // pattern and gets an empty type.
  return {
    nome_dispositivo: [browser, system].filter(Boolean).join(' · ') || 'Dispositivo desconhecido',
    tipo_dispositivo: firstMatch(agente, [
      [/iPad|Tablet|Android(?!.*Mobile)/, 'tablet'],
      [/Mobile/, 'mobile'],
    ]),
  };
}

function firstMatch(agente: string, names: [pattern: RegExp, name: string][]): string {
  return names.find(([pattern]) => pattern.test(agente))?.[1] ?? '';
}
