import { processColor } from 'react-native';
import type { LottieColorFilter, LottieDocument } from '#app/components/lottie';

/** A layer, or a shape inside one, as far as recolouring reads it. */
interface LottieNode {
  nm?: string;
  ty?: string | number;
  /** The precomposition that a layer shows. */
  refId?: string;
  shapes?: LottieNode[];
  /** A group's shapes. */
  it?: LottieNode[];
  /** The colour of a fill or stroke. */
  c?: unknown;
}

const PAINT_TYPES: unknown[] = ['fl', 'st'];

function channelsOf(color: string): number[] | null {
  const argb = processColor(color);
  if (typeof argb !== 'number') return null;
  return [16, 8, 0, 24].map((shift) => ((argb >>> shift) & 0xff) / 255);
}

function applyFilter(animation: LottieDocument, { keypath, color }: LottieColorFilter): LottieDocument {
  const channels = channelsOf(color);
  if (!channels) return animation;
  const assets = [...(animation.assets ?? [])];

  /** Recolours below the nodes that `path` names; with an empty path, everything. */
  const recolor = (nodes: readonly LottieNode[], [name, ...rest]: string[]): LottieNode[] =>
    nodes.map((node) => {
      if (name !== undefined && node.nm !== name) return node;
      if (node.shapes) return { ...node, shapes: recolor(node.shapes, rest) };
      if (node.it) return { ...node, it: recolor(node.it, rest) };
      if (PAINT_TYPES.includes(node.ty) && rest.length === 0) return { ...node, c: { a: 0, k: channels } };
      const precomposition = assets.find(({ id }) => id === node.refId);
      if (!precomposition?.layers) return node;
      // Other layers may show the same precomposition, so this one gets a copy.
      const layers = recolor(precomposition.layers, rest);
      const id = `${precomposition.id}-${assets.length}`;
      assets.push({ ...precomposition, id, layers });
      return { ...node, refId: id };
    });

  return { ...animation, layers: recolor(animation.layers, keypath.split('.')), assets };
}

/** Writes colour filters into a copy of the animation: the browser's player has no such feature. */
export const applyColorFilters = (
  animation: LottieDocument,
  filters: readonly LottieColorFilter[] = [],
): LottieDocument => filters.reduce(applyFilter, animation);
