import type { ReplayPage } from '../data';

/** A page of `count` comments, one each second from `from` on. Their ids are their offsets. */
export function samplePage(from: number, count: number, hasNext = true): ReplayPage {
  const offsets = Array.from({ length: count }, (_, index) => from + index);
  const commonOf = (offset: number) => ({ id: String(offset), commenterId: offset % 2 ? 'odd' : 'even' });
  return {
    replayComments: offsets.map((offset) => ({
      ...commonOf(offset),
      contentOffsetSeconds: offset,
      isPublished: true,
    })),
    replayLines: offsets.map((offset) => ({
      ...commonOf(offset),
      offsetSeconds: offset,
      commenterDisplayName: 'Ada',
      userColor: null,
      messageText: 'hello',
    })),
    nextCursor: hasNext ? String(from + count - 1) : null,
  };
}
