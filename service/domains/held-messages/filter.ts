/** Why a message is held. */
export interface Finding {
  kind: 'vodeder' | 'baseline' | 'blockedterm';
  /** The offending words, as they were written. */
  flagged: string;
  /** The category as chat lines name it. */
  category?: string;
  isPrivate?: boolean;
}

/** The terms for which a message is held, the same in every channel. */
const TERMS: Record<string, Omit<Finding, 'flagged'>> = {
  darn: { kind: 'vodeder', category: 'swearing' },
  nitwit: { kind: 'vodeder', category: 'namecalling' },
  wallop: { kind: 'vodeder', category: 'aggression' },
  scoundrel: { kind: 'baseline' },
  'cheap followers': { kind: 'blockedterm' },
  'maple street': { kind: 'blockedterm', isPrivate: true },
};

export const HELD_TERMS = Object.keys(TERMS);
const PATTERN = new RegExp(`\\b(?:${HELD_TERMS.join('|')})\\b`, 'i');

export function findHeldTerm(text: string): Finding | null {
  const flagged = PATTERN.exec(text)?.[0] ?? '';
  const term = TERMS[flagged.toLowerCase()];
  return term ? { ...term, flagged } : null;
}
