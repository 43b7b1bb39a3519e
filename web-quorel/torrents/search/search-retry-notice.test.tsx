import { act, render, screen } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { SearchRetryNotice } from "./search-retry-notice"

test.each([
    [300, "5m 0s", "4m 59s"],
    [60, "1m 0s", "59s"],
    [1, "1s", "0s"],
])("%i seconds before the next search, shows %s, then %s", (seconds, first, next) => {
    vi.useFakeTimers()
    render(<SearchRetryNotice isRetrying={false} nextRetryAt={Date.now() + seconds * 1000} />)
    const text = "No matching torrent found. Checking again in"
    expect(screen.getByText(`${text} ${first}.`)).toBeDefined()
    act(() => vi.advanceTimersByTime(1000))
    expect(screen.getByText(`${text} ${next}.`)).toBeDefined()
    vi.useRealTimers()
})
