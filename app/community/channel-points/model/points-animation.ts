/** An announcement of earned points, for the points button. */
export interface PointsAnimation {
  /** Increases with each announcement, so that two equal gains play twice. */
  key: number;
  type: 'add-points' | 'multiply-bonus';
  text: string;
}
