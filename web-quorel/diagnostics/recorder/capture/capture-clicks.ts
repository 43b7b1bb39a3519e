import { redactSecrets } from "@/core/browser/redact-secrets"
import { RECORDER_UI_CLASS, type RecordedLogs } from "../recorded-logs"
import { getRecordedPageUrl } from "./page-address"

const LONG_CLASS = 50
const LONGEST_CLASS = 100
const LONGEST_TEXT = 150

/** Records the user's clicks. Returns a function that stops the recording. */
export function captureClicks(logs: RecordedLogs): () => void {
    function onClick(event: MouseEvent): void {
        const { target } = event
        if (!(target instanceof Element) || event.composedPath().some(isRecorderUi)) return
        logs.clickLogs.push({
            pageUrl: getRecordedPageUrl(),
            timestamp: new Date().toISOString(),
            element: target.tagName,
            className: JSON.stringify(shortenClass(target.className)),
            // biome-ignore lint/performance/useDomNodeTextContent: `innerText` leaves out hidden text
            text: target instanceof HTMLElement ? redactSecrets(target.innerText).slice(0, LONGEST_TEXT) : undefined,
        })
    }
    // Listen in the capture phase, so that the click is recorded before a link opens another page.
    window.addEventListener("click", onClick, { capture: true })
    return () => window.removeEventListener("click", onClick, { capture: true })
}

function isRecorderUi(element: EventTarget): boolean {
    return element instanceof Element && element.classList.contains(RECORDER_UI_CLASS)
}

/** The `className` of an SVG element isn't a string but an object, which is returned unchanged. */
function shortenClass(className: unknown): unknown {
    if (typeof className !== "string" || className.length <= LONG_CLASS) return className
    return `${className.slice(0, LONGEST_CLASS)}...`
}
