/** The day whose registers are looked at, and what the calendar does with another one. */
export interface DayChoice {
  date: { value: Date; filtered: string };
  calendarScope: {
    getDate: () => Date;
    setDate: (date: Date) => void;
    handleClick: (choice: { date: Date }) => void;
  };
}
