import { act, fireEvent, render, screen } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { beforeEach, expect, test, vi } from "vitest"
import {
    videoCoreContainerElementAtom,
    videoCoreOpenMenuAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { usePicturePointer } from "./use-picture-pointer"

beforeEach(() => {
    vi.useFakeTimers()
    return () => vi.useRealTimers()
})

function Film() {
    const { handleClick } = usePicturePointer()
    return (
        <button type="button" onClick={handleClick}>
            Film
        </button>
    )
}

function showFilm() {
    const player = createStore()
    const { container } = render(
        <Provider store={player}>
            <Film />
        </Provider>,
    )
    act(() => player.set(videoCoreContainerElementAtom, container))
    const areControlsCalled = (after: number) => {
        act(() => vi.advanceTimersByTime(after))
        return player.get(videoCoreUserActiveAtom)
    }
    return { player, film: screen.getByText("Film"), areControlsCalled }
}

const tap = (film: HTMLElement) => {
    fireEvent.pointerMove(film, { pointerType: "touch", clientX: 50 })
    fireEvent.touchEnd(film)
    fireEvent.click(film)
}
const moveMouse = (film: HTMLElement) => fireEvent.pointerMove(film, { pointerType: "mouse", clientX: 50 })

test.each([
    { what: "the film's start", act: () => {}, time: 1000 },
    { what: "a mouse that moves", act: moveMouse, time: 1000 },
    { what: "a mouse that clicks", act: (film: HTMLElement) => moveMouse(film) && fireEvent.click(film), time: 100 },
    { what: "a tap", act: tap, time: 3000 },
])("$what keeps the controls visible for $time ms", ({ act: perform, time }) => {
    const { film, areControlsCalled } = showFilm()
    perform(film)
    expect([areControlsCalled(time - 1), areControlsCalled(1)]).toEqual([true, false])
})

test("a tap that closes a menu keeps the controls visible as long as any other tap", () => {
    const { player, film, areControlsCalled } = showFilm()
    tap(film)
    act(() => player.set(videoCoreOpenMenuAtom, "settings"))
    expect(areControlsCalled(5000)).toBe(true)
    act(() => player.set(videoCoreOpenMenuAtom, null))
    expect([areControlsCalled(2999), areControlsCalled(1)]).toEqual([true, false])
})
