import { blankSecrets } from "@/core/browser/blank-secrets"
import { RECORDER_UI_CLASS, type RecordedLogs } from "../recorded-logs"
import { getRecordedPageUrl } from "./page-address"

const LONG_CLASS = 50
const LONGEST_CLASS = 100
const LONGEST_TEXT = 150

/** Notes what the user clicks. Returns what ends it. */
export function captureClicks(logs: RecordedLogs): () => void {
    function onClick(event: MouseEvent): void {
        const { target } = event
        if (!(target instanceof Element) || event.composedPath().some(isRecorderUi)) return
        logs.clickLogs.push({
            pageUrl: getRecordedPageUrl(),
            timestamp: new Date().toISOString(),
            element: target.tagName,
            className: JSON.stringify(shortenClass(target.className)),
            // biome-ignore lint/performance/useDomNodeTextContent: what the user saw, without what is hidden
            text: target instanceof HTMLElement ? blankSecrets(target.innerText).slice(0, LONGEST_TEXT) : undefined,
        })
    }
    // Before a link has led to another page.
    window.addEventListener("click", onClick, { capture: true })
    return () => window.removeEventListener("click", onClick, { capture: true })
}

function isRecorderUi(element: EventTarget): boolean {
    return element instanceof Element && element.classList.contains(RECORDER_UI_CLASS)
}

/** Drawings have an object in place of the text. */
function shortenClass(className: unknown): unknown {
    if (typeof className !== "string" || className.length <= LONG_CLASS) return className
    return `${className.slice(0, LONGEST_CLASS)}...`
}
