import { createCounter, join } from './module-state.example';

join('lazy');

export const count = createCounter();
