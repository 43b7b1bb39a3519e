import type { ClientPage } from "../client-page"

const PIN = " ✂"

/** Excludes headings that are only for screen readers. */
const HEADING = ":is(h1, h2):not(.sr-only)"
const SIDEBAR_ENTRY = '[data-vertical-menu-item-link="My lists"] > *'

/** Returns functions that change the client's own content: some text, some markup, and a style of the whole page. */
export function pagePins(page: ClientPage) {
    let lastRound = 0

    async function pin() {
        const round = ++lastRound
        const [root] = await page.query("html")
        if (root) page.change(root.id, "setStyle", { property: "backgroundColor", value: "#241d3d" })

        const [entry, heading] = await Promise.all([
            page.find(SIDEBAR_ENTRY, { withInnerHTML: true }),
            page.find(HEADING),
        ])
        if (round !== lastRound) return
        if (entry) page.change(entry.id, "setInnerHTML", { html: entry.innerHTML + PIN })
        if (heading) page.change(heading.id, "setText", { text: `${await page.change(heading.id, "getText")}${PIN}` })
    }

    return {
        pin,
        /** Repeats `pin` if it has been called before, for example after a reload of the page. */
        pinAgain: () => lastRound > 0 && pin(),
    }
}
