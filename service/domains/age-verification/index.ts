/*
 * Offers age verification through mutations, controls and the vendor's page. The app starts a
 * workflow, opens the address it gets back, and completes the workflow after an outcome was chosen
 * there. A pass makes the person verified in that world. From then on the policy resolvers open
 * the age gate for them, and asksForAge no longer asks because of it.
 */
import { send, sendPage } from '../../http';
import type { Domain, GraphQLRequest } from '../../part';
import { requireUser, type World, type WorldClip, type WorldStream, type WorldUser } from '../../world';
import { VENDOR_PATH, vendorPage } from './vendor-page';
import { completeWorkflow, forgetVerifications, isVerified, startWorkflow, verify } from './workflows';

const AGE_GATE = 'CONTENT_GATE_TYPE_AGE_VERIFICATION_AND_REGION';

interface Policy {
  contentGateProperties?: { contentGate: string };
}

/**
 * Both halves matter. A verified viewer still meets a gate of another kind, and a policy without a
 * gate isn't lifted, so its sign post stays as it is.
 */
const isLifted = (policy: Policy, { world, viewer }: Pick<GraphQLRequest, 'world' | 'viewer'>) =>
  policy.contentGateProperties?.contentGate === AGE_GATE && isVerified(world, viewer);

/** Whether the viewer must tell or prove their age first. What plays by itself, as in a feed, has to leave it out. */
export function asksForAge(
  world: World,
  viewer: WorldUser | null,
  channel: WorldUser,
  item: WorldStream | WorldClip,
): boolean {
  const policy = item.contentClassificationLabelPolicyProperties as Policy;
  const ads = channel.adProperties as { requiredAge: number } | undefined;
  const needsCheck = policy.contentGateProperties?.contentGate === AGE_GATE;
  // An age required by the channel's ads asks even a verified viewer, since verification lifts
  // only the gate. With a required age of 18 the result is always true; with 0 or none, it is true
  // only for an age gate and a viewer who isn't verified.
  return Boolean(ads?.requiredAge) || (needsCheck && !isLifted(policy, { world, viewer }));
}

/**
 * Served under an address that ends in ".png". The content type sent with it is what marks it as
 * SVG.
 */
const FAILED_SCAN = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120" fill="none" stroke="#9b7bf0"
 stroke-width="6" stroke-linecap="round"><path d="M10 34V10h24M86 10h24v24M110 86v24H86M34 110H10V86"/>
<circle cx="60" cy="60" r="32"/><path d="M49 52v3M71 52v3M49 75q11-9 22 0"/></svg>`;

export const ageVerification: Domain = {
  title: 'Age verification',
  resolvers: {
    Mutation: {
      startAgeVerification(_source, _args, { service, world, viewer }) {
        const id = startWorkflow(world, viewer);
        // The path ends in a slash, so the id becomes the last part of the address, where
        // vendorPage cuts it off again.
        const vendorProvidedIFrameURL = service.origin() + VENDOR_PATH + id;
        return { vendorWorkflow: { vendor: 'K_ID', vendorWorkflowID: id, vendorProvidedIFrameURL } };
      },
      completeAgeVerification(_source, { input }, { world, viewer }) {
        const code = completeWorkflow(world, viewer, input.vendorWorkflow.vendorWorkflowID);
        // A pass gives null, which "&&" hands on, so "error" is then null. A failed scan gives an
        // object with the code "AGE_VERIFICATION_FAILED".
        return { error: code && { code } };
      },
    },
    ContentClassificationLabelPolicyProperties: {
      // The stored policy stays untouched and the answer is worked out for each request. The same
      // stream can thus be open to one viewer and gated for another, and the gate is back once
      // verifications are forgotten.
      contentGateProperties: (policy, _args, request) =>
        isLifted(policy, request) ? { contentGate: 'CONTENT_GATE_TYPE_NONE' } : policy.contentGateProperties,
      // A viewer who has just proved their age isn't asked to accept mature content as well.
      signPostProperties: (policy, _args, request) =>
        isLifted(policy, request)
          ? { ...policy.signPostProperties, signPost: 'SIGN_POST_TYPE_NONE' }
          : policy.signPostProperties,
    },
  },
  controls: {
    'age-check': {
      about: 'Somebody verifies their age elsewhere, such as on the web site.',
      example: { login: 'me' },
      // Marks the user as verified directly, without a workflow. Signed-out visitors have no
      // login, so this can't cover them.
      run: ({ login }, { world }) => verify(world, requireUser(world, login)),
    },
    'forget-age-checks': {
      about: 'Everybody has to verify their age again.',
      run: (_input, { world }) => forgetVerifications(world),
    },
  },
  pages: {
    [VENDOR_PATH]: vendorPage,
    '/help/s/contact-support': ({ response }) =>
      sendPage(response, 'Customer support', '<p>Viewers file a support ticket here.</p>'),
    '/dravenne-static-assets/age-verification-error.png': ({ response }) =>
      send(response, 200, 'image/svg+xml', FAILED_SCAN),
  },
  thingsToTry: [
    {
      title: 'Verify your age',
      hint: '"Pass" plays the stream. "Fail" signs you out when you close the page.',
      channel: 'nightowl_nic',
      before: [['forget-age-checks']],
    },
  ],
};
