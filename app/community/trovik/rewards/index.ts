export { useTrovikRewardsService } from './service';
