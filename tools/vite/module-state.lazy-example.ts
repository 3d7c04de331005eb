import { join } from './module-state.example';

join('lazy');
