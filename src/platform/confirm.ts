import { showAlert } from './alerts';

/** A yes-or-no alert; dismissing it resolves to false. */
export const confirm = (
  title: string,
  message: string,
  { yes, no = 'Cancel', destructive = false }: { yes: string; no?: string; destructive?: boolean },
) =>
  new Promise<boolean>((resolve) => {
    showAlert(title, message, [
      { text: no, style: 'cancel', onPress: () => resolve(false) },
      { text: yes, style: destructive ? 'destructive' : 'default', onPress: () => resolve(true) },
    ]);
  });
