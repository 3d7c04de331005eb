import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radii, useTheme } from '#app/components';
import { TrayContainer } from '#app/components/trays';
import { useChatHandle } from '#app/theatre-session';
import { useRoomFor } from '../../../layout';

const styles = StyleSheet.create({ frame: { borderRadius: radii.large, overflow: 'hidden' } });

interface ShareTrayProps {
  title: string;
  icon: ReactNode;
  testID: string;
  children?: ReactNode;
}

/** The frame of a share above the text field, which it leaves its room. Its close button dismisses the share. */
export function ShareTray({ title, icon, testID, children }: ShareTrayProps) {
  const { closeMessageTray } = useChatHandle();
  const { colors } = useTheme();
  return (
    <View style={styles.frame}>
      <TrayContainer
        title={title}
        titleIcon={icon}
        onClose={closeMessageTray}
        backgroundColor={colors.backgroundBase}
        hideTopBorder
        topPadding={0}
        maxHeight={useRoomFor('messageTray')}
        bottomPadding={children ? undefined : 0}
        testID={testID}
      >
        {children}
      </TrayContainer>
    </View>
  );
}
