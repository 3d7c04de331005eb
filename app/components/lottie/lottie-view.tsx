import { type StyleProp, View, type ViewStyle } from 'react-native';
import { defineHostView, hasHostView } from '#app/host';
import { useReduceMotion } from '#app/platform';
import type { LottieColorFilter, LottieDocument } from './document';

const VIEW_NAME = 'LottieAnimationView';

/** What the phone's and the browser's player receive. Each fills its parent. */
export interface LottieHostProps {
  source: LottieDocument;
  playing: boolean;
  loop: boolean;
  resizeMode: 'contain' | 'cover';
  colorFilters?: readonly LottieColorFilter[];
  /** Shows the last frame, whatever `playing` says. */
  showsEnd: boolean;
  onFinish?(): void;
}

const LottieHostView = defineHostView<LottieHostProps>(VIEW_NAME);

export const isLottieViewAvailable = (): boolean => hasHostView(VIEW_NAME);

export interface LottieViewProps {
  /** The animation, with embedded images only: see `useLocalizedLottie`. A new object restarts it. */
  source: LottieDocument;
  /** Whether the animation plays. False holds the current frame. */
  playing?: boolean;
  loop?: boolean;
  resizeMode?: LottieHostProps['resizeMode'];
  /** Keep the list's identity between renders: a new list is applied again. */
  colorFilters?: readonly LottieColorFilter[];
  /** Called when an animation that doesn't loop has played to its end. Not called with reduce motion on. */
  onFinish?(): void;
  /** The view's style, which must set its size. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Plays a decorative Lottie animation. With reduce motion on it shows the last frame. */
export function LottieView({
  source,
  playing = true,
  loop = false,
  resizeMode = 'contain',
  colorFilters,
  onFinish,
  style,
  testID,
}: LottieViewProps) {
  const reduceMotion = useReduceMotion();
  return (
    <View style={style} pointerEvents="none" aria-hidden testID={testID}>
      <LottieHostView
        source={source}
        playing={playing}
        loop={loop}
        resizeMode={resizeMode}
        colorFilters={colorFilters}
        showsEnd={reduceMotion}
        onFinish={onFinish}
      />
    </View>
  );
}
