/*
 * Tests both date pickers through what a user sees and what a form would submit. The helpers find
 * the field by its label "Start", the hidden input by its name, and the first weekday by the first
 * table header in the document. They therefore expect a single picker to be mounted at a time.
 */
import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { enUS } from "date-fns/locale/en-US"
import { createStore, Provider } from "jotai"
import { fr } from "react-day-picker/locale/fr"
import { describe, expect, it, vi } from "vitest"
import { calendarWeekStartsOnAtom } from "@/core/state/calendar-week-start"
import { Modal } from "@/ui/overlays/modal"
import { DatePicker } from "./date-picker"
import { DateRangePicker } from "./date-range-picker"

/**
 * Months count from 0, so 4 is May. The late hour exposes a conversion through UTC, which would
 * give May 22 in time zones west of it.
 */
const may21 = new Date(2025, 4, 21, 23, 30)
/**
 * The name is matched by its beginning only, because the button's accessible name also contains
 * the date or the placeholder.
 */
const trigger = () => screen.getByRole("button", { name: /^Start/ })
const formValue = () => document.querySelector<HTMLInputElement>("input[name=start]")?.value
const firstWeekday = () => document.querySelector("th")?.getAttribute("aria-label")

describe("DatePicker", () => {
    it("navigates between months and years without changing the date", async () => {
        const onValueChange = vi.fn()
        render(<DatePicker label="Start" name="start" defaultValue={may21} onValueChange={onValueChange} />)
        await userEvent.click(trigger())
        await userEvent.click(screen.getByLabelText(/next month/i))
        await userEvent.click(screen.getByLabelText("Year"))
        await userEvent.click(screen.getByText("2027", { selector: "span" }))
        // The calendar went from May to June before the year was changed, so the month must
        // survive the choice of a year.
        expect(screen.getByLabelText("June 2027")).toBeTruthy()
        expect(onValueChange).not.toHaveBeenCalled()
        expect(formValue()).toBe("2025-05-21")
    })

    it("a second click on a day doesn't clear the date, but the Clear button does", async () => {
        const onValueChange = vi.fn()
        const picker = { label: "Start", name: "start", defaultValue: may21, onValueChange }
        render(<DatePicker {...picker} hideYearSelector />)
        await userEvent.click(trigger())
        // The focus moves only after the panel has opened, so the test has to wait for it.
        await waitFor(() => expect(document.activeElement?.textContent).toBe("21"))

        const day = screen.getByLabelText(/May 3rd, 2025/)
        await userEvent.click(day)
        await userEvent.click(day)
        // The new date is at midnight, so it must not take over the 23:30 of the old value.
        expect(onValueChange.mock.lastCall).toEqual([new Date(2025, 4, 3)])
        expect(formValue()).toBe("2025-05-03")

        await userEvent.click(screen.getByText("Clear"))
        expect(onValueChange.mock.lastCall).toEqual([undefined])
        expect(formValue()).toBe("")
    })

    it("focuses the selected day, even inside a dialog", async () => {
        render(
            <Modal title="Entry" defaultOpen>
                <DatePicker label="Start" defaultValue={may21} />
            </Modal>,
        )
        await userEvent.click(trigger())
        await waitFor(() => expect(document.activeElement?.textContent).toBe("21"))
        // Moving on to 22 shows that the focus is on a day that the calendar's keyboard navigation
        // handles.
        await userEvent.keyboard("{ArrowRight}")
        expect(document.activeElement?.textContent).toBe("22")
    })

    it("shows the current value or a placeholder, and doesn't open while read-only", async () => {
        const { rerender } = render(<DatePicker label="Start" value={may21} readonly />)
        expect(trigger().textContent).toBe("2025-05-21")
        // `DateField` disables its button while read-only, so the click has no effect.
        await userEvent.click(trigger())
        expect(screen.queryByRole("grid")).toBeNull()
        rerender(<DatePicker label="Start" />)
        expect(trigger().textContent).toBe("Select a date")
    })

    it("takes the first day of the week from the settings, but a range picker takes it from its locale", async () => {
        const store = createStore()
        store.set(calendarWeekStartsOnAtom, 0)
        // Unmounts each picker before the next one, or `firstWeekday` could read the header of an
        // earlier calendar.
        const open = async (picker: React.ReactElement) => {
            const { unmount } = render(<Provider store={store}>{picker}</Provider>)
            await userEvent.click(trigger())
            const weekday = firstWeekday()
            unmount()
            return weekday
        }
        expect(await open(<DatePicker label="Start" />)).toBe("Sunday")
        expect(await open(<DateRangePicker label="Start" locale={enUS} />)).toBe("Sunday")
        // This is the case that tells the two sources apart: the setting says Sunday, but the
        // French week starts on Monday.
        expect(await open(<DateRangePicker label="Start" locale={fr} />)).toBe("lundi")
    })

    it("in a narrow window, opens a dialog with the placeholder as its title", async () => {
        // 390 is below the limit of 640 in `DateField`. The width is restored at the end, because
        // the next test expects the normal layout.
        const width = vi.spyOn(window, "innerWidth", "get").mockReturnValue(390)
        render(<DatePicker label="Start" placeholder="First day" />)
        await userEvent.click(trigger())
        expect(screen.getByRole("dialog", { name: "First day" }).className).toContain("UI-Modal__content")
        width.mockRestore()
    })
})

it("a click starts a new range, and the next click completes it", async () => {
    const onValueChange = vi.fn()
    // The test never updates this value, so the form values below show that the picker keeps the
    // new range itself.
    const value = { from: new Date(2025, 4, 1), to: new Date(2025, 4, 2) }
    render(<DateRangePicker label="Start" name="start" value={value} onValueChange={onValueChange} />)
    await userEvent.click(trigger())
    await userEvent.click(screen.getByRole("button", { name: /May 21st/ }))
    expect(formValue()).toBe("2025-05-21")
    // Six weeks that start with the first week of May 2025 end on June 7 or 8, so this day is only
    // found if June is shown as well.
    await userEvent.click(screen.getByRole("button", { name: /June 9th/ }))
    expect(onValueChange.mock.lastCall).toEqual([{ from: new Date(2025, 4, 21), to: new Date(2025, 5, 9) }])
    expect(formValue()).toBe("2025-05-21,2025-06-09")
})
