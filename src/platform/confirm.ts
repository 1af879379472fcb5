import { showAlert } from './alerts';

interface Choices {
  yes: string;
  no?: string;
  destructive?: boolean;
  /** For a `no` that deletes something: the alert can't be dismissed. */
  mustChoose?: boolean;
}

/** A yes-or-no alert; dismissing it resolves to false. */
export const confirm = (
  title: string,
  message: string,
  { yes, no = 'Cancel', destructive = false, mustChoose = false }: Choices,
) =>
  new Promise<boolean>((resolve) => {
    showAlert(title, message, [
      { text: no, style: mustChoose ? 'default' : 'cancel', onPress: () => resolve(false) },
      { text: yes, style: destructive ? 'destructive' : 'default', onPress: () => resolve(true) },
    ]);
  });
