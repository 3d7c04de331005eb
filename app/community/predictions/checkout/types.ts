import type { PredictionPayload } from '../model';

export interface PredictionCheckoutHostProps {
  visible: boolean;
  onClose(): void;
  onClosed?(): void;
  payload: PredictionPayload;
  /** Adds a "Hide" button, which closes the sheet and then calls this. */
  onHide?(): void;
}

export interface PredictionCheckoutSheetProps extends PredictionCheckoutHostProps {
  /** 0 until the balance has arrived. */
  balance: number;
  /** The balance and the viewer's privilege are settled. */
  balanceReady: boolean;
  pointName: string;
  pointsImageURL: string | null;
  isBroadcaster: boolean;
  isModerator: boolean;
}
