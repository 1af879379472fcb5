import { useState } from 'react';

import { useTheme } from '@/theme/current';

import { Group, State } from './Group';
import { ProgressBar } from '../feedback/ProgressBar';
import { DateField } from '../forms/DateField';
import { Stepper } from '../forms/Stepper';
import { HStack } from '../layout/HStack';
import { Avatar } from '../media/Avatar';

/** Dates, quantities, progress and avatars. */
export function ValuesSection() {
  const { success, warn } = useTheme();
  const [from, setFrom] = useState('2026-09-05');
  const [to, setTo] = useState('');
  const [quantity, setQuantity] = useState(2);
  return (
    <Group title="Dates, quantities, avatars">
      <State name="Each date limits the other">
        <DateField label="From date" value={from} onChangeText={setFrom} max={to} clearable />
        <DateField label="To date" value={to} onChangeText={setTo} min={from} clearable />
      </State>
      <HStack gap={12} wrap>
        <Stepper value={quantity} onChange={setQuantity} max={5} />
        <Stepper value={12} onChange={setQuantity} label="reserved quantity" disabled />
      </HStack>
      <ProgressBar label="Quantity" value={quantity / 5} />
      <ProgressBar
        label="Dispatched"
        value={0.5}
        segments={[
          { value: 0.5, color: success },
          { value: 0.2, color: warn },
        ]}
      />
      <State name="Initial, initials, failed photo, empty name, no name">
        <HStack gap={12} wrap>
          <Avatar name="Meera Shah" />
          <Avatar name="Meera Shah" letters={2} />
          <Avatar name="Ravi Mehta" uri="/sample/none.jpg" />
          <Avatar name="" size={36} />
          <Avatar size={64} />
        </HStack>
      </State>
    </Group>
  );
}
