import { render } from "@testing-library/react"
import { useRef } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { ContentSwapContext } from "@/ui/layout/content-swap"
import { usePlayerInView } from "./use-player-in-view"

const scrollIntoView = vi.fn()
beforeEach(() => {
    vi.useFakeTimers()
    scrollIntoView.mockClear()
    Element.prototype.scrollIntoView = scrollIntoView
    return () => vi.useRealTimers()
})

function Page({ requested, top }: { requested: number | null; top: number }) {
    const player = useRef<HTMLDivElement>(null)
    usePlayerInView(player, requested)
    const place = (element: HTMLDivElement | null) => {
        if (element) element.getBoundingClientRect = () => new DOMRect(0, top, 300, 200)
        player.current = element
    }
    return <div ref={place} />
}

test("scrolls to the player for each requested episode, unless it's already visible", () => {
    const { rerender } = render(<Page requested={null} top={2000} />)
    rerender(<Page requested={1} top={2000} />)
    vi.runAllTimers()
    expect(scrollIntoView).toHaveBeenCalledOnce()
    rerender(<Page requested={null} top={0} />)
    rerender(<Page requested={2} top={0} />)
    vi.runAllTimers()
    expect(scrollIntoView).toHaveBeenCalledOnce()
})

test("scrolls to the player once after the user has switched to the view that contains it", () => {
    const swap = { leavers: new Set<never>(), hasSwapped: { current: true } }
    const draw = (requested: number | null) => (
        <ContentSwapContext value={swap}>
            <Page requested={requested} top={2000} />
        </ContentSwapContext>
    )
    const { rerender } = render(draw(null))
    vi.runAllTimers()
    expect(scrollIntoView).toHaveBeenCalledOnce()
    for (const requested of [1, null]) {
        rerender(draw(requested))
        vi.runAllTimers()
        expect(scrollIntoView).toHaveBeenCalledTimes(2)
    }
})
