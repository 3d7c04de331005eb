/** The little of fragmented MP4 that serving a loop as an endless stream needs: its boxes, and its clock. */

interface Box {
  type: string;
  start: number;
  /** Where the box's content begins. */
  body: number;
  end: number;
}

export interface FragmentedFile {
  /** What a player reads before the first fragment. */
  init: Buffer;
  fragments: Buffer[];
}

function* boxesOf(data: Buffer, from = 0, to = data.length): Generator<Box> {
  for (let start = from; start + 8 <= to; ) {
    const end = start + data.readUInt32BE(start);
    yield { type: data.toString('latin1', start + 4, start + 8), start, body: start + 8, end };
    start = end;
  }
}

/** The boxes at the end of the path: "moof/traf/tfdt". */
function find(data: Buffer, path: string, from = 0, to = data.length): Box[] {
  const [first, ...rest] = path.split('/');
  const found = [...boxesOf(data, from, to)].filter((box) => box.type === first);
  return rest.length === 0 ? found : found.flatMap((box) => find(data, rest.join('/'), box.body, box.end));
}

export function splitFragments(file: Buffer): FragmentedFile {
  const boxes = [...boxesOf(file)];
  const starts = boxes.filter((box) => box.type === 'moof').map((box) => box.start);
  const end = boxes.findLast((box) => box.type === 'mdat')?.end ?? 0;
  return {
    init: file.subarray(0, starts[0]),
    fragments: starts.map((start, index) => file.subarray(start, starts[index + 1] ?? end)),
  };
}

/** How many ticks a second each track counts in, by the track's id. */
export function timescalesOf(init: Buffer): Map<number, number> {
  return new Map(
    find(init, 'moov/trak').map((track) => {
      const [header] = find(init, 'tkhd', track.body, track.end);
      const [media] = find(init, 'mdia/mdhd', track.body, track.end);
      if (!header || !media) throw new Error('A track without its headers');
      // Version 1 has times of 64 bits in front of these fields.
      const id = init.readUInt32BE(header.body + (init[header.body] === 1 ? 20 : 12));
      return [id, init.readUInt32BE(media.body + (init[media.body] === 1 ? 20 : 12))];
    }),
  );
}

/** A copy of the fragment that plays so many seconds later (or earlier). */
export function shiftFragment(fragment: Buffer, seconds: number, timescales: Map<number, number>): Buffer {
  const shifted = Buffer.from(fragment);
  for (const track of find(shifted, 'moof/traf')) {
    const [header] = find(shifted, 'tfhd', track.body, track.end);
    const [time] = find(shifted, 'tfdt', track.body, track.end);
    if (!header || !time || shifted[time.body] !== 1) throw new Error('A fragment without a 64-bit time');
    const timescale = timescales.get(shifted.readUInt32BE(header.body + 4)) ?? 0;
    const ticks = shifted.readBigUInt64BE(time.body + 4) + BigInt(Math.round(seconds * timescale));
    shifted.writeBigUInt64BE(ticks, time.body + 4);
  }
  return shifted;
}

/** The header with the length of the whole file, which a player of a single file wants to know. */
export function withDuration(init: Buffer, seconds: number): Buffer {
  const copy = Buffer.from(init);
  const [movie] = find(copy, 'moov/mvhd');
  if (!movie || copy[movie.body] !== 0) throw new Error('A file without a 32-bit movie header');
  copy.writeUInt32BE(seconds * copy.readUInt32BE(movie.body + 12), movie.body + 16);
  return copy;
}
