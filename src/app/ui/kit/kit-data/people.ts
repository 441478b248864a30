const forenames = ['Amara', 'Ben', 'Charlotte', 'Daniel', 'Ella', 'Farid', 'Grace', 'Hana', 'Isaac', 'Jolanta'];
const surnames = ['Osei', 'Whitlock', 'Featherstone-Hughes', 'Kowalski', 'Brandt', 'Rahmani', 'Liu', 'Yusuf'];

export interface Person {
  id: string;
  forename: string;
  surname: string;
  photo?: string;
  group: string;
  marks: number[];
}

/** Learners with ten marks each, always the same. */
export const people: Person[] = Array.from({ length: 300 }, (_, index) => ({
  id: String(index + 1),
  forename: forenames[(index * 7) % 10],
  surname: surnames[(index * 3) % 8],
  group: `${7 + (index % 5)}${'ABC'[index % 3]}`,
  marks: Array.from({ length: 10 }, (_mark, column) => (index * 37 + column * 11) % 100),
}));

/** A drawn photo for two of three, as the school server would send them; the third has none. */
export async function loadPhotos(ids: string[]): Promise<{ id: string; photo: string }[]> {
  await new Promise((resolve) => setTimeout(resolve, 200));
  return ids
    .filter((id) => Number(id) % 3)
    .map((id) => {
      const hue = (Number(id) * 47) % 360;
      const drawing = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="hsl(${hue} 60% 80%)" d="M0 0h9v9H0z"/><circle cx="4.5" cy="3.5" r="1.8"/><path d="M1 9a3.5 3.5 0 017 0"/></svg>`;
      return { id, photo: btoa(drawing) };
    });
}
