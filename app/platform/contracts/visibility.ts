/** Tells whether the viewer can see the app, or one surface of it. */
export interface VisibilitySource {
  getIsVisible(): boolean;
  /** Returns an unsubscribe function. */
  subscribe(listener: (isVisible: boolean) => void): () => void;
}
