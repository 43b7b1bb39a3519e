import type { ReactNode } from "react"
import { TovCommandRow } from "../tov-command-row"
import { MagnetNotice } from "./magnet-step"

interface MagnetChoicesProps {
    /** "failed" only if there is no earlier data to show. */
    state: "loading" | "failed" | "loaded"
    texts: { loading: string; failed: string; empty: string }
    isEmpty: boolean
    onRetry: () => void
    children: ReactNode
}

/** Shows the options of a step, or why there are none. */
export function MagnetChoices({ state, texts, isEmpty, onRetry, children }: MagnetChoicesProps) {
    if (state === "loading") return <MagnetNotice>{texts.loading}</MagnetNotice>
    if (state === "failed") {
        return (
            <>
                <MagnetNotice>{texts.failed}</MagnetNotice>
                <TovCommandRow id="magnet-retry" onSelect={onRetry}>
                    Retry
                </TovCommandRow>
            </>
        )
    }
    return isEmpty ? <MagnetNotice>{texts.empty}</MagnetNotice> : children
}
