/*
 * Shows a channel's extensions in a section of fixed height and connects them to the viewer's
 * balance, the store, login and reporting. The login state decides what the panel gets: a
 * signed-out viewer has no balance and no way to buy, and reporting asks for login instead.
 * Prompts travel through one overlays object, which the provider publishes to and the layer below
 * the panel draws.
 */
import { useQuery } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useZibsBalanceRefresh, useZibsBalanceSync, ZIBS_BALANCE_QUERY } from '#app/commerce/cheermotes';
import { useOpenZibsStore } from '#app/commerce/zibs';
import {
  createInSheetOverlays,
  defineMessages,
  InSheetOverlayLayer,
  InSheetOverlayProvider,
  spacing,
  Title,
} from '#app/components';
import { noop } from '#app/platform';
import type { InstalledExtension } from '#app/screens/theatre/extensions/installed';
import { ExtensionsPanel, useReportExtension } from '#app/screens/theatre/extensions/surfaces';
import { MobileCommerceSource } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';

/**
 * Covers the title as well as the panel, since the whole section takes this height.
 */
const HEIGHT = 520;

const messages = defineMessages({
  title: { id: 'ProfileAbout.extensions', defaultMessage: 'Extensions' },
});

export function ProfileExtensions({ extensions }: { extensions: readonly InstalledExtension[] }) {
  const { formatMessage } = useIntl();
  const { viewer, requireLogin } = useChannel();
  const openStore = useOpenZibsStore();
  // Hooks can't be called conditionally, so the login state is passed to this one and the next
  // two. A skipped query has no data, which leaves the balance undefined and not zero.
  const { data } = useQuery(ZIBS_BALANCE_QUERY, { skip: !viewer.isLoggedIn });
  useZibsBalanceRefresh(viewer.isLoggedIn);
  useZibsBalanceSync(viewer.id, viewer.isLoggedIn);
  const report = useReportExtension();
  // The extensions' prompts are overlays, which need a layer outside a sheet too.
  const [overlays] = useState(createInSheetOverlays);
  // The provider and the layer must get the same overlays object, or a published prompt would have
  // nowhere to appear.
  return (
    <View style={styles.section} testID="channel-profile-extensions">
      <Title size="title">{formatMessage(messages.title)}</Title>
      <InSheetOverlayProvider publish={overlays.publish}>
        <ExtensionsPanel
          extensions={extensions}
          zibsBalance={data?.currentUser?.zibsBalance ?? undefined}
          onBuyZibs={
            viewer.isLoggedIn && openStore
              ? () => openStore({ source: MobileCommerceSource.ChannelProfile })
              : undefined
          }
          onMinimize={noop}
          onRequireLogin={requireLogin}
          onReport={viewer.isLoggedIn ? report : () => requireLogin()}
        />
      </InSheetOverlayProvider>
      <InSheetOverlayLayer overlays={overlays} />
    </View>
  );
}

const styles = StyleSheet.create({ section: { height: HEIGHT, gap: spacing.s0050 } });
