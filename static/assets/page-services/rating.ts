/*
 * Runs the feedback panel, from lighting stars to sending the score. A clicked star writes its
 * number to the score field, and submitting reads that field, not the stars. The form is then
 * posted and the reply ends in a message.
 */
import { all, byId, setDisabled, setValue, valueOf } from '../shared/dom.ts';
import { decodeFields } from '../shared/form-fields.ts';
import { type StatusReply, isSuccess } from '../shared/replies.ts';
import { showError, showMessage } from './messages.ts';

const SUBMIT = '#feedback-rating [type=submit]';

const panelAndToggle = () => all('#feedback-toggle, #feedback');

function lightStars(count: number): void {
  // Position decides, not the star's own number: a count of 3 lights indexes 0, 1 and 2.
  all('#feedback-rating [data-rating]').forEach((star, index) => star.classList.toggle('active', index < count));
}

export function giveFeedbackToggle(): void {
  for (const element of panelAndToggle()) element.classList.toggle('active');
}

export function updateRating(star: HTMLElement): void {
  const rating = Number(star.dataset['rating']);
  lightStars(rating);
  setValue('rating-score', rating);
}

export function submitRating(): void {
  const form = byId<HTMLFormElement>('feedback-rating');
  if (!form) return;
  // An empty score and 0 both count as no rating.
  if (!Number(valueOf('rating-score')))
    return showError('Please provide your rating by clicking on relevant the star.');
  // Stops a second send while the first is under way; a failed reply enables it again.
  setDisabled(SUBMIT, true);
  for (const element of panelAndToggle()) element.classList.remove('active');
  const tell = (reply: StatusReply | null) => {
    if (isSuccess(reply)) {
      form.reset();
      // Resetting the form doesn't touch the stars' classes.
      lightStars(0);
      showMessage('Success', 'Thanks for your feedback and helping us grow and improve Kelmo.');
    } else {
      showError('An error occurred sending your message, please try again.');
      setDisabled(SUBMIT, false);
    }
  };
  window.authenticatedAPIRequest('feedback/rating', tell, 'post', decodeFields(new FormData(form)));
}
