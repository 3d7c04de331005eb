export * from './in-sheet-overlay';
