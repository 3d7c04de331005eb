import { useEffect, useRef } from 'react';
import { ClipCommentsStoreProvider, useClipCommentCount } from '../store';
import { ClipCommentsSheet, type ClipCommentsSheetProps } from './sheet';

interface CountReporterProps {
  visible: boolean;
  onCommentCount(count: number): void;
}

/** Reports the store's count when it changes, and at each opening: the card forgets it then. */
function ClipCommentCountReporter({ visible, onCommentCount }: CountReporterProps) {
  const count = useClipCommentCount();
  const last = useRef<{ count: number; visible: boolean } | null>(null);
  useEffect(() => {
    const isDue = last.current?.count !== count || (visible && !last.current.visible);
    last.current = { count, visible };
    if (isDue) onCommentCount(count);
  }, [count, visible, onCommentCount]);
  return null;
}

export interface ClipCommentsSheetSlotProps extends ClipCommentsSheetProps, CountReporterProps {
  clipSlug: string;
  commentCount?: number | null;
}

export function LoadedSheetSlot({
  clipSlug,
  commentCount,
  onCommentCount,
  ...sheet
}: ClipCommentsSheetSlotProps) {
  return (
    <ClipCommentsStoreProvider clipSlug={clipSlug} initialCommentCount={commentCount ?? 0}>
      <ClipCommentCountReporter visible={sheet.visible} onCommentCount={onCommentCount} />
      <ClipCommentsSheet {...sheet} />
    </ClipCommentsStoreProvider>
  );
}
