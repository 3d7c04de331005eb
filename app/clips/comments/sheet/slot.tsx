import { useEffect } from 'react';
import { useLatestRef } from '#app/platform';
import { ClipCommentsStoreProvider, useClipCommentCount } from '../store';
import { ClipCommentsSheet, type ClipCommentsSheetProps } from './sheet';

interface CountReporterProps {
  onCommentCount(count: number): void;
}

/** Reports the store's count at first, and when it changes. */
function ClipCommentCountReporter({ onCommentCount }: CountReporterProps) {
  const count = useClipCommentCount();
  const latest = useLatestRef(onCommentCount);
  useEffect(() => latest.current(count), [count, latest]);
  return null;
}

interface ClipCommentsSheetSlotProps extends ClipCommentsSheetProps, CountReporterProps {
  clipSlug: string;
  commentCount?: number | null;
}

/** A clip's comments sheet. Its comments last for as long as it is mounted for that clip. */
export function ClipCommentsSheetSlot({
  clipSlug,
  commentCount,
  onCommentCount,
  ...sheet
}: ClipCommentsSheetSlotProps) {
  return (
    <ClipCommentsStoreProvider clipSlug={clipSlug} initialCommentCount={commentCount ?? 0}>
      <ClipCommentCountReporter onCommentCount={onCommentCount} />
      <ClipCommentsSheet {...sheet} />
    </ClipCommentsStoreProvider>
  );
}
