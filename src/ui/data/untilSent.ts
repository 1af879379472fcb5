import { sameUser } from '@/context/session/session';
import { confirm } from '@/platform/confirm';

/**
 * For a photo or recording, which exists nowhere else: after a failure it can be sent again. `send`
 * resolves to what went wrong. Resolves to false once the user gives it up or somebody else has
 * signed in, who must neither see nor send it.
 */
export async function untilSent(
  send: () => Promise<{ title: string; message: string } | null>,
): Promise<boolean> {
  const isSameUser = sameUser();
  const choices = { yes: 'Try again', no: 'Discard', mustChoose: true };
  for (;;) {
    const problem = await send();
    if (!isSameUser()) return false;
    if (!problem) return true;
    if (!(await confirm(problem.title, problem.message, choices)) || !isSameUser()) return false;
  }
}
