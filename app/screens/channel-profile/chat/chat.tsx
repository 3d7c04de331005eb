import { StyleSheet, View } from 'react-native';
import { useTabsPanelCollapsedInsetTop } from '#app/components/pager';
import { StandaloneChat } from '#app/screens/theatre/chat/standalone';
import type { ChannelProfilePanelProps } from '../core';

/** The channel's chat under the tab row. The profile keeps its header collapsed on this tab. */
export function ChannelProfileChat({ isFocused, testID }: ChannelProfilePanelProps) {
  const paddingTop = useTabsPanelCollapsedInsetTop();
  return (
    <View style={[styles.panel, { paddingTop }]} testID={testID}>
      <StandaloneChat isFocused={isFocused} />
    </View>
  );
}

const styles = StyleSheet.create({ panel: { flex: 1 } });
