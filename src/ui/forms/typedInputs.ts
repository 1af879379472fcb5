import { createContext, use, useEffect, useState } from 'react';

import { dismissKeyboard } from '../keyboard';

/** The inputs around which a sheet or dialog closes, as far as the user has typed into them. */
const TypedInputsContext = createContext<Set<object> | null>(null);
export const TypedInputs = TypedInputsContext.Provider;

/**
 * For a tap beside a form or a swipe on its title, which are easily made by mistake: closes the form
 * only while nothing has been typed into it. Goes with a `TypedInputs` around the form.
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
