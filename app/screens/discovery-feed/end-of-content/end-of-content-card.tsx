/*
 * Draws the message that ends the feed, in one of two layouts chosen by whether the list scrolls
 * freely or by pages. The free layout can follow the last card or fill the place of the whole
 * list, and offers a reload; the paged layout always fills its parent and offers browsing. Each
 * button appears only if its callback is given. The two layouts share their title and the test ids
 * of the card, picture and title, while the buttons have ids of their own.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button, CoreText, defineMessages, Layout, ThemeRegion, Title } from '#app/components';
import { AlarmSiren, QuietStage } from './pictures';

const messages = defineMessages({
  title: { id: '1BXka6', defaultMessage: "That's all for now!" },
  body: { id: 'rtzE78', defaultMessage: 'Check out the Clips tab above, or Browse below.' },
  reload: { id: 'bEG3i5', defaultMessage: 'Reload Feed' },
  caption: { id: 'kDv++V', defaultMessage: 'Check out more live channels for something new to view.' },
  browse: { id: 'Q7pazP', defaultMessage: 'Browse Categories' },
});

/** On a lower screen, the picture of a card that replaces the list would lie under the categories. */
const ROOMY_HEIGHT = 560;

export interface EndOfContentCardProps {
  /**
   * Without it the card has no reload button. The paged layout doesn't use it.
   */
  onReload?(): void;
  /** Whether the card replaces the whole list. */
  fillHeight?: boolean;
}

/** The end-of-feed message below the last card of a list that scrolls freely. */
export function EndOfContentCard({ onReload, fillHeight = false }: EndOfContentCardProps) {
  const { formatMessage } = useIntl();
  // Only a card that fills the list can lose its picture: at a window height of 500 it has none,
  // at 560 it has one, and a card below the list's last item keeps it at either height. The hook
  // follows the window, so turning the device decides anew.
  const hasPicture = useWindowDimensions().height >= ROOMY_HEIGHT || !fillHeight;
  // With fillHeight the region is positioned absolutely and adds no height to its parent, so the
  // parent must have a size of its own. Otherwise the card is as tall as its content and takes its
  // place in the flow of the list.
  return (
    <ThemeRegion theme="dark" style={fillHeight && StyleSheet.absoluteFill} testID="end-of-content-card">
      <Layout
        width="100%"
        alignItems="center"
        justifyContent={fillHeight ? 'center' : undefined}
        height={fillHeight ? '100%' : undefined}
        background={fillHeight ? 'backgroundBody' : undefined}
        paddingLeft="s4"
        paddingRight="s4"
        paddingTop="s5"
        paddingBottom="s5"
      >
        {hasPicture && (
          <Layout marginBottom="s4" alignItems="center">
            <View testID="end-of-content-glyph">
              <AlarmSiren size={116} />
            </View>
          </Layout>
        )}
        <Layout marginBottom="s1">
          <Title size="display" textAlign="center" testID="end-of-content-title">
            {formatMessage(messages.title)}
          </Title>
        </Layout>
        <Layout marginBottom="s5">
          <CoreText type="heading" family="body" muted textAlign="center">
            {formatMessage(messages.body)}
          </CoreText>
        </Layout>
        {onReload && (
          <View style={styles.action}>
            <Button fullWidth variant="secondary" onPress={onReload} testID="end-of-content-reload">
              {formatMessage(messages.reload)}
            </Button>
          </View>
        )}
      </Layout>
    </ThemeRegion>
  );
}

/** The end-of-feed message as the last page of a list that shows one card at a time. */
export function PagedEndOfContentCard({ onBrowse }: { onBrowse?(): void }) {
  const { formatMessage } = useIntl();
  // Also positioned absolutely, so the page around it must set the size. The picture comes first
  // and the text column grows into the height that is left.
  return (
    <ThemeRegion theme="dark" style={StyleSheet.absoluteFill} testID="end-of-content-card">
      <Layout width="100%" height="100%" background="backgroundAlt">
        <View style={styles.picture} testID="end-of-content-glyph">
          <QuietStage />
        </View>
        <Layout
          flexGrow={1}
          alignItems="center"
          justifyContent="center"
          paddingLeft="s4"
          paddingRight="s4"
          paddingBottom="s4"
          paddingTop="s1"
        >
          <Layout marginBottom="s1">
            <Title size="title" textAlign="center" testID="end-of-content-title">
              {formatMessage(messages.title)}
            </Title>
          </Layout>
          <Layout marginBottom="s5">
            <CoreText type="caption" textAlign="center">
              {formatMessage(messages.caption)}
            </CoreText>
          </Layout>
          {onBrowse && (
            <View style={styles.action}>
              <Button fullWidth variant="primary" onPress={onBrowse} testID="end-of-content-browse">
                {formatMessage(messages.browse)}
              </Button>
            </View>
          )}
        </Layout>
      </Layout>
    </ThemeRegion>
  );
}

/**
 * Passes each layout only what it uses: onBrowse is dropped while scrolling is free, and onReload
 * and fillHeight are dropped when paged.
 */
export const EndOfContentRow = ({
  freeScrollActive,
  onReload,
  onBrowse,
  fillHeight = false,
}: EndOfContentCardProps & { freeScrollActive: boolean; onBrowse?(): void }) =>
  freeScrollActive ? (
    <EndOfContentCard onReload={onReload} fillHeight={fillHeight} />
  ) : (
    <PagedEndOfContentCard onBrowse={onBrowse} />
  );

/**
 * The picture may shrink on a low page and is clipped at its own edges, which leaves room for the
 * text and the button.
 */
const styles = StyleSheet.create({
  picture: { width: '100%', flexShrink: 1, overflow: 'hidden' },
  // As wide as the column of text on a phone held sideways.
  action: { width: '100%', maxWidth: 360 },
});
