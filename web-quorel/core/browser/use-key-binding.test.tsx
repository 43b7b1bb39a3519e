import { fireEvent, renderHook } from "@testing-library/react"
import { expect, test } from "vitest"
import { useKeyBinding } from "./use-key-binding"

test("re-rendering updates a binding's combination and handler, but a new handler doesn't give an older binding priority over a newer one", () => {
    const acted: string[] = []
    const press = (key: string) => fireEvent.keyDown(document.body, { key })
    const bind = (combination: string | undefined, name: string) =>
        renderHook((props) => useKeyBinding(props.combination, () => acted.push(props.name)), {
            initialProps: { combination, name },
        })

    const older = bind("u", "older")
    const newer = bind("u", "newer")
    older.rerender({ combination: "u", name: "older, changed" })
    press("u")
    newer.rerender({ combination: undefined, name: "newer" })
    press("u")
    newer.rerender({ combination: "b", name: "newer" })
    press("b")
    newer.unmount()
    older.unmount()
    press("b")
    press("u")
    expect(acted).toEqual(["newer", "older, changed", "newer"])
})
