import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { isUnanswered } from '../../core/request/request-error';
import { mutate } from '../../core/store/use-query';
import { Upload } from '../../ui/files/upload';
import { Id } from '../services/homework-records';
import { OwnHomework, homeworkApi } from './homework-api';

/**
 * Creates a learner's own homework, sends the form's files and releases it. One for each opened form: when that is left
 * meanwhile, nothing stays of the homework.
 */
export function useCreateHomeworkWithAttachments(upload: Upload): (values: OwnHomework) => Promise<void> {
  const destroyRef = inject(DestroyRef);
  destroyRef.onDestroy(() => upload.stop());
  let unfinished: Id | null = null;

  /** A learner can neither update a homework nor take a half-sent file back, so each try starts afresh. */
  async function discard(): Promise<void> {
    try {
      if (unfinished !== null) await mutate(homeworkApi.deleteHomework, { homework_id: unfinished });
    } catch (failure) {
      if (upload.mayBeReleased && isUnanswered(failure)) throw failure;
      reportFault(failure);
    }
    unfinished = null;
  }

  async function create(values: OwnHomework): Promise<void> {
    await discard();
    const homework_id = await mutate(homeworkApi.createHomework, values);
    unfinished = homework_id;
    await upload.send({
      target: { homework_id },
      opensWithFirstChunk: true,
      isFirstPickedFirst: true,
      create: async (params) => ({ attachment_id: await mutate(homeworkApi.createHomeworkAttachment, params) }),
      addChunk: (params) => mutate(homeworkApi.addHomeworkAttachmentChunk, params),
      finish: () => mutate(homeworkApi.releaseHomework, { homework_id }),
    });
    unfinished = null;
  }

  return async (values) => {
    try {
      await upload.saveInSteps(() => create(values));
    } catch (failure) {
      if (destroyRef.destroyed) await discard();
      throw failure;
    }
  };
}
