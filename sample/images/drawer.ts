import { setPriority } from 'node:os';

import { draw, type Job } from './draw';

/** A process of its own that draws what it is sent, and makes way for everything else. */
setPriority(10);
process.on('disconnect', () => process.exit());
process.on('message', async (job: Job) => {
  const answer = await draw(job).then(
    (picture) => ({ picture }),
    (error: Error) => ({ failure: error.stack }),
  );
  process.send?.(answer);
});
