const APOSTROPHES = /[\u2018\u2019\u02bc]/g;
const ACCENTS = /[\u0300-\u036f]/g;
/** Letters that are no plain letter with an accent. */
const PLAIN: Record<string, string> = { æ: 'ae', œ: 'oe', ß: 'ss', ø: 'o', ł: 'l', đ: 'd', ð: 'd', þ: 'th', ı: 'i' };

/** What is searched for: phone keyboards add blanks, and make apostrophes curly. */
export function searchOf(typed: string): string {
  return typed.trim().replace(/\s+/g, ' ').replace(APOSTROPHES, "'");
}

/** Tells of each text whether it holds what was typed, whatever its case and accents: "wojcik" is in "Wójcik". */
export function finderOf(typed: string): (text: string) => boolean {
  const term = plain(searchOf(typed));
  return (text) => plain(text).includes(term);
}

const plain = (text: string) =>
  text
    .toLowerCase()
    .replace(/\s+/g, ' ')
    .replace(/[\u0080-\uffff]+/g, withoutAccents);

function withoutAccents(text: string): string {
  const letters = text.normalize('NFD').replace(ACCENTS, '').replace(APOSTROPHES, "'");
  return letters.replace(/./g, (letter) => PLAIN[letter] ?? letter);
}
