import { Repeat, RepeatOption, RepeatParameter } from '../services/booking-records';

const isNone = ({ type }: RepeatOption) => type?.toLowerCase() === 'none';

/** The repeat that the form shows, and what has been entered for its parameters. */
export class RepeatChoice {
  option: RepeatOption | undefined;
  /** As typed or picked, by the parameters' names. */
  entered: Record<string, string | null | undefined> = {};

  constructor(options: RepeatOption[]) {
    this.option = options.find(isNone) ?? options[0];
  }

  /** What is sent: nothing until a parameter has a value. */
  get repeat(): Repeat | undefined {
    const filled = this._filled;
    if (!filled || isNone(this.option!)) return undefined;
    return { type: this.option!.type, [filled.parameter]: this._valueOf(filled)! };
  }

  choose(option: RepeatOption): void {
    if (option === this.option) return;
    this.option = option;
    this.entered = {};
  }

  /** Only one parameter is sent, so the others rest while it has a value. */
  isBarred(parameter: RepeatParameter): boolean {
    return (this._filled ?? parameter) !== parameter;
  }

  /** Something was entered that will not repeat the booking. */
  isWrong(parameter: RepeatParameter): boolean {
    return !this._filled && !!this.entered[parameter.parameter];
  }

  private get _filled(): RepeatParameter | undefined {
    return this.option?.options?.find((parameter) => this._valueOf(parameter) !== undefined);
  }

  private _valueOf({ type, parameter, maximum }: RepeatParameter): string | number | undefined {
    const text = this.entered[parameter];
    if (!text) return undefined;
    if (type !== 'integer') return text;
    const number = Number(text);
    return Number.isInteger(number) && number >= 1 && number <= (Number(maximum) || Infinity) ? number : undefined;
  }
}
