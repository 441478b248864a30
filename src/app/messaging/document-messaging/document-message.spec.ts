/*
 * Tests DocumentMessage against a fake request service whose calls stay open until the test
 * answers or refuses them. That makes the order of replies free to choose, so a late reply or a
 * change between two requests can be played through. Calls are addressed by their place in the
 * list, so a request more or less in the code shifts the numbers used here.
 */
import { ONCE } from '../../core/request/once';
import { DocumentMessage } from './document-message';

const learners = ['1', '2', '3'].map((id) => ({ id, forename: 'Sam', surname: id }));
const [reports, letters] = ['Report', 'Letter'].map((description) => ({ id: description, description }));
const text = { subject: 'For you', body: 'Please read it.' };

/** The first learner has one document, the second several, the third none. */
const found = (id: string) => ({
  learners: [1, 2].map((matches) => ({ learner_id: matches, matches, document: { id } })),
});
/**
 * The third learner is missing because a learner without a document is not part of the message.
 * The ids are text, as in the learners, although the replies carry numbers.
 */
const pairs = (document_id: string) => ['1', '2'].map((learner_id) => ({ learner_id, document_id }));
/**
 * A timer fires after the waiting promise callbacks, so the code under test has gone on to its
 * next request by then.
 */
const aTurn = () => new Promise((done) => setTimeout(done));

function setUp() {
  const calls: { method: string; params: any; answer: (reply: unknown) => void; refuse: (why: unknown) => void }[] = [];
  const getData = (_area: string, method: string, params: unknown) =>
    new Promise((answer, refuse) => calls.push({ method, params, answer, refuse }));
  const message = new DocumentMessage({ getData } as never, learners);
  // Waits a turn after answering, so the following line can already use the call that the answer
  // led to.
  const answer = (place: number, reply: unknown) => {
    calls[place].answer(reply);
    return aTurn();
  };
  return { calls, message, answer };
}

describe('a message about documents', () => {
  it('waits for the last search, whatever an earlier one answers later, and sends what was previewed', async () => {
    const { calls, message, answer } = setUp();
    for (const type of [reports, letters]) {
      message.change({ type });
      void message.search();
    }
    // Joins the search that is running for the letters, which is why there are still two calls and
    // not three.
    const previewing = message.preview(text);
    await aTurn();
    expect(calls).toHaveLength(2);
    // The newer search is answered first and leads to the preview, call 2; the reply for the
    // reports comes afterwards and must change nothing.
    await answer(1, found('letter'));
    await answer(0, found('report'));
    // Learner 2 is left out of the reply and so counts as not reachable.
    await answer(2, { learners: [{ id: 1, cansend: true }] });
    const preview = await previewing;
    expect(message.learners.map(({ document }) => document?.id)).toEqual(['letter', 'letter', undefined]);
    expect(preview.learners.map(({ canSend }) => canSend)).toEqual([true, false]);

    // The options change after the preview, yet call 3 must still carry the letters that were
    // previewed.
    message.change({ type: reports });
    void preview.send(undefined, ONCE);
    expect(calls[3].params).toEqual({ ...text, type: letters, learners: pairs('letter'), preview: false });
  });

  it('searches again after a search that failed, and previews again after a change', async () => {
    const { calls, message, answer } = setUp();
    message.change({ type: letters });
    const searching = message.search();
    calls[0].refuse(new Error('No line'));
    await expect(searching).rejects.toThrow('No line');

    // The failed search left nothing behind, so this starts a new one as call 1, and its answer
    // leads to the preview request, call 2.
    void message.preview(text);
    await answer(1, found('letter'));
    // Changed while call 2 is open, so its reply is dropped; the documents are searched as call 3
    // and previewed as call 4.
    message.change({ type: reports, to_learners: true });
    await answer(2, {});
    await answer(3, found('report'));
    expect(calls[4].params).toMatchObject({ learners: pairs('report'), to_learners: true, preview: true });
  });
});
