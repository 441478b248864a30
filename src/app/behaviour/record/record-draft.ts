import { DescribedLookup } from '../services/behaviour-lookups';
import { RecordField } from './record-fields';
import { Choice, RecordValues, pointsOf } from './write-requests';

/** A record while it is filled in: its values, and what follows from each choice. */
export class RecordDraft {
  readonly selectedFields: RecordValues;
  /** The types, less the main one. */
  additionalChoices: readonly object[];
  /** Settled when the main type is chosen, and only then. */
  isBullyingType = false;

  constructor(
    private readonly _types: readonly object[],
    private readonly _today: string,
  ) {
    this.selectedFields = { additionalTypes: [], date: _today };
    this.additionalChoices = _types;
  }

  /** What is sent: a kind of bullying stays in its disabled field, but is no part of the record. */
  get values(): RecordValues {
    const values = this.selectedFields;
    return { ...values, bullyingType: this.isBullyingType ? values.bullyingType : null };
  }

  /** Something would be lost with it. */
  get isFilled(): boolean {
    const { additionalTypes, date, ...others } = this.selectedFields;
    return additionalTypes.length > 0 || date !== this._today || Object.values(others).some(Boolean);
  }

  isRequired({ name, isRequired }: RecordField): boolean {
    return !!isRequired || (name === 'dateOfAction' && !!this.selectedFields.actionTaken);
  }

  set(name: keyof RecordValues, value: unknown): void {
    const values = this.selectedFields;
    const isPlaceholder = (value as Choice | null)?.id === -1;
    Object.assign(values, { [name]: isPlaceholder ? null : value });
    if (name === 'primaryType') this._followPrimary(value as DescribedLookup);
    if (name === 'primaryType' || name === 'additionalTypes') values.points = String(pointsOf(values));
  }

  private _followPrimary(primary: DescribedLookup): void {
    const values = this.selectedFields;
    this.additionalChoices = this._types.filter((type) => type !== primary);
    values.additionalTypes = values.additionalTypes.filter((type) => type !== primary);
    this.isBullyingType = [primary, ...values.additionalTypes].some((type) => type?.is_bullying_type);
  }
}
