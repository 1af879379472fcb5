/** Goals, feedback and learning. */
import { get, post, reads } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

export const learning = {
  ...reads({
    myGoals: '/goals/my-goals',
    myAppraisals: '/appraisals/my-appraisals',
    feedbackRequests: '/feedback-requests',
    feedbackAboutMe: '/feedback-about-me',
    learningCourses: '/learning/courses',
    myCertificates: '/learning/my-certificates',
    myTrainings: '/training/my-trainings',
  }),

  // A progress of 0 is sent as it is; only an empty note is left out.
  goalCheckin: (id: Id, progress_pct: number, note?: string) =>
    post(path`/goals/${id}/checkin`, { progress_pct, ...(note && { note }) }),
  // The feedback object is the body itself, whereas `quizAttempt` wraps its answers in a field.
  feedbackSubmit: (id: Id, feedback: object) =>
    post(path`/feedback-requests/${id}/submit`, feedback),
  courseEnroll: (id: Id) => post(path`/learning/courses/${id}/enroll`),
  courseProgress: (id: Id, pct: number) => post(path`/learning/courses/${id}/progress`, { pct }),
  // Without a course the parameter is dropped and the path is plain `/quizzes`.
  quizzes: (course_id?: Id) => get('/quizzes', { course_id }),
  quiz: (id: Id) => get(path`/quizzes/${id}`),
  quizAttempt: (id: Id, answers: unknown) => post(path`/quizzes/${id}/attempt`, { answers }),
};
