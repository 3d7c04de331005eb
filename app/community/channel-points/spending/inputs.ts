interface Purchase {
  channelID: string;
  cost: number;
  transactionID: string;
}

interface CustomRewardPurchase extends Purchase {
  rewardID: string;
  title: string;
  prompt?: string | null;
  pricingType?: string | null;
  zibsCost?: number | null;
  textInput?: string;
}

export function buildRedeemCustomRewardInput(purchase: CustomRewardPurchase) {
  const { channelID, rewardID, cost, title, transactionID, zibsCost } = purchase;
  const pricingType = purchase.pricingType ?? 'POINTS';
  const textInput = purchase.textInput?.trim();
  return {
    channelID,
    rewardID,
    cost,
    title,
    transactionID,
    prompt: purchase.prompt ?? null,
    pricingType,
    ...(textInput && { textInput }),
    ...(pricingType === 'ZIBS' && zibsCost != null && { zibsCost }),
  };
}

export const buildUnlockRandomEmoteInput = ({ channelID, cost, transactionID }: Purchase) => ({
  channelID,
  cost,
  transactionID,
});

export function buildUnlockChosenEmoteInput(purchase: Purchase & { emoteID: string }) {
  const { channelID, cost, emoteID, transactionID } = purchase;
  return { channelID, cost, emoteID, transactionID };
}

export function buildSendHighlightedMessageInput(purchase: Purchase & { message: string }) {
  const { channelID, cost, message, transactionID } = purchase;
  return { channelID, cost, message, transactionID };
}

export const buildSendSubsOnlyMessageInput = buildSendHighlightedMessageInput;
