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
   * How the viewer's own stake is being read, until it is known: a card can show a prediction before. Without it, the repeat
   * of a lost stake would pass for a further one.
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
