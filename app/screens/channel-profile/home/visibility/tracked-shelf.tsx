import type { ReactNode } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { useChannelProfileShelfVisible } from './store';

export type RegisterShelf = (id: string, event: LayoutChangeEvent) => void;

interface ChannelProfileTrackedShelfProps {
  itemName: string;
  registerShelf: RegisterShelf;
  children(hasBeenSeen: boolean): ReactNode;
}

/** Reports a shelf's impression. It must be a direct child of Home's scroll content. */
export function ChannelProfileTrackedShelf({
  itemName,
  registerShelf,
  children,
}: ChannelProfileTrackedShelfProps) {
  const hasBeenSeen = useChannelProfileShelfVisible(itemName);
  return (
    <View onLayout={(event) => registerShelf(itemName, event)} testID={`channel-profile-home-${itemName}`}>
      {children(hasBeenSeen)}
    </View>
  );
}
