/** Tells whether the viewer can see the app, or one surface of it. */
export interface VisibilitySource {
  getIsVisible(): boolean;
  /** Gives the function that ends the subscription. */
  subscribe(listener: (isVisible: boolean) => void): () => void;
}
