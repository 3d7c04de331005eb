/** An image (`u` is its folder, `p` its file name or address) or a precomposition (`layers`). */
export interface LottieAsset {
  id: string;
  u?: string;
  p?: string;
  layers?: readonly object[];
}

/** A Lottie animation, as far as the app looks into it. */
export interface LottieDocument {
  /** The version of the format. */
  v: string;
  /** The number of frames per second. */
  fr: number;
  /** The number of the first frame. */
  ip: number;
  /** The number of the frame at which the animation ends. */
  op: number;
  w: number;
  h: number;
  nm?: string;
  assets?: readonly LottieAsset[];
  layers: readonly object[];
}

/** Recolours the fills and strokes of the layer named `keypath`. Dots lead into precompositions and groups. */
export interface LottieColorFilter {
  keypath: string;
  color: string;
}
