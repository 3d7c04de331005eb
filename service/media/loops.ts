import { readFileSync } from 'node:fs';
import { FRAGMENT_SECONDS, LOOP_SECONDS } from './catalogue';
import { type FragmentedFile, shiftFragment, splitFragments, timescalesOf } from './fmp4';

export interface Loop {
  init: Buffer;
  /** The rendition's bandwidth in bits a second. */
  bandwidth: number;
  /** Piece number `index` of the endless stream, of `FRAGMENT_SECONDS`. */
  fragment(index: number): Buffer;
  /** All fragments of the loop's repetition number `index`. */
  turn(index: number): Buffer;
}

const loops = new Map<string, Loop>();

function open({ init, fragments }: FragmentedFile): Loop {
  const timescales = timescalesOf(init);
  const fragment = (index: number) => {
    const own = fragments[index % fragments.length];
    if (!own) throw new RangeError(`No fragment ${index}`);
    return shiftFragment(own, Math.floor(index / fragments.length) * LOOP_SECONDS, timescales);
  };
  const bytes = fragments.reduce((sum, { length }) => sum + length, 0);
  return {
    init,
    bandwidth: Math.round((bytes * 8) / (fragments.length * FRAGMENT_SECONDS)),
    fragment,
    turn: (index) => Buffer.concat(fragments.map((_, piece) => fragment(index * fragments.length + piece))),
  };
}

/** Loads a loop once. `loopName` gives its name. */
export function loopOf(name: string): Loop {
  const known = loops.get(name);
  if (known) return known;
  const loop = open(splitFragments(readFileSync(new URL(`./files/${name}.mp4`, import.meta.url))));
  loops.set(name, loop);
  return loop;
}
