import type { StageSlots } from '../contracts';
import { HoistedLowerTray } from '../layout';

/** What features mount around the player. The elements are constant, so a stage that renders again skips them. */
export const STAGE_SLOTS: StageSlots = {
  lowerTray: <HoistedLowerTray target="stage-strip" />,
};
