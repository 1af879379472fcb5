/** A screen setting is on unless it is 0, "0", false or whitespace. */
export const onOff = (value: unknown) => value == null || value === '' || Number(value) !== 0;
