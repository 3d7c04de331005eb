import { createContext, type ReactNode, useContext, useMemo, useSyncExternalStore } from 'react';
import { PixelRatio, Platform, StyleSheet, Text, useWindowDimensions, type ViewStyle } from 'react-native';
import { MAX_FONT_SIZE_MULTIPLIER, useTheme } from '#app/components';
import { createListeners } from '#app/platform';

/** The font of chat's text as measured at one size setting of the phone, in points. */
export interface ChatTextMetrics {
  ascender: number;
  xHeight: number;
  descender: number;
  capHeight: number;
  attachmentHeight?: number;
  /** True once the values are final. */
  calibrationSettled: boolean;
}

const CALIBRATION_SAMPLES = 8;
const BASELINE_FACTOR = 85 / 192;

const metrics = new Map<number, ChatTextMetrics>();
const sampleCounts = new Map<number, number>();
const listeners = createListeners();

function store(fontScale: number, measured: ChatTextMetrics): void {
  metrics.set(fontScale, measured);
  listeners.notify();
}

/** Records a measurement of chat's font. The first one applies at once; one with an attachment's height is final. */
export function recordChatTextMetrics(
  fontScale: number,
  ascender: number,
  xHeight: number,
  descender: number,
  capHeight: number,
  attachmentHeight = 0,
): void {
  const known = metrics.get(fontScale);
  if (known?.calibrationSettled) return;
  const count = (sampleCounts.get(fontScale) ?? 0) + 1;
  sampleCounts.set(fontScale, count);
  const hasAttachment = attachmentHeight > 0;
  const calibrationSettled = hasAttachment || count >= CALIBRATION_SAMPLES;
  if (known && !hasAttachment) {
    if (calibrationSettled) store(fontScale, { ...known, calibrationSettled });
    return;
  }
  store(fontScale, { ascender, xHeight, descender, capHeight, attachmentHeight, calibrationSettled });
}

export function __resetChatTextMetricsForTests(): void {
  metrics.clear();
  sampleCounts.clear();
  listeners.notify();
}

function subscribe(listener: () => void): () => void {
  const subscription = listeners.add(listener);
  return () => subscription.remove();
}

export function useChatTextMetrics(): ChatTextMetrics | undefined {
  const { fontScale } = useWindowDimensions();
  const read = () => metrics.get(fontScale);
  return useSyncExternalStore(subscribe, read, read);
}

export const ChatFontScaleContext = createContext(PixelRatio.getFontScale());
export const ChatTextMetricsContext = createContext<ChatTextMetrics | undefined>(undefined);

const styles = StyleSheet.create({ probe: { position: 'absolute', opacity: 0, pointerEvents: 'none' } });

/** An invisible letter in chat's font, whose layout gives the font's metrics. Browsers report none. */
function TextMetricsProbe({ fontScale }: { fontScale: number }) {
  const { fontFamily, fontSize } = useTheme();
  return (
    <Text
      aria-hidden
      style={[styles.probe, { fontFamily: fontFamily.bodyRegular, fontSize: fontSize.base }]}
      maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
      onTextLayout={({ nativeEvent }) => {
        const [line] = nativeEvent.lines;
        if (!line?.xHeight) return;
        recordChatTextMetrics(fontScale, line.ascender, line.xHeight, line.descender, line.capHeight);
      }}
    >
      x
    </Text>
  );
}

/** Provides the metrics above the rows, so that each needn't subscribe to the window and the measurements. */
export function ChatInlineAttachmentMetricsProvider({ children }: { children?: ReactNode }) {
  const { fontScale } = useWindowDimensions();
  const measured = useChatTextMetrics();
  return (
    <ChatFontScaleContext.Provider value={fontScale}>
      <ChatTextMetricsContext.Provider value={measured}>{children}</ChatTextMetricsContext.Provider>
      {!measured && Platform.OS !== 'web' && <TextMetricsProbe key={fontScale} fontScale={fontScale} />}
    </ChatFontScaleContext.Provider>
  );
}

/** Moves an element that stands beside chat's text onto the middle of its first line. */
export function useBaselineSiblingShift(siblingHeight: number): { translateY: number } {
  const scale = useContext(ChatFontScaleContext);
  const measured = useContext(ChatTextMetricsContext);
  const { base } = useTheme().fontSize;
  const xHeight = measured?.xHeight ?? 0.5 * base * scale;
  return useMemo(
    () => ({ translateY: Math.min(BASELINE_FACTOR * xHeight, siblingHeight / 2 - (2 / 3) * xHeight) }),
    [xHeight, siblingHeight],
  );
}

export interface InlineAttachmentOptions {
  /** The attachment is one text line high, and its image overflows it. */
  overhang?: boolean;
  textFontSize?: number;
}

/** The shift that centres an inline image on the text's x-height. */
export function useInlineAttachmentCenterShift(
  size: number,
  { overhang = false, textFontSize }: InlineAttachmentOptions = {},
): ViewStyle {
  const scale = useContext(ChatFontScaleContext);
  const measured = useContext(ChatTextMetricsContext);
  const { base } = useTheme().fontSize;
  const middle = measured ? measured.xHeight / 2 : 0.25 * base * scale;
  const isTall =
    measured?.capHeight && measured.attachmentHeight && measured.ascender > 1.5 * measured.capHeight + 0.5;
  // The share of an attachment's height that the phone's text layout puts above the baseline.
  const ratio = isTall ? measured.ascender / (measured.attachmentHeight ?? 1) : Math.min(scale, 1);
  const line = 0.97 * (textFontSize ?? base) * scale;
  return useMemo(() => {
    if (!overhang) return { transform: [{ translateY: size * ratio - size / 2 - middle }] };
    const height = line / ratio;
    return { height, transform: [{ translateY: height * ratio - height + size / 2 - middle + 1 }] };
  }, [overhang, size, ratio, middle, line]);
}
