import { useApolloClient } from '@apollo/client/react';
import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { ZIBS_BALANCE_QUERY } from '#app/commerce/cheermotes';
import { Button, spacing, Tabs } from '#app/components';
import { queryAnew } from '#app/graphql';
import { openLegalLink } from '#app/host';
import { endpoints, useFactRead } from '#app/platform';
import { useChannel } from '#app/theatre-session';
import { type ExtensionCoordinator, type ExtensionPlayback, NO_PLAYER_PLAYBACK } from '../bridge';
import type { ExtensionInstallation, InstalledExtension } from '../installed';
import { CorvaleExtensionsManageLayer } from './manage';
import { messages } from './messages';
import { ExtensionsPager } from './pager';
import { PromptHost, type PromptHostProps } from './prompt-host';
import { useSetIdentityLink } from './requests';
import type { IdentityLinkState } from './view';

export interface ExtensionsPanelProps
  extends Pick<PromptHostProps, 'zibsBalance' | 'onBuyZibs' | 'onRequireLogin'> {
  extensions: readonly InstalledExtension[];
  playback?: ExtensionPlayback;
  onMinimize(): void;
  onReport(installation: ExtensionInstallation): void;
}

/** The body of the extensions sheet: a tab for each extension, its page, its menu and its prompts. */
export function ExtensionsPanel(props: ExtensionsPanelProps) {
  const { extensions, playback = NO_PLAYER_PLAYBACK, onMinimize, onReport, ...prompts } = props;
  const { formatMessage, locale } = useIntl();
  const client = useApolloClient();
  const { id: channelID, viewer } = useChannel();
  const setIdentityLink = useSetIdentityLink();
  const balance = useFactRead(() => queryAnew(client, { query: ZIBS_BALANCE_QUERY }));
  const [chosenIndex, setChosenIndex] = useState(0);
  const [isManaging, setManaging] = useState(false);
  const [coordinator, setCoordinator] = useState<ExtensionCoordinator | null>(null);
  const [identity, setIdentity] = useState<IdentityLinkState | null>(null);
  const activeIndex = Math.min(chosenIndex, extensions.length - 1);
  const installation = extensions[activeIndex]?.installation;
  if (!installation || !channelID) return null;

  const { clientID, name } = installation.extension;
  const [language = locale] = locale.split('-');
  const link = (isLinked: boolean) =>
    void coordinator?.answerIdentityRequest(setIdentityLink(installation.id, isLinked));
  return (
    <View style={styles.panel}>
      <View style={styles.bar}>
        <View style={styles.tabs}>
          <Tabs
            tabs={extensions.map(({ installation: { id, extension } }) => ({
              key: id,
              label: extension.name,
            }))}
            activeIndex={activeIndex}
            onChange={setChosenIndex}
            alignment="left"
            scrollable
            testID="extensions-tabs"
          />
        </View>
        <Button
          variant="secondary"
          size="small"
          onPress={() => setManaging(!isManaging)}
          testID="extensions-manage-button"
        >
          {formatMessage(isManaging ? messages.done : messages.manage)}
        </Button>
      </View>
      <View style={styles.pages}>
        <ExtensionsPager
          extensions={extensions}
          activeIndex={activeIndex}
          isCovered={isManaging}
          // An installation without a token gets none: the viewer's own must never reach an extension.
          context={{ language, locale, token: '', userID: viewer.id, channelID }}
          playback={playback}
          isFollowingChannel={viewer.isFollowing}
          onRequestZibsBalance={() => {
            balance.overtake();
            balance.start();
          }}
          onMinimize={onMinimize}
          onIdentityChanged={setIdentity}
          onCoordinatorReady={setCoordinator}
          onLearnMore={() => openLegalLink(`${endpoints().help}/extensions`, formatMessage(messages.title))}
          testID="extensions-pager"
        />
        {isManaging && (
          <CorvaleExtensionsManageLayer
            key={installation.id}
            installation={installation}
            identityLinkState={identity}
            onLinkIdentity={() => link(true)}
            onUnlinkIdentity={() => link(false)}
            onViewDetails={() =>
              openLegalLink(`${endpoints().site}/extensions/${encodeURIComponent(clientID)}`, name)
            }
            onReport={() => onReport(installation)}
            testID="extensions-manage"
          />
        )}
      </View>
      {coordinator && !isManaging && (
        <PromptHost {...prompts} coordinator={coordinator} installation={installation} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The pages reach the sheet's edges.
  panel: { flex: 1, marginHorizontal: -spacing.s0200 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s0100,
    paddingEnd: spacing.s0200,
  },
  tabs: { flex: 1 },
  pages: { flex: 1 },
});
