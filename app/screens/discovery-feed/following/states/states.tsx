/*
 * Renders the messages that the Following tab shows when it has no ordinary list of live channels
 * to offer. Signed-out viewers and those who follow nobody get one shared layout, with artwork,
 * texts and an optional button. The notice that nobody is live reuses only the texts, and a failed
 * load passes its title to the app's common failure page.
 */
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button, CoreText, defineMessages, PageLoadFailure } from '#app/components';
import { hostNavigation } from '#app/host';
import { noop } from '#app/platform';
import { useFollowLoginGate } from '../../cards';
import { FOLLOWING_PAGE } from '../../navigation';
import { FollowingSpeechBubble } from './speech-bubble';

/**
 * The shared layout needs a title, a body and an action. The action's text is formatted only when
 * there is a button to put it on.
 */
const signedOut = defineMessages({
  title: { id: 'Following.signedOutTitle', defaultMessage: 'Your channels, all in one place' },
  body: {
    id: 'Following.signedOutBody',
    defaultMessage: 'Log in to see which of the channels you follow are live.',
  },
  action: { id: 'Following.logIn', defaultMessage: 'Log in' },
});

const empty = defineMessages({
  title: { id: 'Following.emptyTitle', defaultMessage: 'You aren’t following anyone yet' },
  body: {
    id: 'Following.emptyBody',
    defaultMessage: 'Follow a channel and you’ll find it here, live or not.',
  },
  action: { id: 'Following.browse', defaultMessage: 'Browse channels' },
});

/**
 * The failure page takes a single text, so this set has no body or action.
 */
const failed = defineMessages({
  title: { id: 'Following.errorTitle', defaultMessage: 'Your channels didn’t load' },
});

const nobodyLive = defineMessages({
  title: { id: 'Following.nobodyLiveTitle', defaultMessage: 'Nobody you follow is live' },
  body: {
    id: 'Following.nobodyLiveBody',
    defaultMessage: 'They’ll be at the top of this list when they are.',
  },
});

/**
 * Returns a fragment, so the title and body become direct children of the caller's view. That
 * view's gap and centring then apply to them, and a wrapper here would stop this.
 */
function Texts({ title, body }: Record<'title' | 'body', MessageDescriptor>) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText type="heading" family="body" bold textAlign="center" accessibilityRole="header">
        {formatMessage(title)}
      </CoreText>
      <View style={styles.body}>
        <CoreText color="alt" textAlign="center">
          {formatMessage(body)}
        </CoreText>
      </View>
    </>
  );
}

interface StateProps {
  texts: Record<'title' | 'body' | 'action', MessageDescriptor>;
  /** Called when the message's button is pressed. Without this callback there is no button. */
  onPress?: () => void;
  /**
   * Also the base of the button's id: "following-empty" gives "following-empty-button".
   */
  testID: string;
}

function State({ texts, onPress, testID }: StateProps) {
  const { formatMessage } = useIntl();
  // The hook re-renders the component when the window changes, so a rotation switches the layout.
  // An 844 by 390 window puts the artwork beside the texts, while a square one keeps it above.
  const { width, height } = useWindowDimensions();
  // On a phone held sideways, the artwork above the texts would push the button off the screen.
  const isBeside = width > height;
  return (
    <View style={[styles.state, isBeside && styles.beside]} testID={testID}>
      <FollowingSpeechBubble size={112} testID="following-speech-bubble" />
      <View style={styles.message}>
        <Texts title={texts.title} body={texts.body} />
        {onPress && (
          <View style={styles.action}>
            <Button onPress={onPress} testID={`${testID}-button`}>
              {formatMessage(texts.action)}
            </Button>
          </View>
        )}
      </View>
    </View>
  );
}

export function FollowingSignedOut() {
  // The gate is told which page the login request comes from.
  const requireLogin = useFollowLoginGate(FOLLOWING_PAGE);
  // Logging in is the whole purpose of this button, so the action handed to the gate does nothing.
  return <State texts={signedOut} onPress={() => requireLogin(noop)} testID="following-signed-out" />;
}

/** Shown to a viewer who follows nobody. Its button needs the host, which has the directory to browse. */
export const FollowingEmpty = () => (
  <State
    texts={empty}
    onPress={hostNavigation.isAvailable ? () => hostNavigation.openDirectory() : undefined}
    testID="following-empty"
  />
);

export function FollowingError({ onRetry }: { onRetry(): void }) {
  const text = useIntl().formatMessage(failed.title);
  return <PageLoadFailure text={text} onRetry={onRetry} testID="following-error" />;
}

/**
 * Unlike the full states, this has no flex, so it takes only the height of its texts and padding.
 */
export const NobodyLiveNotice = () => (
  <View style={styles.notice} testID="following-nobody-live">
    <Texts {...nobodyLive} />
  </View>
);

/**
 * The message may shrink, so that beside the artwork its texts wrap instead of running past the
 * edge.
 */
const styles = StyleSheet.create({
  state: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 24, padding: 16 },
  beside: { flexDirection: 'row' },
  message: { flexShrink: 1, alignItems: 'center', gap: 8 },
  body: { paddingHorizontal: 16 },
  action: { marginTop: 16 },
  notice: { alignItems: 'center', gap: 8, paddingVertical: 24 },
});
