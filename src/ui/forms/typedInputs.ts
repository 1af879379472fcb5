import { createContext, use, useEffect, useState } from 'react';

import { dismissKeyboard } from '../keyboard';

/** The inputs of the surrounding sheet or dialog that hold text typed by the user. */
const TypedInputsContext = createContext<Set<object> | null>(null);
export const TypedInputs = TypedInputsContext.Provider;

/**
 * Closes a form only while nothing has been typed into it. For gestures that are easily made by
 * accident, such as a tap on the backdrop. Needs `TypedInputs` around the form.
 */
export function useCloseUnlessTyped(onClose: () => void, keepsText = false) {
  const [typedInputs] = useState(() => new Set<object>());
  const closeUnlessTyped = () => (typedInputs.size && !keepsText ? dismissKeyboard() : onClose());
  return { typedInputs, closeUnlessTyped };
}

/** Called by an input on each change by the user; an input that was emptied no longer counts. */
export function useTypedInput(value: string | undefined) {
  const typedInputs = use(TypedInputsContext);
  const [input] = useState(() => ({}));
  const isEmpty = value === '';
  useEffect(() => {
    if (isEmpty) typedInputs?.delete(input);
  }, [isEmpty, typedInputs, input]);
  useEffect(() => () => void typedInputs?.delete(input), [typedInputs, input]);
  return () => void typedInputs?.add(input);
}
