/** A clock that tests and people can set. Time runs on from there. */
export class Clock {
  /** Milliseconds ahead of the machine's clock. */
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
