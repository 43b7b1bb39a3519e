/** Runs before the page's own scripts and notes when something first happened, in ms since the navigation began. */
export const PROBE = `
    const CARDS = "[data-media-entry-card-body], [data-episode-card]"
    const isVisible = (card) => {
        const { top, width, height } = card.getBoundingClientRect()
        return top < innerHeight && width > 0 && height > 0
    }
    const note = (name, isThere) => {
        if (isThere()) bench[name] = performance.now()
        else requestAnimationFrame(() => note(name, isThere))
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
        awaitNextPage() {
            addEventListener("click", () => {
                bench.click = performance.now()
                note("nextPage", () => !document.querySelector(CARDS))
            }, { capture: true, once: true })
        },
    })
    note("card", () => [...document.querySelectorAll(CARDS)].some(isVisible))
`

export const VIEW = { width: 1440, height: 900, deviceScaleFactor: 1, mobile: false }
