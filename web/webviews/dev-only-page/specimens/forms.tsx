/*
 * Collects working examples of the form controls, keyed by component name. Most are uncontrolled
 * and start from default values, so the browser keeps what is typed. The code field and the
 * channel search hold their values in React state, because their status or results depend on each
 * keystroke.
 */
import { useState } from 'react';
import {
  ComboInput,
  FormGroup,
  FormHintComponent,
  Input,
  InputSize,
  LabeledControlRow,
  RangeInput,
  SearchInput,
  SearchWithResults,
  Select,
  TextArea,
} from '#web/core-ui/forms';
import { SourceIconCopy, SourceIconLock } from '#web/core-ui/icons';
import { type Specimens, Stack } from '../specimen';

/**
 * The values double as React keys, labels and placeholders in the examples below.
 */
const SIZES = Object.values(InputSize);
/**
 * Built once when the module loads and reused by each select. An option without a value attribute
 * submits its text, so the name is the value too.
 */
const COUNTRIES = ['Portugal', 'Norway', 'Japan'].map((name) => <option key={name}>{name}</option>);

function CodeField() {
  const [code, setCode] = useState('12');
  // Length alone decides, so the initial "12" shows the error and a sixth character turns it into
  // success. The input's maxLength stops typing beyond that.
  const complete = code.length === 6;
  return (
    <FormGroup
      label="Code"
      status={complete ? 'success' : 'error'}
      hint={complete ? 'That looks right.' : 'The code has six digits.'}
    >
      <Input
        inputMode="numeric"
        maxLength={6}
        value={code}
        onChange={(event) => setCode(event.target.value)}
      />
    </FormGroup>
  );
}

const CHANNELS = ['orla', 'orbit_cooks', 'marrow', 'nora_plays', 'torvald', 'wren'];

function ChannelSearch() {
  const [query, setQuery] = useState('');
  // Kept apart from the query, so the balloon can be closed while the typed text stays.
  const [open, setOpen] = useState(false);
  // The query is lowercased to match the lowercase logins, anywhere in the name: "or" finds orla,
  // orbit_cooks, nora_plays and torvald. Results are plain strings, so String serves as both key
  // and renderer, and choosing one puts it in the field.
  return (
    <SearchWithResults
      placeholder="Type “or”"
      value={query}
      onChange={({ target }) => {
        setQuery(target.value);
        // An empty query would match all the channels, since every string includes the empty one,
        // so the balloon is closed instead. The focus handler applies the same rule.
        setOpen(target.value !== '');
      }}
      onFocus={() => setOpen(query !== '')}
      showBalloon={open}
      onRequestClose={() => setOpen(false)}
      results={CHANNELS.filter((login) => login.includes(query.toLowerCase()))}
      getResultKey={String}
      renderResult={String}
      onOptionClick={setQuery}
    />
  );
}

export default {
  // The sizes come first, followed by a labelled password field, the live code field, a disabled
  // input and the search input.
  Input: () => (
    <Stack>
      {SIZES.map((size) => (
        <Input key={size} size={size} aria-label={size} placeholder={size} />
      ))}
      <FormGroup label="Password" hint="At least eight characters." required>
        <Input type="password" icon={SourceIconLock} iconRight defaultValue="a secret" onFocusSelectContent />
      </FormGroup>
      <CodeField />
      <Input aria-label="Disabled" icon={SourceIconLock} defaultValue="Disabled" disabled />
      <SearchInput placeholder="Search channels" />
    </Stack>
  ),
  SearchWithResults: ChannelSearch,
  TextArea: () => (
    <Stack>
      <FormGroup label="What happened?" showCharacterCount={{ maxLength: 140 }}>
        <TextArea rows={3} placeholder="Tell us more" />
      </FormGroup>
      <TextArea aria-label="With an error" size="small" error noResize defaultValue="With an error" />
    </Stack>
  ),
  // One loop covers the states as well: the small select is disabled and the large one shows an
  // error.
  Select: () => (
    <Stack>
      {SIZES.map((size) => (
        <Select
          key={size}
          size={size}
          aria-label="Country"
          disabled={size === 'small'}
          error={size === 'large'}
        >
          {COUNTRIES}
        </Select>
      ))}
    </Stack>
  ),
  // The first value is fixed and has no change handler, which is why it is marked read-only. The
  // second can be typed in, and its button has text instead of an icon.
  ComboInput: () => (
    <Stack>
      <ComboInput
        size="small"
        aria-label="Link"
        readOnly
        value="/orla/clips"
        buttonProps={{ icon: SourceIconCopy, type: 'secondary', 'aria-label': 'Copy' }}
      />
      <ComboInput aria-label="Term" placeholder="A term to block" buttonProps={{ children: 'Add' }} />
    </Stack>
  ),
  // The two radio rows share the name "reason", which makes them one group: choosing one clears
  // the other. The checkboxes and toggles are independent.
  LabeledControlRow: () => (
    <div>
      <LabeledControlRow type="radio" name="reason" hint="Repeated or unwanted messages" defaultChecked>
        Spam
      </LabeledControlRow>
      <LabeledControlRow type="radio" name="reason">
        Something else
      </LabeledControlRow>
      <LabeledControlRow type="checkbox" defaultChecked>
        Also block this chatter
      </LabeledControlRow>
      <LabeledControlRow type="checkbox" disabled>
        Disabled
      </LabeledControlRow>
      <LabeledControlRow type="toggle" hint="Chatters wait between two messages" defaultChecked>
        Slow mode
      </LabeledControlRow>
      <LabeledControlRow type="toggle">Emotes only</LabeledControlRow>
    </div>
  ),
  // The level runs from 0 to 4 and starts at 1, so the handle begins a quarter of the way along.
  RangeInput: () => (
    <FormGroup label="Level">
      <RangeInput min={0} max={4} defaultValue={1} />
    </FormGroup>
  ),
  // The first hint leaves out the status, showing the neutral look beside the three with one.
  FormHintComponent: () => (
    <Stack>
      <FormHintComponent hint="Only moderators see this." />
      <FormHintComponent hint="That name is free." status="success" />
      <FormHintComponent hint="This applies to everyone in chat." status="warning" />
      <FormHintComponent hint="That code is wrong." status="error" />
    </Stack>
  ),
} satisfies Specimens;
