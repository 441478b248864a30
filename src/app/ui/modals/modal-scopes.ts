import { InputSignalWithTransform, Type } from '@angular/core';

/** The component among what `load` gives: `satisfies` adds the table's own `Type<unknown>` to it. */
type ContentOf<Loaded> = Loaded extends Type<infer Content> ? (unknown extends Content ? never : Content) : never;

/** What a component's input takes. */
type Taken<Content, Name> = Name extends keyof Content
  ? Content[Name] extends InputSignalWithTransform<any, infer Value>
    ? Value
    : never
  : never;

/** The named inputs as fields; one that takes `undefined` may be left out. */
type Fields<Content, Names extends string> = {
  [Name in Names as undefined extends Taken<Content, Name> ? never : Name]: Taken<Content, Name>;
} & {
  [Name in Names as undefined extends Taken<Content, Name> ? Name : never]?: Taken<Content, Name>;
};

/** What the title row's colours are read from. */
type Colours<Line> = Line extends { gradient: (scope: infer Scope) => unknown } ? Scope : unknown;

/** A `bind` of the line's own must say what it takes, or nobody can open the dialog. */
type Declared<Scope> = 0 extends 1 & Scope ? never : Scope;

/** What the opener of a line's dialog must hand over, worked out from the inputs of its content. */
type ScopeOf<Line> = Line extends { load: () => Promise<infer Loaded> }
  ? Line extends { bind: { picked: readonly (infer Names extends string)[] } }
    ? [Names] extends [never]
      ? null | undefined
      : Fields<ContentOf<Loaded>, Names> & Colours<Line>
    : Line extends { bind: () => unknown }
      ? null | undefined
      : Line extends { bind: (entry: infer Entry extends { scope: unknown }) => unknown }
        ? Declared<Entry['scope']>
        : Taken<ContentOf<Loaded>, 'scope'>
  : never;

/** The scopes of a table's dialogs, by id. */
export type ScopesOf<Table> = { [Id in keyof Table]: ScopeOf<Table[Id]> };
