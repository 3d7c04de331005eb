/*
 * Draws one page of a prompt at a time: a banner above or beside the body, then one or two
 * buttons, an optional countdown and a close button laid over the corner. The page index lives in
 * the callout's runtime, so a remount resumes on the same page. Pressing a button runs its
 * callback and then turns the page, closes the callout or leaves it as it is. A component that
 * renders nothing handles what is spoken.
 */
import { type ReactNode, useState } from 'react';
import { useIntl } from 'react-intl';
import { type ImageResizeMode, StyleSheet, View } from 'react-native';
import { Button, CoreImage, spacing, spokenWithButton } from '#app/components';
import { useAnnouncement } from '#app/platform';
import {
  CalloutCloseButton,
  CalloutCountdown,
  CalloutFrame,
  type CalloutTimeout,
  useCalloutProgressAnnouncement,
} from '../card';
import type { ChatPromptAction } from '../events';
import { useCalloutRuntime } from '../queue';
import { usePromptPageIndex } from './page-index';

export const CHAT_PROMPT_ART_SIZE = 56;
export const CHAT_PROMPT_BANNER_THICKNESS = 72;

const TEST_ID = 'chat-prompt';
/**
 * The close button is positioned absolutely and takes up no space, so a body beside a side banner
 * needs this padding at its end to stay clear of it. Under a top banner the same amount goes on
 * both sides, which keeps the body centred.
 */
const CLOSE_BUTTON_ROOM = 32;
/** Dark enough for the close button that lies on a top banner. */
const DEFAULT_BANNER_COLOR = '#4d2a6b';

const styles = StyleSheet.create({
  frame: { padding: 0, overflow: 'hidden' },
  beside: { flexDirection: 'row' },
  banner: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  top: { height: CHAT_PROMPT_BANNER_THICKNESS },
  side: { width: CHAT_PROMPT_BANNER_THICKNESS },
  content: { flexGrow: 1, flexShrink: 1, gap: spacing.s0100, padding: spacing.s0150 },
  topBody: { paddingHorizontal: CLOSE_BUTTON_ROOM },
  sideBody: { paddingEnd: CLOSE_BUTTON_ROOM },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s0100 },
  centred: { justifyContent: 'center' },
  close: { position: 'absolute', top: spacing.s0050, end: spacing.s0050 },
});

export interface ChatPromptCTA {
  text: string;
  /** Where the button leads; "none" stays on the page. */
  navigation: ChatPromptAction['navigation'] | 'none';
  accessibilityHint?: string;
  disabled?: boolean;
  /** Runs before the button's navigation. */
  callback(): void;
}

export interface ChatPromptCardPage {
  /** What a screen reader says when the page shows. */
  announcement: string;
  body: ReactNode;
  bannerArt?: ReactNode;
  /**
   * Also the key of the style that sizes the banner, so a new position needs an entry of the same
   * name in `styles`.
   */
  bannerPosition: 'top' | 'side';
  bannerBackgroundColor?: string;
  bannerBackgroundImage?: { uri: string; resizeMode: ImageResizeMode; scale: number };
  /** The body takes the card's full width, without room for the close button. */
  bodyFullBleed?: boolean;
  primaryCTA: ChatPromptCTA;
  secondaryCTA?: ChatPromptCTA;
}

interface ChatPromptCardProps {
  pages: readonly ChatPromptCardPage[];
  onClose(): void;
  progressBar?: CalloutTimeout;
}

/** Announces the callout once, and then each page to which the viewer turns. */
function PageAnnouncement({ page: { announcement, primaryCTA } }: { page: ChatPromptCardPage }) {
  // `useState` ignores later values, so this stays the text of the page on which the card mounted.
  const [first] = useState(announcement);
  useCalloutProgressAnnouncement(announcement, primaryCTA.text);
  const text = spokenWithButton(useIntl(), announcement, primaryCTA.text);
  useAnnouncement(announcement !== first && text);
  return null;
}

/** A callout of several pages, each with a banner and buttons. "next" on the last page closes it. */
export function ChatPromptCard({ pages, onClose, progressBar }: ChatPromptCardProps) {
  // If `pages` shrinks from three to one while index 2 shows, the hook falls back to index 0. With
  // no pages it returns 0 as well, `page` is undefined and the card renders nothing.
  const { currentIndex, advance } = usePromptPageIndex(useCalloutRuntime(), pages.length);
  const page = pages[currentIndex];
  if (!page) return null;

  const isTop = page.bannerPosition === 'top';
  const renderButton = (cta: ChatPromptCTA, variant: 'primary' | 'secondary') => (
    <Button
      size="small"
      variant={variant}
      accessibilityHint={cta.accessibilityHint}
      disabled={cta.disabled}
      onPress={() => {
        cta.callback();
        if (cta.navigation === 'none') return;
        // The order of the two tests matters, because `advance()` turns the page as a side effect
        // and "dismiss" must close without that. With three pages, "next" on index 1 moves to
        // index 2; pressed there, `advance()` returns false and `onClose` runs.
        if (cta.navigation === 'dismiss' || !advance()) onClose();
      }}
      testID={`${TEST_ID}-${variant}`}
    >
      {cta.text}
    </Button>
  );
  const backgroundColor = page.bannerBackgroundColor ?? DEFAULT_BANNER_COLOR;
  const image = page.bannerBackgroundImage;
  return (
    <CalloutFrame overlay style={[styles.frame, !isTop && styles.beside]} testID={TEST_ID}>
      <View style={[styles.banner, styles[page.bannerPosition], { backgroundColor }]}>
        {image && (
          <CoreImage
            src={image.uri}
            alt=""
            resizeMode={image.resizeMode}
            style={[StyleSheet.absoluteFill, { transform: [{ scale: image.scale }] }]}
          />
        )}
        {page.bannerArt}
      </View>
      <View style={styles.content}>
        <PageAnnouncement page={page} />
        <View style={!page.bodyFullBleed && (isTop ? styles.topBody : styles.sideBody)}>{page.body}</View>
        <View style={[styles.buttons, isTop && styles.centred]}>
          {renderButton(page.primaryCTA, 'primary')}
          {page.secondaryCTA && renderButton(page.secondaryCTA, 'secondary')}
        </View>
        {progressBar && <CalloutCountdown {...progressBar} overlay testID={`${TEST_ID}-bar`} />}
      </View>
      <View style={styles.close}>
        <CalloutCloseButton onPress={onClose} testID={`${TEST_ID}-close`} />
      </View>
    </CalloutFrame>
  );
}
