/*
 * Lays out buttons, text fields and selection controls as three groups in a fragment, so that the
 * parent's layout places each group by itself. Buttons either run a sample action or have no
 * handler and just show a look. Controls that need a value from outside are bound to local state
 * in their own group, with starting values chosen from their own options. Nothing is submitted or
 * passed up, and the state is lost on unmount.
 */
import { useState } from 'react';

import { Group, State } from './Group';
import { slowAction } from './slowAction';
import { ActionButton } from '../buttons/ActionButton';
import { GradientButton, OutlineButton } from '../buttons/GradientButton';
import { IconButton } from '../buttons/IconButton';
import { Chip, Chips } from '../forms/Chip';
import { CheckRow, Field, PasswordField, SearchField } from '../forms/Field';
import { Segmented } from '../forms/Segmented';
import { SelectSheet } from '../forms/SelectSheet';
import { SwitchRow } from '../forms/SwitchRow';
import { HStack } from '../layout/HStack';
import { View } from '../View';

/**
 * Makes a new rejected promise at each press. One shared promise, created when the module loads,
 * would be reported as an unhandled rejection before anyone pressed the button.
 */
const failingAction = () => Promise.reject(new Error('Request failed'));

/**
 * Each entry starts with the key that is stored in `metals`, followed by the label and a number.
 * `as const` keeps the entries as fixed tuples; without it they would widen to arrays of strings
 * and numbers mixed.
 */
const METALS = [
  ['yg', 'Yellow gold', 1240],
  ['wg', 'White gold', 860],
  ['pt', 'Platinum', 12],
] as const;
/**
 * `as const` keeps the keys as literal types, from which `Choices` derives the type 'new' | 'low'
 * | 'high' for the sheet's value.
 */
const SORTS = [
  { key: 'new', label: 'Newest' },
  { key: 'low', label: 'Price: low to high' },
  { key: 'high', label: 'Price: high to low' },
] as const;

/** Buttons, fields and selection controls. */
export function FormSection() {
  return (
    <>
      <Buttons />
      <Fields />
      <Choices />
    </>
  );
}

/**
 * Two actions cover both outcomes: `slowAction` for work that takes a while, and `failingAction`
 * for the delete button, which shows how a rejected press is handled. The busy and disabled
 * buttons have no `onPress`, as their look is the point.
 */
function Buttons() {
  return (
    <Group title="Buttons">
      <ActionButton title="Request a quotation" icon="document-text-outline" onPress={slowAction} />
      <ActionButton title="Busy" loading />
      <ActionButton title="Disabled" disabled />
      <ActionButton title="Delete the account" variant="danger" onPress={failingAction} />
      <ActionButton title="I already have an account" variant="outline" icon="person-outline" />
      <GradientButton title="Send the purchase order" onPress={slowAction} />
      <OutlineButton title="Save as a draft" />
      <HStack wrap gap={10}>
        <IconButton icon="heart-outline" label="Save" />
        <IconButton icon="share-social-outline" label="Share" variant="raised" />
        <IconButton icon="close" label="Close" variant="round" />
        <IconButton icon="heart" label="Saved" variant="round" selected color="#e11d48" />
        <IconButton icon="trash-outline" label="Remove" variant="raised" disabled />
      </HStack>
    </Group>
  );
}

/**
 * The search field and the check rows are controlled from here. The other fields get at most a
 * `defaultValue`, which sets just their first text, so what is typed later does not reach this
 * component.
 */
function Fields() {
  // Starts with text so that the search field is seen filled; clearing it shows the placeholder.
  const [text, setText] = useState('ring');
  // Holds the first check row, which starts ticked. `remember` holds the second, which starts
  // unticked and has a label long enough to test wrapping.
  const [agreed, setAgreed] = useState(true);
  const [remember, setRemember] = useState(false);
  return (
    <Group title="Fields">
      <Field icon="mail-outline" placeholder="Enter your email address" />
      <Field icon="call-outline" prefix="+91" placeholder="Enter your mobile number" />
      <Field icon="person-outline" defaultValue="Meera Shah" placeholder="Enter your full name" />
      <Field icon="mail-outline" defaultValue="meera@" placeholder="Email with a mistake" error />
      <PasswordField placeholder="Enter your password" defaultValue="secret" />
      <SearchField value={text} onChangeText={setText} placeholder="Search design code, ring…" />
      <Field multiline placeholder="A note for the workshop" style={{ minHeight: 72 }} />
      <CheckRow checked={agreed} onChange={setAgreed} label="Remember me" />
      <CheckRow
        checked={remember}
        onChange={setRemember}
        label="I have read what happens to my data, and I agree to the terms of the house"
      />
    </Group>
  );
}

function Choices() {
  // An array, because these chips are `multi`; the chips below them hold a single string. 'yg' has
  // to match a key in `METALS`.
  const [metals, setMetals] = useState<string[]>(['yg']);
  const [price, setPrice] = useState('');
  // Must be one of the keys in `segments`. The type is a plain string, so the compiler does not
  // notice when a key is renamed in one place only; the same goes for `view`.
  const [segment, setSegment] = useState('status');
  const [view, setView] = useState('grid');
  // Typed as string and cast to the key type where `SelectSheet` needs it. The cast hides a
  // mismatch, so renaming 'new' in `SORTS` means changing it here as well.
  const [sort, setSort] = useState<string>('new');
  // `onChange` stores the choice but does not close the sheet; that happens when `SelectSheet`
  // calls `onClose`.
  const [sorting, setSorting] = useState(false);
  const [on, setOn] = useState(true);
  const [off, setOff] = useState(false);
  return (
    <Group title="Choices">
      <State name="Several may be chosen">
        <Chips multi items={METALS} value={metals} onChange={setMetals} />
      </State>
      <State name="One is chosen">
        <Chips
          items={[
            ['', 'Any price'],
            ['low', 'Under 5,000'],
          ]}
          value={price}
          onChange={setPrice}
        />
      </State>
      <HStack wrap gap={10}>
        <Chip label="Rings" active />
        <Chip label="Earrings" />
      </HStack>
      <Segmented
        label="Orders"
        segments={[
          { key: 'status', label: 'Order status' },
          { key: 'production', label: 'Production' },
        ]}
        value={segment}
        onChange={setSegment}
      />
      <Segmented
        label="View"
        segments={[
          { key: 'grid', label: 'Grid', icon: 'grid-outline' },
          { key: 'list', label: 'List', icon: 'list-outline' },
          { key: 'rail', label: 'Rail', icon: 'albums-outline' },
        ]}
        value={view}
        onChange={setView}
      />
      <View>
        <SwitchRow
          label="Order updates"
          sub="A notification whenever a piece moves on in the workshop"
          value={on}
          onChange={setOn}
        />
        <SwitchRow label="Offers" value={off} onChange={setOff} />
        <SwitchRow label="Not for this account" value={false} onChange={setOff} disabled />
      </View>
      <OutlineButton title="Sort" icon="swap-vertical" onPress={() => setSorting(true)} />
      <SelectSheet
        visible={sorting}
        title="Sort by"
        options={SORTS}
        value={sort as (typeof SORTS)[number]['key']}
        onChange={setSort}
        onClose={() => setSorting(false)}
      />
    </Group>
  );
}
