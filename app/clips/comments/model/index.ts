export * from './comment';
export * from './documents';
export * from './eligibility';
