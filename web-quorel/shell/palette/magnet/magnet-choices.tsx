import type { ReactNode } from "react"
import { TovCommandRow } from "../tov-command-row"
import { MagnetNotice } from "./magnet-step"

interface MagnetChoicesProps {
    /** "loaded" has what it is about, even if that could not be renewed. */
    state: "loading" | "failed" | "loaded"
    texts: { loading: string; failed: string; empty: string }
    isEmpty: boolean
    onRetry: () => void
    children: ReactNode
}

/** What the server offers at a step, or why there is nothing. */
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
