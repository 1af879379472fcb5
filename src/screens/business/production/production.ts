import {
  asFlag,
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  numbers,
  texts,
  type Fields,
} from '@/net/reading';

function readJob(value: unknown) {
  const job = asRecord(value);
  return {
    ...texts(job, 'id', 'job_no', 'design', 'status', 'stage', 'po_no', 'note'),
    ...texts(job, 'category', 'karat', 'color', 'size', 'qty'),
    ...texts(job, 'order_date', 'due_date', 'days_in_production'),
    ...numbers(job, 'due_in_days'),
    photos: asList(job.photos, (photo) => asText(photo) || null),
  };
}
export type ProductionJob = ReturnType<typeof readJob>;

export const readProduction = (response: Fields) => ({
  jobs: asList(response.jobs, readJob),
  total: asNumber(response.total, null),
  pages: asNumber(response.pages),
});

export const isLate = (job: ProductionJob) => job.due_in_days < 0;

export const jobCounts = (jobs: readonly ProductionJob[]) => ({
  inProduction: jobs.filter(({ status }) => /production/i.test(status)).length,
  pastDue: jobs.filter((job) => isLate(job) && !/complet|deliver/i.test(job.status)).length,
});

const readStage = (value: unknown) => ({
  ...texts(value, 'stage', 'started', 'completed'),
  done: asFlag(asRecord(value).done),
});
export type JobStage = ReturnType<typeof readStage>;
export const readStages = (response: Fields) => asList(response.stages, readStage);

const readCadFile = (value: unknown) => ({
  id: asId(asRecord(value).id),
  ...texts(value, 'design', 'name', 'job_no', 'at', 'url', 'mime', 'decision'),
});
export type CadFile = ReturnType<typeof readCadFile>;
export const readPendingCad = (response: Fields) =>
  asList(response.files, readCadFile).filter(({ decision }) => decision === 'pending');
