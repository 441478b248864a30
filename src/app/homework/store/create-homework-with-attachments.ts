import { DestroyRef, inject } from '@angular/core';
import { reportFault } from '../../core/faults/faults';
import { Creation } from '../../core/flow/creation';
import { Once } from '../../core/request/once';
import { isSilence } from '../../core/request/request-error';
import { AuthTokenService } from '../../core/session/auth-token-service';
import { fetchQuery, mutate } from '../../core/store/use-query';
import { isEqual } from '../../core/utilities/is-equal';
import { Upload } from '../../ui/files/upload';
import { Id } from '../services/homework-records';
import { LearnerHomeworkItem, OwnHomework, homeworkApi } from './homework-api';

/**
 * Creates a learner's own homework, sends the form's files and releases it. One for each opened form: when that is left
 * before all has arrived, nothing stays of the homework.
 */
export function useCreateHomeworkWithAttachments(upload: Upload): (values: OwnHomework) => Promise<void> {
  const authTokenService = inject(AuthTokenService);
  let lastTry: Promise<void> | undefined;
  inject(DestroyRef).onDestroy(async () => {
    upload.stop();
    await lastTry?.catch(() => undefined);
    if (!upload.mayBeReleased && authTokenService.isTokenPresent()) await discard().catch(reportFault);
  });
  let unfinished: Id | null = null;
  let sent: OwnHomework | undefined;
  const creating = new Creation({ known: () => [], read: findUnfinished });

  /** Only what has been released has a time, and only one's own can be deleted. */
  async function findUnfinished(): Promise<LearnerHomeworkItem[]> {
    const { homework } = await fetchQuery(homeworkApi.getHomework, { format: 2 });
    return Object.values(homework)
      .flat()
      .filter(({ available_date, deletable, activity }) => deletable && !available_date && activity === sent?.activity);
  }

  /** A learner can neither update a homework nor take a half-sent file back, so each try starts afresh. */
  async function discard(): Promise<void> {
    try {
      if (unfinished !== null) await mutate(homeworkApi.deleteHomework, { homework_id: unfinished });
    } catch (failure) {
      // Only a refusal tells that there is nothing to take back.
      if (isSilence(failure)) throw failure;
      reportFault(failure);
    }
    unfinished = null;
  }

  async function create(values: OwnHomework): Promise<void> {
    await discard();
    const make = (once: Once) => mutate(homeworkApi.createHomework, { ...(sent = values), once });
    const made = await creating.send(null, make);
    const homework_id = (unfinished = made ?? creating.found!.id);
    // A try without an answer may have made it of other words.
    if (made === undefined && !isEqual(sent, values)) return create(values);
    await upload.send({
      target: { homework_id },
      opensWithFirstChunk: true,
      isFirstPickedFirst: true,
      create: async (params, once) => ({
        attachment_id: await mutate(homeworkApi.createHomeworkAttachment, { ...params, once }),
      }),
      addChunk: (params) => mutate(homeworkApi.addHomeworkAttachmentChunk, params),
      finish: () => mutate(homeworkApi.releaseHomework, { homework_id }),
    });
    unfinished = null;
  }

  return (values) => (lastTry = upload.saveInSteps(() => create(values)));
}
