import { checkedStoredAtom } from "./stored-atom"

/** The first day of the week in calendars and date pickers: 1 for Monday, 0 for Sunday. */
export const calendarWeekStartsOnAtom = checkedStoredAtom<0 | 1>("tov-calendar-week-starts-on", 1, (stored) =>
    stored === 0 ? 0 : 1,
)
