import type { EmoteUnlockAnswer } from './query';

export interface EmoteUnlockOption {
  /** What is unlocked: an emote's id, or a modification's. */
  id: string;
  /** The emote whose image is shown. */
  emoteID: string;
  token: string;
}

export interface ModifiedEmoteOption extends EmoteUnlockOption {
  owned: boolean;
  modifierTitle: string | null;
  modifierIconLight: string | null;
  modifierIconDark: string | null;
}

export interface ModifiableEmoteGroup {
  base: EmoteUnlockOption;
  modifications: ModifiedEmoteOption[];
}

type Icon = { url: string; url2x: string | null; url4x: string | null } | null | undefined;

const variantsOf = (answer: EmoteUnlockAnswer) => answer.channel?.communityPointsSettings?.emoteVariants;

const largestOf = (icon: Icon) => icon?.url4x ?? icon?.url2x ?? icon?.url ?? null;

const optionOf = ({ id, token }: { id: string; token: string | null }): EmoteUnlockOption => ({
  id,
  emoteID: id,
  token: token ?? '',
});

/** The ids of the viewer's emotes, and of their modifier variants. */
export function getOwnedEmoteIDs(answer: EmoteUnlockAnswer): Set<string> {
  const emotes = (answer.currentUser?.emoteSets ?? []).flatMap((set) => set?.emotes ?? []);
  return new Set(
    emotes.flatMap((emote) =>
      emote?.id
        ? [emote.id, ...(emote.modifiers ?? []).map((modifier) => `${emote.id}_${modifier?.code}`)]
        : [],
    ),
  );
}

export function buildChosenEmoteOptions(answer: EmoteUnlockAnswer): EmoteUnlockOption[] {
  const owned = getOwnedEmoteIDs(answer);
  return (variantsOf(answer) ?? []).flatMap((variant) =>
    variant?.isUnlockable && variant.emote && !owned.has(variant.id) ? optionOf(variant.emote) : [],
  );
}

/** The owned or unlockable emotes that still have a modification to unlock. */
export function buildModifiableEmoteGroups(answer: EmoteUnlockAnswer): ModifiableEmoteGroup[] {
  const owned = getOwnedEmoteIDs(answer);
  return (variantsOf(answer) ?? []).flatMap((variant) => {
    if (!variant?.emote || !(variant.isUnlockable || owned.has(variant.id))) return [];
    const modifications = (variant.modifications ?? []).flatMap((modification) =>
      modification?.emote
        ? {
            ...optionOf(modification.emote),
            id: modification.id,
            owned: owned.has(modification.id),
            modifierTitle: modification.title,
            modifierIconLight: largestOf(modification.modifier?.iconLight),
            modifierIconDark: largestOf(modification.modifier?.iconDark),
          }
        : [],
    );
    return modifications.every((option) => option.owned)
      ? []
      : { base: optionOf(variant.emote), modifications };
  });
}

export type EmptyState = 'no-emotes' | 'all-owned';

/** Why a reward has nothing to unlock, or null when it has. A random unlock draws from the chosen options. */
export function emptyStateOf(answer: EmoteUnlockAnswer, isModified: boolean): EmptyState | null {
  const options = isModified ? buildModifiableEmoteGroups(answer) : buildChosenEmoteOptions(answer);
  if (options.length > 0) return null;
  const owned = getOwnedEmoteIDs(answer);
  const ownsAny = variantsOf(answer)?.some(
    (variant) =>
      variant &&
      (isModified ? (variant.modifications ?? []) : [variant]).some((one) => one && owned.has(one.id)),
  );
  return ownsAny ? 'all-owned' : 'no-emotes';
}
