/** The integer that a text begins with; null when it begins with none. */
export function parseInteger(text: string | null | undefined): number | null {
  const number = Number.parseInt(text ?? '', 10);
  return Number.isNaN(number) ? null : number;
}
