export interface ChatAheadSituation {
  /** Whether the viewer has rewound the video, so that chat runs ahead of it. */
  behindLive: boolean;
  inComposer: boolean;
  typing: boolean;
  /** Whether the composer's field already shows another hint. */
  fieldTaken: boolean;
}

/** Where chat says that it is ahead of the video. */
export function resolveChatAheadPlacement({
  behindLive,
  inComposer,
  typing,
  fieldTaken,
}: ChatAheadSituation): 'row' | 'field' | 'none' {
  if (!behindLive) return 'none';
  return inComposer && !typing && !fieldTaken ? 'field' : 'row';
}
