/*
 * Exercises separate parts of checkout: loading the payment script, reporting a critical failure,
 * reading an order by its receipt and naming multi-month lengths. The two wrapped components near
 * the top get their props from a context, so they must be drawn inside the matching provider, as
 * Checkout does.
 */
import { useState } from 'react';
import { FormGroup, Input } from '#web/core-ui/forms';
import {
  AURIX_SUB_PURCHASE_QUERY,
  type OneClickCriticalFailureContextValue,
  OneClickCriticalFailureProvider,
  RecurlyProvider,
  toMultiMonthLength,
  withOneClickCriticalFailureContext,
  withRecurlyContext,
} from '#web/features/commerce';
import { pageCore, pageLogger } from '#web/platform';
import { Action, Section, Value } from '../../scene';

/**
 * Maps the context value to the name and value props that Value expects.
 */
const ScriptState = withRecurlyContext((value) => ({ name: 'payment script', value: value as unknown }))(
  Value,
);

/**
 * Passes the context value on unchanged as props. The optional call makes the button do nothing if
 * the context has no emitter.
 */
const CriticalFailure = withOneClickCriticalFailureContext((value) => value)(
  ({ emitOneClickCriticalDataFailureEvent }: OneClickCriticalFailureContextValue) => (
    <Action label="Report a critical failure" run={() => emitOneClickCriticalDataFailureEvent?.()} />
  ),
);

const reportCriticalFailure = () =>
  pageLogger.errorAndReport(new Error('Checkout data is missing'), 'One-click checkout failed');

/**
 * An empty ID still sends the query, but with includeOrder false. 'network-only' asks the server
 * on every press.
 */
async function readOrder(purchaseOrderID: string) {
  const variables = { purchaseOrderID, includeOrder: purchaseOrderID !== '' };
  const { data } = await pageCore.graphql.query({
    query: AURIX_SUB_PURCHASE_QUERY,
    variables,
    fetchPolicy: 'network-only',
  });
  return data?.currentUser;
}

export function Checkout() {
  // Zero means the provider isn't mounted yet. Each press changes its key, so the provider is
  // thrown away and mounted again.
  const [loads, setLoads] = useState(0);
  const [receipt, setReceipt] = useState('');
  return (
    <Section title="Checkout">
      <Action label="Load the script" run={() => setLoads(loads + 1)} />
      {loads > 0 && (
        <RecurlyProvider key={loads}>
          <ScriptState />
        </RecurlyProvider>
      )}
      <OneClickCriticalFailureProvider emitOneClickCriticalDataFailureEvent={reportCriticalFailure}>
        <CriticalFailure />
      </OneClickCriticalFailureProvider>
      <FormGroup label="Receipt of a purchase">
        <Input value={receipt} onChange={(event) => setReceipt(event.target.value)} />
      </FormGroup>
      <Action label="Read the order" run={() => readOrder(receipt)} />
      <Value
        name="lengths of 0, 3, 6 and 12 months"
        value={[0, 3, 6, 12].map(toMultiMonthLength).join(', ')}
      />
    </Section>
  );
}
