/** The app that an enrolment belongs to: the shop (`qv`) or one of the staff portals. */
export const NAMESPACES = ['qv', 'erp', 'hrm', 'rider'] as const;
export type Namespace = (typeof NAMESPACES)[number];

export const sameEmail = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();
