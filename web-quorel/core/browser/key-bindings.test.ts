/*
 * Tests key bindings by sending synthetic key presses to the page and recording which handlers
 * run. The bindings are in a map that all tests share, so `bind` collects the functions that
 * remove them and `afterEach` calls these. Tests that call `bindKey` directly have to add the
 * returned function to `unbinders` themselves.
 */
import { afterEach, expect, onTestFinished, test, vi } from "vitest"
import { bindKey, type KeyHandler } from "./key-bindings"

const unbinders: (() => void)[] = []

afterEach(() => {
    // `splice(0)` also empties the list, so the next test starts without old entries.
    for (const unbind of unbinders.splice(0)) unbind()
    document.body.replaceChildren()
})

function bind(combination: string, handler: KeyHandler = vi.fn()) {
    const unbind = bindKey(combination, handler)
    unbinders.push(unbind)
    return { handler, unbind }
}

function press(key: string, init: KeyboardEventInit = {}, target: Element = document.body) {
    // The event must bubble to reach the listener on the window, and must be cancelable for
    // `defaultPrevented` to become true.
    const event = new KeyboardEvent("keydown", { key, bubbles: true, cancelable: true, ...init })
    target.dispatchEvent(event)
    return event
}

test.each<[combination: string, key: string, held: string[]]>([
    ["q", "q", []],
    ["q", "Q", []],
    ["[", "[", []],
    ["meta+j", "j", ["meta"]],
    ["left", "ArrowLeft", []],
    ["shift+right", "ArrowRight", ["shift"]],
    ["up", "ArrowUp", []],
    ["alt+down", "ArrowDown", ["alt"]],
    ["space", " ", []],
    ["ins", "Insert", []],
    ["del", "Delete", []],
    ["shift+plus", "+", ["shift"]],
    ["meta+shift+p", "P", ["shift", "meta"]],
    ["meta+ctrl+alt+shift+f5", "F5", ["shift", "alt", "ctrl", "meta"]],
])("%s matches the key %o with the modifiers %o and no others", (combination, key, held) => {
    const { handler } = bind(combination)
    const flags = (names: string[]) => Object.fromEntries(names.map((name) => [`${name}Key`, true]))
    press(key, flags(held))
    expect(handler).toHaveBeenCalledOnce()
    for (const modifier of ["meta", "ctrl", "alt", "shift"]) {
        // Changes one modifier at a time: releases it if it's held, otherwise adds it. For
        // "shift+right", this presses the key with no modifier and with Shift plus each of the
        // other three.
        const others = held.includes(modifier) ? held.filter((name) => name !== modifier) : [...held, modifier]
        press(key, flags(others))
    }
    expect(handler).toHaveBeenCalledOnce()
})

test.each<[place: string, markup: string, taken: string[], free: string[]]>([
    ["a text field", "<input>", ["s", " ", "ArrowLeft", "alt+ArrowLeft"], []],
    ["a text area", "<textarea></textarea>", ["s"], []],
    ["a native select", "<select></select>", ["s"], []],
    ["editable content", '<div contenteditable="true"></div>', ["s"], []],
    ["a button", "<button></button>", [" ", "Enter"], ["s", "ArrowLeft"]],
    ["an element with the role of a button", '<div role="button"></div>', [" ", "Enter"], ["s"]],
    ["a link", '<a href="/"></a>', ["Enter"], [" ", "s"]],
    ["a custom select", '<button role="combobox"></button>', ["s", "1", " "], ["[", "ArrowLeft", "alt+s"]],
    ["an open menu", '<div role="menu"><div></div></div>', ["s", "[", "ArrowLeft", " "], ["alt+ArrowLeft", "meta+s"]],
    ["an open list", '<div role="listbox"><div role="option"></div></div>', ["s", "Enter"], ["ctrl+s"]],
])("%s handles its own keys and leaves the others to key bindings", (_place, markup, taken, free) => {
    document.body.innerHTML = markup
    // Selects the innermost element. In the menu and the list, the press therefore starts at a
    // child, and the role has to be found on its parent.
    const target = document.querySelector("body *:not(:has(*))") ?? document.body
    const isHeard = (text: string) => {
        // Reversing puts the key first, with or without a modifier: "alt+ArrowLeft" gives
        // "ArrowLeft" and "alt".
        const [key = "", modifier] = text.split("+").reverse()
        // Converts the key's name to the format of bindings: "alt+ArrowLeft" becomes "alt+left",
        // and " " becomes "space".
        const { handler } = bind(text.toLowerCase().replace("arrow", "").replace(" ", "space"))
        press(key, modifier ? { [`${modifier}Key`]: true } : {}, target)
        return vi.mocked(handler).mock.calls.length > 0
    }
    // Filtering keeps the order, so exactly the keys in `free` must remain.
    expect([...taken, ...free].filter(isHeard)).toEqual(free)
})

test("a non-Latin letter triggers the binding of the Latin letter on the same key, unless the non-Latin letter has its own binding", () => {
    const acted: string[] = []
    for (const key of ["q", "ctrl+q", "[", "w"]) bind(key, () => acted.push(key))
    press("й", { code: "KeyQ" })
    press("Й", { code: "KeyQ", ctrlKey: true })
    press("х", { code: "BracketLeft" })
    // The typed letter is looked up before the Latin one, so this binding takes precedence over
    // "w" until it's removed.
    const own = bind("ц", () => acted.push("ц"))
    press("ц", { code: "KeyW" })
    own.unbind()
    press("ц", { code: "KeyW" })
    // On a French keyboard, the typed "a" counts, not the position of its key.
    press("a", { code: "KeyQ" })
    expect(acted).toEqual(["q", "ctrl+q", "[", "ц", "w"])
})

test.each([
    ["darwin", ["alt+s", "alt+e", "alt+shift+1"]],
    ["win32", []],
])(
    "only on macOS, matches an Alt shortcut even if Option has changed the typed character (%s)",
    (platform, expected) => {
        vi.stubGlobal("desktopBridge", { platform })
        // Restores the platform even if an expectation fails, so that later tests don't run as if
        // on macOS.
        onTestFinished(() => void vi.unstubAllGlobals())
        const acted: string[] = []
        for (const key of ["s", "alt+s", "alt+e", "alt+shift+1"]) bind(key, () => acted.push(key))
        press("ß", { code: "KeyS", altKey: true })
        // Option+E starts an accent on macOS, so the event has the key "Dead" and only its `code`
        // identifies the letter.
        press("Dead", { code: "KeyE", altKey: true })
        press("⁄", { code: "Digit1", altKey: true, shiftKey: true })
        // Without Alt, "ß" is an ordinary Latin letter and must not run the binding of "s".
        press("ß", { code: "Minus" })
        expect(acted).toEqual(expected)
    },
)

test("ignores a key press that another listener has handled", () => {
    const { handler } = bind("s")
    // The body's listener runs before the window's, because the event bubbles upwards. It handles
    // only the first press.
    document.body.addEventListener("keydown", (event) => event.preventDefault(), { once: true })
    press("s")
    expect(handler).not.toHaveBeenCalled()
    press("s")
    expect(handler).toHaveBeenCalledOnce()
})

test("of several bindings for a key, only the newest that hasn't been removed runs", () => {
    const acted: string[] = []
    const [first, second, third] = ["first", "second", "third"].map((name) => bind("u", () => acted.push(name)))
    press("u")
    // Removes a binding from the middle, which must leave the newest one in effect.
    second?.unbind()
    press("u")
    third?.unbind()
    // Removing a binding twice must not remove the older one below it.
    third?.unbind()
    press("u")
    first?.unbind()
    press("u")
    expect(acted).toEqual(["third", "third", "first"])
})

test("a held key runs its handler once unless `whileHeld` is set, and isn't typed into a field that the handler has focused", () => {
    document.body.innerHTML = "<input>"
    const field = document.querySelector("input") ?? document.body
    // Simulates a first press on the body and two repeated events on `target`, as if the handler
    // had moved the focus there. `code` is set because suppressed keys are recognized by it.
    const hold = (key: string, target?: Element) =>
        [false, true, true].map((repeat) => press(key, { repeat, code: key }, repeat ? target : document.body))
    const acted: string[] = []
    // `push` returns the new length, so the comparison is false and prevents the default action.
    // The next handler returns the length itself, which doesn't.
    bind("s", () => acted.push("search") < 0)
    bind("u", () => acted.push("progress"))
    unbinders.push(bindKey("down", () => acted.push("scroll") < 0, { whileHeld: true }))

    expect(hold("s", field).map(({ defaultPrevented }) => defaultPrevented)).toEqual([true, true, true])
    // A new press, unlike a repeated one, ends the suppression, so the letter can be typed into
    // the field.
    expect(press("s", { code: "s" }, field).defaultPrevented).toBe(false)
    expect(hold("u").some(({ defaultPrevented }) => defaultPrevented)).toBe(false)
    hold("ArrowDown")
    expect(acted).toEqual(["search", "progress", "scroll", "scroll", "scroll"])
})

test("only a handler that returns false prevents the default action", () => {
    bind("left", () => false)
    // `undefined` is falsy too, but only an exact `false` counts.
    bind("right", () => undefined)
    expect(press("ArrowLeft").defaultPrevented).toBe(true)
    expect(press("ArrowRight").defaultPrevented).toBe(false)
    expect(press("ArrowUp").defaultPrevented).toBe(false)
})
