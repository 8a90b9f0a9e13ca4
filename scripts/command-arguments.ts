/** What follows the command's name. An area that isn't known ends the command: it would otherwise pass with nothing run. */
export function commandArguments(knownAreas: string[]): { areas: string[]; options: string[] } {
  const given = process.argv.slice(3);
  const areas = given.filter((word) => !word.startsWith('-'));
  const unknown = areas.find((area) => !knownAreas.includes(area));
  if (unknown) {
    console.error(`Área desconhecida: ${unknown}. As áreas são: ${knownAreas.join(', ')}.`);
    process.exit(1);
  }
  return { areas, options: given.filter((word) => word.startsWith('-')) };
}
