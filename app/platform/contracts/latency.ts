/** Times named page loads. Callers use no result. */
export interface PageLatency {
  startPageLoad(pageName: string): void;
  reportInteractive(pageName: string): void;
  mark(pageName: string, label: string): void;
}

/** One GraphQL timing, handed from the GraphQL client to the latency measurements. */
export interface ApiQueryMetric {
  operationName: string;
  executionTime: number;
  requestTime: number;
  /** When the query started, in epoch milliseconds. */
  startTime: number;
  cached: boolean;
  correlationId: string;
}
