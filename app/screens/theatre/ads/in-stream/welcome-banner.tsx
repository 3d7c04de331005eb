import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { CoreText, defineMessages, spacing, useTheme } from '#app/components';
import { useChannel, useTheatreSelector } from '#app/theatre-session';
import { useTheatreViewportPortrait, useWelcomeBannerState } from '../../layout';
import { useLiveTheatre } from '../../state';
import { usePlaybackStop } from '../../video';

const BANNER_HEIGHT = { portrait: 90, landscape: 50 };

const messages = defineMessages({
  preroll: { id: 'WelcomeBanner.preroll', defaultMessage: "Welcome to {channel}''s stream" },
  midroll: { id: 'WelcomeBanner.midroll', defaultMessage: '{channel} is back after this ad break' },
  thanks: {
    id: 'WelcomeBanner.thanks',
    defaultMessage: 'Watching ads supports the channel. Chat stays open.',
  },
});

/** The banner under the classic player during a video ad, which names the channel whose stream follows. */
export function WelcomeBanner() {
  const { formatMessage } = useIntl();
  const { colors } = useTheme();
  const channel = useChannel().displayName;
  const isPortrait = useTheatreViewportPortrait();
  const { isShowing, isPreroll } = useWelcomeBannerState({ channelName: channel });
  const hasChat = useLiveTheatre('layout').stageMode !== 'landscape-no-chat';
  // A broadcast can end in an ad, whose end then never comes.
  const isStopped = usePlaybackStop() !== null;
  // Above a keyboard or a tray, a small phone's chat needs the banner's room.
  const isInputOpen = useTheatreSelector((state) => state.isChatInputFocused || state.isChatTrayOpen);
  if (!isShowing || isStopped || isInputOpen) return null;
  const minHeight = BANNER_HEIGHT[isPortrait ? 'portrait' : 'landscape'];
  return (
    <View
      style={[styles.banner, { minHeight, backgroundColor: colors.backgroundAlt }]}
      testID="welcome-banner"
    >
      <CoreText bold textAlign="center" numberOfLines={isPortrait ? 2 : 1}>
        {formatMessage(isPreroll ? messages.preroll : messages.midroll, { channel })}
      </CoreText>
      {hasChat && (
        <CoreText type="caption" color="alt" textAlign="center" numberOfLines={isPortrait ? 2 : 1}>
          {formatMessage(messages.thanks)}
        </CoreText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    alignSelf: 'stretch',
    justifyContent: 'center',
    gap: spacing.s0025,
    paddingHorizontal: spacing.s0200,
  },
});
