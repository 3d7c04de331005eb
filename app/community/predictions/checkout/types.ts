import type { PredictionPayload } from '../model';
import type { NotLoadedProps } from '../views';

export interface PredictionCheckoutHostProps {
  visible: boolean;
  onClose(): void;
  onClosed?(): void;
  payload: PredictionPayload;
  /** Adds a "Hide" button, which closes the sheet and then calls this. */
  onHide?(): void;
}

export interface PredictionCheckoutSheetProps extends PredictionCheckoutHostProps {
  /** Called when a stake may have been booked. Its push may not get through. */
  onStaked(): void;
  /**
   * The state of the query that tells the viewer's own stake, while it has no answer. A push message can show the prediction
   * before. Until then the sheet takes no stake, or the repeat of a lost one would pass for a further one.
   */
  unreadStake?: NotLoadedProps;
  /** The viewer's points; 0 until they have loaded. */
  balance: number;
  /** True once the balance and the viewer's privilege are known. */
  balanceReady: boolean;
  pointName: string;
  pointsImageURL: string | null;
  isBroadcaster: boolean;
  isModerator: boolean;
}
