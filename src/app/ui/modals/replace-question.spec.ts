import { TestBed } from '@angular/core/testing';
import { isTold } from '../../core/faults/faults';
import { Clash, Opened } from '../../core/flow/opened';
import { ModalDefaultService, Question } from './modal-default-service';
import { injectReplaceQuestion } from './replace-question';

describe('the question before newer entries are replaced', () => {
  const clash = (now: unknown, ...path: string[]): Clash => ({ path, mine: 'mine', now });
  const [name, leader, note, own] = [
    clash('Chess', 'name'),
    clash('7', 'leader_id'),
    clash('<p>Bring a board</p>', 'note'),
    clash('x', 'unnamed'),
  ];

  it.each([
    ['names them all, and after No replaces only what has no name', [name, leader, note, own], false, [own]],
    ['replaces all after Yes', [name, own], true, [name, own]],
    ['asks nothing where nothing has a name', [own], false, [own]],
  ])('%s', async (_what, clashes, isYes, replaced) => {
    const confirm = vi.fn(async ({ onNo }: Question) => {
      if (!isYes) onNo!();
      return isYes;
    });
    TestBed.configureTestingModule({ providers: [{ provide: ModalDefaultService, useValue: { confirm } }] });
    const ask = TestBed.runInInjectionContext(injectReplaceQuestion);
    expect(await ask({ name: 'Name', leader_id: 'Leader', note: 'Note' })(clashes)).toEqual(replaced);
    const NAMES = clashes.length > 2 ? 'Name (Chess), Leader, Note' : 'Name (Chess)';
    const questions = clashes.includes(name) ? [[expect.objectContaining({ params: { NAMES } })]] : [];
    expect(confirm.mock.calls).toEqual(questions);
  });

  it('gives up the save when its page is left under the question', async () => {
    const ask = TestBed.runInInjectionContext(injectReplaceQuestion);
    const write = vi.fn(async () => 'saved');
    const roads = { read: async () => ({ name: 'Chess', note: '' }), write, replaces: ask({ name: 'Name' }) };
    const saving = new Opened({ name: 'Go', note: '' }).save({ name: 'Draughts', note: 'mine' }, roads);
    await vi.waitFor(() => expect(TestBed.inject(ModalDefaultService).length).toBe(1));
    TestBed.inject(ModalDefaultService).closeAllModals();
    await expect(saving).rejects.toSatisfy(isTold);
    expect(write).not.toHaveBeenCalled();
  });

  it.each([
    ['one long comment', [`Pola (${'came late '.repeat(50)})`], /^Pola \((came late ){22}came late…\)$/],
    ['one without spaces', ['晚'.repeat(300)], /^晚{240}…$/],
    ['each of many', Array.from({ length: 30 }, (_, id) => `${id} (${'came late '.repeat(9)})`), /^.{10,42}, 1 \(came/],
  ])('quotes only the beginning of %s', async (_what, names, expected) => {
    const confirm = vi.fn(async (_question: { params: { NAMES: string } }) => true);
    TestBed.configureTestingModule({ providers: [{ provide: ModalDefaultService, useValue: { confirm } }] });
    const ask = TestBed.runInInjectionContext(injectReplaceQuestion);
    await ask(({ path }) => path[0])(names.map((name) => clash('x', name)));
    expect(confirm.mock.calls[0][0].params.NAMES).toMatch(expected);
  });
});
