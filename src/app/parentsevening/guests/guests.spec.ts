import { generateFirstLetterAvatar, getPossibleGuests } from './guests';

it.each([
  ['ada', 'A'],
  ['Ada  Ray', 'AR'],
  ['Mrs Ada Ray', 'AR'],
  ['Mrs Ada van Ray', 'AVR'],
  ['', ''],
])('gives "%s" the initials "%s"', (name, initials) => {
  expect(generateFirstLetterAvatar(name)).toBe(initials);
});

it('offers parents themselves only while they are the guest', () => {
  const [me, other] = [1, 2].map((id) => ({ id, name: '' }));
  expect(getPossibleGuests([me, other], '1', other)).toEqual([other]);
  expect(getPossibleGuests([me, other], '1', me)).toEqual([me, other]);
});
