import { type ReactNode, useCallback, useSyncExternalStore } from 'react';
import type { ChatEvent, ChatLineEntry } from '#app/chat';
import { ChatRowAnimatesProvider } from '#app/chat-lines';
import type { RowAnimationStore } from './row-animation';
import type { TranscriptTopFade } from './top-fade';
import { TranscriptTopFadeRow } from './top-fade-row';

/** Renders one line. Keep it stable: a new function re-renders all rows. */
export type RenderLine = (line: ChatEvent) => ReactNode;

interface RowAnimationGateProps {
  store: RowAnimationStore;
  rowKey: string;
  children?: ReactNode;
}

/** Tells a row's content whether it may animate. */
export function RowAnimationGate({ store, rowKey, children }: RowAnimationGateProps) {
  const subscribe = useCallback((listener: () => void) => store.subscribe(rowKey, listener), [store, rowKey]);
  const animates = useSyncExternalStore(subscribe, () => store.animates(rowKey));
  return <ChatRowAnimatesProvider value={animates}>{children}</ChatRowAnimatesProvider>;
}

interface TranscriptRowProps {
  entry: ChatLineEntry;
  renderLine: RenderLine;
  animations: RowAnimationStore;
  fade: TranscriptTopFade | null;
}

export function TranscriptRow({ entry: { key, line }, renderLine, animations, fade }: TranscriptRowProps) {
  const row = (
    <RowAnimationGate store={animations} rowKey={key}>
      {renderLine(line)}
    </RowAnimationGate>
  );
  if (!fade) return row;
  return (
    <TranscriptTopFadeRow fade={fade} rowKey={key}>
      {row}
    </TranscriptTopFadeRow>
  );
}
