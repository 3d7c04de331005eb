/** An announcement of earned points, for the points button. */
export interface PointsAnimation {
  /** Counts up, so that two equal gains play twice. */
  key: number;
  type: 'add-points' | 'multiply-bonus';
  text: string;
}
