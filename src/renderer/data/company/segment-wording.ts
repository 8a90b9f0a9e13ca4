type Segmento = string | null | undefined;

/** What a business calls its tables. */
export function mesaWording(segmento: Segmento) {
  return isLodgingSegment(segmento)
    ? { Mesa: 'Quarto', mesa: 'quarto', Mesas: 'Quartos', mesas: 'quartos', MESA: 'QUARTO' }
    : { Mesa: 'Mesa', mesa: 'mesa', Mesas: 'Mesas', mesas: 'mesas', MESA: 'MESA' };
}

/** What a business calls the person who serves. The capitals go to printers that lack the cedilla. */
export function garcomWording(segmento: Segmento) {
  return isLodgingSegment(segmento)
    ? { Atendente: 'Atendente', ATENDENTE: 'ATENDENTE' }
    : { Atendente: 'Garçom', ATENDENTE: 'GARCOM' };
}

export function isLodgingSegment(segmento: Segmento): boolean {
  return segmento === 'hospedagem';
}

export function isAutomotiveSegment(segmento: Segmento): boolean {
  return segmento === 'oficina_mecanica' || segmento === 'servicos_automotivos';
}

export function isTechnicalAssistanceSegment(segmento: Segmento): boolean {
  return segmento === 'assistencia_tecnica';
}
