/** The sandbox's time. It runs like any clock, from wherever it was set. */
export class Clock {
  /** milliseconds ahead of the machine's own clock */
  offset = 0;

  constructor(start?: Date) {
    if (start) this.set(start);
  }

  now(): Date {
    return new Date(Date.now() + this.offset);
  }

  set(time: Date) {
    this.offset = time.getTime() - Date.now();
  }

  advance(milliseconds: number) {
    this.offset += milliseconds;
  }
}
