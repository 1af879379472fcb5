import { useDeferredValue, useState, type ReactElement, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Group } from '../a11y/Group';
import { ActionButton } from '../buttons/ActionButton';

/** Mounts the lower part of a long page after its top has been painted. */
export function BelowFold({ children }: { children: ReactNode }) {
  // React renders again after the first frame, in slices that let touches through.
  return useDeferredValue(true, false) ? children : null;
}

interface FirstRowsProps<Row> {
  /** Names the list, so that screen readers say of what the button shows more. */
  name: string;
  rows: readonly Row[];
  /** How many show in the first frame; the others of the first step come after it. */
  count?: number;
  /** How many show before "Show more", and how many more with each tap on it. */
  step?: number;
  /** When it changes, the list starts again with its first step. */
  filter?: string;
  /** One of the rows, such as the one that a link names, that shows wherever it lies. */
  linked?: Row;
  /** Applies to "Show more". */
  buttonStyle?: StyleProp<ViewStyle>;
  /** Renders a row, with its key. */
  children: (row: Row, index: number) => ReactElement;
}

/** The rows of a list that isn't virtualised, as many as the user asks for. */
export function FirstRows<Row>({
  name,
  rows,
  count = 8,
  step = 100,
  filter,
  linked,
  buttonStyle,
  children: render,
}: FirstRowsProps<Row>) {
  const [limit, setLimit] = useState(step);
  const [shownFilter, setShownFilter] = useState(filter);
  if (filter !== shownFilter) {
    setShownFilter(filter);
    setLimit(step);
  }
  const shown = Math.min(limit, useDeferredValue(limit, count));

  const elements = rows.slice(0, shown).map(render);
  const linkedIndex = linked === undefined ? -1 : rows.indexOf(linked);
  const linkedBelow = linkedIndex >= shown;
  const left = rows.length - elements.length - Number(linkedBelow);
  if (left > 0 && shown >= step) {
    elements.push(
      // With a new button each time, keyboard focus goes on with the first new row, not below them.
      <Group
        key={`more ${shown}`}
        name={name}
        style={[linkedBelow && styles.aboveLinked, buttonStyle]}
      >
        <ActionButton
          variant="outline"
          title={`Show more (${left} left)`}
          onPress={() => setLimit(shown + step)}
        />
      </Group>,
    );
  }
  if (linkedBelow) elements.push(render(rows[linkedIndex]!, linkedIndex));
  return elements;
}

const styles = StyleSheet.create({ aboveLinked: { marginBottom: 10 } });
