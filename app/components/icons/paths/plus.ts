/**
 * One outline traces both strokes, because two overlapping bars would leave a hole at the centre.
 */
export const PLUS = ['M11 20a1 1 0 1 0 2 0v-7h7a1 1 0 1 0 0-2h-7V4a1 1 0 1 0-2 0v7H4a1 1 0 1 0 0 2h7z'];
