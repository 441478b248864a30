import { Injectable } from '@angular/core';

const baseColors = [
  ['#2cc991', '#ee543b', '#fcb942', '#85d1fd'],
  ['#7A2CC9', '#077996', '#2CCBF7', '#555FED', '#F4CC5F', '#45808E', '#94E1F7', '#8990ED', '#F4DEA1', '#3F79F4'],
];

const randomColor = () => `#${Array.from({ length: 6 }, () => Math.floor(Math.random() * 16).toString(16)).join('')}`;

/** Gives a word the same colour in all charts of a page; 0 is the palette of attendance, 1 that of behaviour. */
@Injectable({ providedIn: 'root' })
export class ColorService {
  private _colors = baseColors;
  private _keys: string[] = [];

  constructor() {
    this.clear();
  }

  getColor(key: string, palette: number): string {
    if (!this._keys.includes(key)) this._keys.push(key);
    const position = this._keys.indexOf(key);
    const colors = this._colors[palette];
    while (colors.length <= position) colors.push(randomColor());
    return colors[position];
  }

  /** Pages call it when they open, so that their words start with the first colour. */
  clear(): void {
    this._colors = baseColors.map((colors) => [...colors]);
    this._keys = [];
  }
}
