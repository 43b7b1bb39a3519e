import { act, render, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { ContentSwap } from "./content-swap"
import { PageWrapper } from "./page-wrapper"

afterEach(() => {
    vi.restoreAllMocks()
})

function Lists({ current }: { current: string }) {
    return (
        <ContentSwap current={current}>
            {(shown) => (
                <PageWrapper initial={{ opacity: 0, y: 60 }} exit={{ opacity: 0, scale: 0.99 }}>
                    {shown}
                </PageWrapper>
            )}
        </ContentSwap>
    )
}

test("shows new content after the old content's exit animation, and keeps the old content if the change is reverted", async () => {
    const finishers: (() => void)[] = []
    const cancel = vi.fn()
    const animate = vi.spyOn(Element.prototype, "animate").mockImplementation(() => {
        const finished = new Promise<void>((resolve) => finishers.push(resolve))
        return { finished, cancel } as unknown as Animation
    })

    const { rerender } = render(<Lists current="anime" />)
    expect(animate).not.toHaveBeenCalled()

    rerender(<Lists current="manga" />)
    expect(animate).toHaveBeenCalledOnce()
    rerender(<Lists current="anime" />)
    expect(cancel).toHaveBeenCalledOnce()
    await act(async () => finishers[0]?.())
    expect(screen.getByText("anime")).toBeTruthy()

    rerender(<Lists current="manga" />)
    expect(screen.getByText("anime")).toBeTruthy()
    await act(async () => finishers[1]?.())
    expect(screen.getByText("manga")).toBeTruthy()
    expect(animate.mock.lastCall?.[0]).toMatchObject([{ opacity: 0, translate: "0px 60px" }, { opacity: 1 }])
})

test("replaces content immediately if it has no exit animation", async () => {
    const list = (current: string) => <ContentSwap current={current}>{(shown) => <p>{shown}</p>}</ContentSwap>
    const { rerender } = render(list("anime"))
    await act(async () => rerender(list("manga")))
    expect(screen.getByText("manga")).toBeTruthy()
})
