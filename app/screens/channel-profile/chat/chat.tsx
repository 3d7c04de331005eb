import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTabsPanelCollapsedInsetTop } from '#app/components/pager';
import { StandaloneChat } from '#app/screens/theatre/chat/standalone';
import type { ChannelProfilePanelProps } from '../core';

/** The channel's chat under the tab row. The profile keeps its header collapsed on this tab. */
export function ChannelProfileChat({ isFocused, testID }: ChannelProfilePanelProps) {
  const paddingTop = useTabsPanelCollapsedInsetTop();
  const { left, right } = useSafeAreaInsets();
  return (
    <View style={[styles.panel, { paddingTop, paddingHorizontal: Math.max(left, right) }]} testID={testID}>
      <StandaloneChat isFocused={isFocused} />
    </View>
  );
}

const styles = StyleSheet.create({ panel: { flex: 1 } });
