/**
 * Runs before the page's own scripts. Records when the first click happens and when certain elements become visible, in
 * ms since navigation.
 */
export const PROBE = `
    const isVisible = (element) => {
        const { top, width, height } = element.getBoundingClientRect()
        return top < innerHeight && width > 0 && height > 0
    }
    const note = (name, selector) => {
        if ([...document.querySelectorAll(selector)].some(isVisible)) bench[name] = performance.now()
        else if (!bench.frames) requestAnimationFrame(() => note(name, selector))
    }
    const bench = (window.bench = {
        recordFrames() {
            bench.frames = []
            const record = (time) => {
                bench.frames.push(time)
                if (bench.frames) requestAnimationFrame(record)
            }
            requestAnimationFrame(record)
        },
    })
    addEventListener("click", () => (bench.click = performance.now()), { capture: true, once: true })
    note("card", "[data-media-entry-card-body], [data-episode-card]")
    note("transfer", "[data-transfer-row]")
    note("torrentRow", ".UI-Table__tableBody > .UI-Table__tableRow")
    note("airing", "[data-schedule-calendar-event-item-link]")
    note("heading", "h1")
    note("entryTitle", "[data-media-page-header-entry-details-title-container] [role=heading]")
`

export const VIEW = { width: 1440, height: 900, deviceScaleFactor: 1, mobile: false }
