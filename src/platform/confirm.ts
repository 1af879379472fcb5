import { showAlert } from './alerts';

/** Asks a yes-or-no question; leaving it unanswered is a no. */
export const confirm = (
  title: string,
  message: string,
  { yes, no = 'Cancel', destructive = false }: { yes: string; no?: string; destructive?: boolean },
) =>
  new Promise<boolean>((answer) => {
    showAlert(title, message, [
      { text: no, style: 'cancel', onPress: () => answer(false) },
      { text: yes, style: destructive ? 'destructive' : 'default', onPress: () => answer(true) },
    ]);
  });
