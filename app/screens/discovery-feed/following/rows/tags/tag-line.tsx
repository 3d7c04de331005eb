import { memo, type ReactNode, useEffect, useRef, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { shallow } from 'zustand/shallow';
import { countFittingTags, TAG_GAP } from './fit';

export interface TagLineEntry {
  /** The entry's key, unique within the line. */
  identity: string;
  name: string;
  render(isShown: boolean): ReactNode;
}

interface TagSlotProps {
  identity: string;
  isShown: boolean;
  onLayout(identity: string, event: LayoutChangeEvent): void;
  testID?: string;
  children: ReactNode;
}

const TagSlot = ({ identity, isShown, onLayout, testID, children }: TagSlotProps) => (
  <View
    onLayout={(event) => onLayout(identity, event)}
    aria-hidden={!isShown}
    style={[styles.slot, !isShown && styles.dropped]}
    testID={testID}
  >
    {children}
  </View>
);

interface TagLineProps {
  entries: readonly TagLineEntry[];
  /** Names the set of entries; `onTagsShown` is called once for each. */
  setKey: string;
  onTagsShown(names: readonly string[]): void;
  onVisibleTagsChange(names: readonly string[]): void;
  testID?: string;
}

/** A line with as many whole tags as fit. The others stay mounted but invisible, so that their widths are known. */
export const FollowingRowTagLine = memo(function FollowingRowTagLine({
  entries,
  setKey,
  onTagsShown,
  onVisibleTagsChange,
  testID,
}: TagLineProps) {
  const [shownCount, setShownCount] = useState(1);
  const [measured] = useState(() => ({ lineWidth: 0, widths: new Map<string, number>() }));
  const reported = useRef<{ setKey: string; names: readonly string[] } | null>(null);

  function fitLine(): void {
    const widths = entries.map(({ identity }) => measured.widths.get(identity));
    const count = countFittingTags(widths, measured.lineWidth);
    if (count === null) return;
    if (count !== shownCount) setShownCount(count);
    const names = entries.slice(0, count).map(({ name }) => name);
    const isNewSet = reported.current?.setKey !== setKey;
    if (isNewSet) onTagsShown(names);
    if (isNewSet || !shallow(names, reported.current?.names)) onVisibleTagsChange(names);
    reported.current = { setKey, names };
  }
  // Removing an entry need not move any other, so no layout event may follow.
  useEffect(fitLine);

  function onSlotLayout(identity: string, { nativeEvent }: LayoutChangeEvent): void {
    const { widths } = measured;
    widths.set(identity, nativeEvent.layout.width);
    if (widths.size > entries.length) {
      const current = new Set(entries.map((entry) => entry.identity));
      for (const known of widths.keys()) if (!current.has(known)) widths.delete(known);
    }
    fitLine();
  }

  function onLineLayout({ nativeEvent }: LayoutChangeEvent): void {
    measured.lineWidth = nativeEvent.layout.width;
    fitLine();
  }

  return (
    <View onLayout={onLineLayout} style={styles.line} testID={testID}>
      {entries.map(({ identity, render }, index) => (
        <TagSlot
          key={identity}
          identity={identity}
          isShown={index < shownCount}
          onLayout={onSlotLayout}
          testID={testID && `${testID}-${index}`}
        >
          {render(index < shownCount)}
        </TagSlot>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: TAG_GAP, overflow: 'hidden' },
  slot: { flexShrink: 0, maxWidth: '100%' },
  dropped: { opacity: 0, pointerEvents: 'none' },
});
