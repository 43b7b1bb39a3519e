import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { ReplayEvent } from "@/core/records/issue-report"
import { RECORDER_UI_CLASS, type RecordedLogs } from "../recorded-logs"

const log = createLogger("IssueRecorder")

const EVENTS_PER_SNAPSHOT = 200
const SCROLL_PERIOD = 250

/** Records the page with rrweb, so that it can be replayed. Returns a function that stops the recording. */
export function capturePage(logs: RecordedLogs): () => void {
    let end: (() => void) | undefined
    let hasEnded = false

    startDomRecording((event) => logs.rrwebEvents.push(event)).then(
        (stop) => {
            end = stop
            if (hasEnded) end?.()
        },
        (error: unknown) => {
            log.error("Failed to start DOM recording", error)
            toast.error("Failed to start DOM recording")
        },
    )
    return () => {
        hasEnded = true
        end?.()
    }
}

async function startDomRecording(emit: (event: ReplayEvent) => void): Promise<(() => void) | undefined> {
    const { record } = await import("rrweb")
    return record({
        emit,
        checkoutEveryNth: EVENTS_PER_SNAPSHOT,
        maskInputOptions: { password: true },
        blockClass: RECORDER_UI_CLASS,
        inlineStylesheet: true,
        collectFonts: true,
        slimDOMOptions: {
            script: true,
            comment: true,
            headFavicon: true,
            headWhitespace: true,
            headMetaDescKeywords: true,
            headMetaSocial: true,
            headMetaRobots: true,
            headMetaHttpEquiv: true,
            headMetaAuthorship: true,
            headMetaVerification: true,
        },
        sampling: { mousemove: true, mouseInteraction: true, scroll: SCROLL_PERIOD, input: "last" },
    })
}
