/** A switch that the firm sets for a page is on until it is given as 0, "0", false or blanks. */
export const onOff = (value: unknown) => value == null || value === '' || Number(value) !== 0;
