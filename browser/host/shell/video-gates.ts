import { button, element } from '../../element';
import { localised } from './texts';

/** The app has these texts too. */
const messages = {
  closed: { id: 'Gates.age', defaultMessage: 'Not available to you' },
  mature: { id: 'Gates.mature', defaultMessage: 'Intended for certain audiences' },
  accept: { id: 'Gates.matureAccept', defaultMessage: 'Start watching' },
  dateOfBirth: {
    id: 'Gates.dateOfBirth',
    defaultMessage: 'You must be {requiredAge} to view this content. Please enter your date of birth.',
  },
  tooYoung: {
    id: 'Gates.tooYoung',
    defaultMessage: 'Sorry, you must be over the age of {requiredAge} to view this content.',
  },
  submit: { id: 'Gates.submit', defaultMessage: 'Submit' },
};

/** What decides who may watch a video. The service answers it for the signed-in viewer. */
export const GATE_FIELDS = `owner { adProperties { requiredAge } }
  contentClassificationLabelPolicyProperties {
    contentGateProperties { contentGate } signPostProperties { signPost }
  }`;

export interface GatedVideo {
  owner: { adProperties: { requiredAge: number } | null } | null;
  contentClassificationLabelPolicyProperties: {
    contentGateProperties: { contentGate: string } | null;
    signPostProperties: { signPost: string } | null;
  } | null;
}

/** Shows one question. It calls `pass` once the viewer may go on. */
type Question = (pass: () => void) => Node[];

const askConsent: Question = (pass) => [
  element('p', {}, localised(messages.mature)),
  button(pass, localised(messages.accept)),
];

function askAge(requiredAge: number): Question {
  return (pass) => {
    const text = element('span', { role: 'status' }, localised(messages.dateOfBirth, { requiredAge }));
    const input = element('input', { type: 'date' });
    const submit = () => {
      const comesOfAge = input.valueAsDate;
      if (!comesOfAge) return;
      comesOfAge.setUTCFullYear(comesOfAge.getUTCFullYear() + requiredAge);
      if (comesOfAge.getTime() <= Date.now()) pass();
      else text.replaceChildren(localised(messages.tooYoung, { requiredAge }));
    };
    return [element('label', {}, text, input), button(submit, localised(messages.submit))];
  };
}

/** Puts into `body` what the viewer must answer first, one question after the other, and then what `start` makes. */
export function showBehindGates(video: GatedVideo, body: HTMLElement, start: () => Node[]): Node[] {
  const policy = video.contentClassificationLabelPolicyProperties;
  const contentGate = policy?.contentGateProperties?.contentGate ?? 'CONTENT_GATE_TYPE_NONE';
  const requiredAge = video.owner?.adProperties?.requiredAge ?? 0;
  const questions: Question[] = [];
  // The app can verify an age, and set the viewer's own limit aside. This player only keeps such a video closed.
  if (contentGate !== 'CONTENT_GATE_TYPE_NONE') questions.push(() => [localised(messages.closed)]);
  if (policy?.signPostProperties?.signPost === 'SIGN_POST_TYPE_MATURE') questions.push(askConsent);
  if (requiredAge > 0) questions.push(askAge(requiredAge));

  function next(): Node[] {
    const question = questions.shift();
    if (!question) return start();
    const gate = element(
      'div',
      { className: 'shell-page-note' },
      ...question(() => body.replaceChildren(...next())),
    );
    gate.dataset.testid = 'host-video-gate';
    return [gate];
  }
  return next();
}
