export { markRewardsSeen, useDropEarnedCalloutService } from './service';
