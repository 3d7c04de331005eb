/** What asks for the viewer's attention, in the order in which it gets turns. The theatre's `STRIPS` get room in the same order. */
const ORDER = [
  /** A sheet or a window. */
  'layer',
  /** A popover, an event's card that the viewer has expanded, chat's keyboard or one of its trays. */
  'opened',
  /** An open poll or prediction, or a raid: soon it is too late to choose. */
  'choice',
  /** A callout: it is about this viewer, and stays until they have seen it. */
  'personal',
  /** An introduction to the stage that the viewer has just entered. */
  'welcome',
  /** A viewer who has just come to the stream, or back from what they had opened, and wants to see it. */
  'arrival',
  /** An event that can wait, such as a pin or a drop. */
  'notice',
  /** A sale, a membership, a channel to follow. */
  'offer',
  /** An introduction or a tip. */
  'hint',
] as const;

export type Attention = (typeof ORDER)[number];

/** What opens unasked. One prompt shows at a time, with a pause before the next. */
export type PromptKind = 'personal' | 'welcome' | 'offer' | 'hint';

/** What shows whenever it likes, and makes these prompts wait. */
const WAITS_FOR: Record<PromptKind, readonly Attention[]> = {
  personal: ['layer'],
  welcome: ['layer', 'opened', 'choice'],
  offer: ['layer', 'opened', 'choice', 'arrival'],
  hint: ['layer', 'opened', 'choice', 'arrival'],
};

/** The viewer's time to watch between two prompts. */
export const PAUSE_MS = 10_000;

/** How long an offer speaks over the video, if the viewer ignores it. */
export const SPEAKS_MS = 6000;

/** How long an introduction covers the stream, if nobody is at the phone. */
export const INTRODUCES_MS = 15_000;

export interface Prompt {
  kind: PromptKind;
  /** Tells prompts apart. */
  name: string;
  /** The viewer has tapped for it. It waits for no pause, and no other prompt keeps the turn from it. */
  isAskedFor?: boolean;
}

export interface Scene {
  /** What the viewer sees now, without the prompts. */
  shown: readonly Attention[];
  /** The prompts that want to show, the longest first. */
  due: readonly Prompt[];
  /** The prompt that has closed less than a pause ago. It may return; the others may not follow yet. */
  justClosed: Prompt | null;
}

/** The prompt that may open, if none is open. */
export const nextPrompt = ({ shown, due, justClosed }: Scene): Prompt | undefined =>
  due
    .filter(
      ({ kind, name, isAskedFor }) =>
        (isAskedFor || !justClosed || justClosed.name === name) &&
        !WAITS_FOR[kind].some((other) => shown.includes(other)),
    )
    .sort((a, b) => ORDER.indexOf(a.kind) - ORDER.indexOf(b.kind))[0];
