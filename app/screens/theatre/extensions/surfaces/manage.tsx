import { useState } from 'react';
import { useIntl } from 'react-intl';
import { ScrollView, StyleSheet, View } from 'react-native';
import {
  BottomSheetItem,
  CoreImage,
  CoreText,
  canLoadPicture,
  IconAccount,
  IconExtensions,
  IconNotificationInfoHollow,
  IconReport,
  radii,
  spacing,
  useTheme,
} from '#app/components';
import { originOf } from '#app/host/web-view';
import { useRepeat } from '#app/platform';
import { type ExtensionInstallation, extensionIconCandidates, extensionViewerURL } from '../installed';
import { messages } from './messages';
import type { IdentityLinkState } from './view';

interface ExtensionsConfigMenuProps {
  installation: ExtensionInstallation;
  /** Whether the viewer shares their identity; null until the extension has reported it. */
  identityLinkState: IdentityLinkState | null;
  onLinkIdentity(): void;
  onUnlinkIdentity(): void;
  onViewDetails(): void;
  onReport(): void;
  testID: string;
}

const ICON_SIZE = 48;

/** The first of the extension's icons that loads. */
function ExtensionIcon({ installation }: { installation: ExtensionInstallation }) {
  const [failures, setFailures] = useState(0);
  const candidates = extensionIconCandidates({ installation });
  const src = candidates[failures];
  useRepeat(!src, async () => {
    if (await canLoadPicture(candidates)) setFailures(0);
  });
  if (!src) return <IconExtensions size={ICON_SIZE} />;
  return (
    <CoreImage key={src} src={src} alt="" style={styles.icon} onError={() => setFailures(failures + 1)} />
  );
}

function ExtensionsConfigMenu(props: ExtensionsConfigMenuProps) {
  const { installation, identityLinkState: identity, testID } = props;
  const { formatMessage } = useIntl();
  const { name, version } = installation.extension;
  const origin = originOf(extensionViewerURL({ installation }) ?? '');
  return (
    <ScrollView contentContainerStyle={styles.menu} testID={testID}>
      <View style={styles.header}>
        <ExtensionIcon installation={installation} />
        <View style={styles.texts}>
          <CoreText bold>{name}</CoreText>
          <CoreText type="caption" color="alt-2">
            {formatMessage(messages.version, { version })}
          </CoreText>
          {origin !== '' && (
            <CoreText type="caption" color="alt-2">
              {formatMessage(messages.source, { origin })}
            </CoreText>
          )}
        </View>
      </View>
      {identity && (identity.isLinked || identity.canLink) && (
        <BottomSheetItem
          icon={IconAccount}
          onPress={identity.isLinked ? props.onUnlinkIdentity : props.onLinkIdentity}
          testID={`${testID}-identity`}
        >
          {formatMessage(identity.isLinked ? messages.unlink : messages.link)}
        </BottomSheetItem>
      )}
      <BottomSheetItem
        icon={IconNotificationInfoHollow}
        onPress={props.onViewDetails}
        testID={`${testID}-details`}
      >
        {formatMessage(messages.details)}
      </BottomSheetItem>
      <BottomSheetItem icon={IconReport} onPress={props.onReport} testID={`${testID}-report`}>
        {formatMessage(messages.report)}
      </BottomSheetItem>
    </ScrollView>
  );
}

/** Covers an extension with its menu. */
export function CorvaleExtensionsManageLayer({ testID, ...menu }: ExtensionsConfigMenuProps) {
  const backgroundColor = useTheme().colors.backgroundBody;
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor }]} testID={testID}>
      <ExtensionsConfigMenu {...menu} testID={`${testID}-config`} />
    </View>
  );
}

const styles = StyleSheet.create({
  menu: { padding: spacing.s0200 },
  header: { flexDirection: 'row', alignItems: 'center', gap: spacing.s0150, marginBottom: spacing.s0100 },
  texts: { flex: 1 },
  icon: { width: ICON_SIZE, height: ICON_SIZE, borderRadius: radii.medium },
});
