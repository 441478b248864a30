import { MarkCode } from '../services/registers-records';
import { CodeBook, nextTurn, readTypedMark } from './typed-mark';

const codes: MarkCode[] = ['-', '/', 'L', 'PA', 'N', 'NX', 'E'].map((code) => ({
  code,
  name: code,
  type: `type ${code}`,
}));
const book: CodeBook = {
  active: ['/', 'L', 'PA', 'N', 'NX', 'Z'],
  find: (wanted) => codes.find(({ code }) => code === wanted),
};

describe('a typed text', () => {
  it.each([
    ['a code', 'L', '-', 'L', 'now'],
    ['small letters', 'l', '-', 'L', 'now'],
    ['the old code again behind itself', 'LL', 'L', 'L', 'now'],
    ['another code behind the old one', 'L/', 'L', '/', 'now'],
    ['another code before the old one', '/L', 'L', '/', 'now'],
    ['another code behind one of two letters', 'PAL', 'PA', 'L', 'now'],
    ['the beginning of a code', 'p', '-', 'P', 'not yet'],
    ['its second letter', 'Pa', 'P', 'PA', 'now'],
    ['a code that also begins another', 'n', '-', 'N', 'soon'],
    ['the other one', 'Nx', 'N', 'NX', 'now'],
    ['an unknown letter', 'x', 'L', '-', 'not yet'],
    ['a code that this register does not take', 'e', 'L', '-', 'not yet'],
    ['a code without a meaning', 'z', 'L', '-', 'not yet'],
    ['nothing', '', 'L', '-', 'not yet'],
  ])('%s: "%s" after "%s" is "%s", next learner %s', (_case, text, old, code, turn) => {
    const typed = readTypedMark(text, old, book);
    expect([typed.code, nextTurn(typed.code, book)]).toEqual([code, turn]);
    expect(typed.type).toBe(code.length === 1 && code === 'P' ? undefined : `type ${code}`);
  });

  it('is no mark also at a school whose codes lack it', () => {
    expect(readTypedMark('', 'L', { active: ['L'], find: () => undefined })).toEqual({ code: '-' });
  });
});
