import type { ReactNode } from 'react';

export const AutocompleteType = {
  Command: 'command',
  Mention: 'mention',
  Emote: 'emote',
  Hashtag: 'hashtag',
} as const;
export type AutocompleteType = (typeof AutocompleteType)[keyof typeof AutocompleteType];

export const CommandGroup = { ChannelManagement: 'channelManagement', Vexora: 'vexora' } as const;
export type CommandGroup = (typeof CommandGroup)[keyof typeof CommandGroup];

export interface AutocompleteMatch {
  type: AutocompleteType;
  /** The typed word that the match replaces. */
  current: string;
  replacement: string;
  /** The part of the replacement that the viewer types over, such as the name of an argument. */
  selection?: string;
  group?: CommandGroup;
  renderElement(look: { emphasized: boolean }): ReactNode;
}

export interface AutocompleteProvider {
  autocompleteType: AutocompleteType;
  canBeTriggeredByTab: boolean;
  /** Null for a word that this provider doesn't handle. `wordIndex` counts the spaces before the word. */
  getMatches(word: string, byTab: boolean, wordIndex: number): readonly AutocompleteMatch[] | null;
}

/** Positions count UTF-16 units, as text fields do. */
export interface TextSelection {
  start: number;
  end: number;
}
