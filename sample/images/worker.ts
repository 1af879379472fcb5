import { setPriority } from 'node:os';

import { draw, type Job } from './draw';

/** A low-priority child process that renders the jobs it is sent. */
setPriority(10);
process.on('disconnect', () => process.exit());
process.on('message', async (job: Job) => {
  const answer = await draw(job).then(
    (image) => ({ image }),
    (error: Error) => ({ failure: error.stack }),
  );
  // Without a callback, a parent that has exited meanwhile is an uncaught EPIPE.
  process.send?.(answer, () => undefined);
});
