import { findById, type Parent, type School } from '../school.ts';
import type { Correspondent } from './post.ts';

/** The placeholders on offer, by heading; those of a child only where parents are written to. */
export function variablesFor(hasParents: boolean): Record<string, Record<string, string>> {
  return {
    Recipient: { '{{title}}': 'Title', '{{forename}}': 'Forename', '{{surname}}': 'Surname' },
    ...(hasParents && { Child: { '{{child_forename}}': "Child's forename" } }),
    School: { '{{school}}': 'Name of the school' },
  };
}

/** A text as one recipient gets it. */
export function fillVariables(text: string, { person }: Correspondent, school: School): string {
  const child = findById(school.learners, (person as Parent | undefined)?.learnerIds?.[0]);
  const values: Record<string, string | undefined> = {
    title: person?.title,
    forename: person?.forename,
    surname: person?.surname,
    child_forename: child?.forename,
    school: school.name,
  };
  return text.replace(/{{(title|forename|surname|child_forename|school)}}/g, (_, key: string) => values[key] ?? '');
}
