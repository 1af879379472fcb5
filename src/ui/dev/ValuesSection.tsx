/*
 * Shows date fields, steppers, a progress bar and avatars, with local state so that the inputs
 * respond. The two dates are each other's limit: the start date is the minimum of the end date,
 * which in turn is the maximum of the start date.
 */
import { useState } from 'react';

import { Group, State } from './Group';
import { ProgressBar } from '../feedback/ProgressBar';
import { DateField } from '../forms/DateField';
import { Stepper } from '../forms/Stepper';
import { HStack } from '../layout/HStack';
import { Avatar } from '../media/Avatar';

/** Dates, quantities, progress and avatars. */
export function ValuesSection() {
  const [from, setFrom] = useState('2026-09-05');
  const [to, setTo] = useState('');
  // Drives the first stepper and the bar, which takes a fraction: 2 of 5 fills 0.4. The disabled
  // stepper stays at 12.
  const [quantity, setQuantity] = useState(2);
  return (
    <Group title="Dates, quantities, avatars">
      <State name="Each date limits the other">
        <DateField label="From date" value={from} onChangeText={setFrom} max={to} />
        <DateField label="To date" value={to} onChangeText={setTo} min={from} />
      </State>
      <HStack gap={12} wrap>
        <Stepper value={quantity} onChange={setQuantity} />
        <Stepper value={12} onChange={setQuantity} label="reserved quantity" disabled />
      </HStack>
      <ProgressBar label="Quantity" value={quantity / 5} />
      <State name="Initial, empty name, no name">
        <HStack gap={12} wrap>
          <Avatar name="Meera Shah" />
          <Avatar name="" size={36} />
          <Avatar size={64} />
        </HStack>
      </State>
    </Group>
  );
}
