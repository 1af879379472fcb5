/** Keeps a name from leading out of its folder. */
export const plainName = (name: string) => name.replace(/[/\\]+|^\.+$/g, '_');
