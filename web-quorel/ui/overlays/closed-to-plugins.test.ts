/*
 * Makes plugin changes to the root element and the body through `changeValues`, then checks what
 * remains after they are suspended or reverted.
 */
import { expect, test } from "vitest"
import { changeValues, revertPluginChanges } from "./changed-values"
import { suspendPluginStyles } from "./closed-to-plugins"

test("reverts plugins' changes to the root element while their styles are suspended", () => {
    const root = document.documentElement
    const { style } = root
    const read = () => [root.className, root.lang, style.color, style.getPropertyValue("--title-bar-height")]
    const [moon, star] = [{}, {}]
    root.className = "dark"
    style.cssText = "color: gray; --title-bar-height: 40px"

    // Replacing the whole style text also drops `--title-bar-height`, so its removal is recorded
    // with 40px as the original value.
    changeValues(root, moon, () => {
        style.cssText = "color: red"
        root.lang = "ja"
    })
    changeValues(root, star, () => root.classList.add("star"))
    const answer = suspendPluginStyles()
    expect(read()).toEqual(["dark", "", "gray", "40px"])
    answer()
    expect(read()).toEqual(["dark star", "ja", "red", ""])

    const answerLater = suspendPluginStyles()
    // A change by the client during the suspension. The color is no longer the expected gray, so
    // its record is dropped, and white survives both the resumption and the revert of moon's
    // changes.
    style.color = "white"
    revertPluginChanges(root, star)
    answerLater()
    expect(read()).toEqual(["dark", "ja", "white", ""])
    revertPluginChanges(root, moon)
    expect(read()).toEqual(["dark", "", "white", "40px"])
})

test("reverting a plugin's changes doesn't disable the page again after a dialog has closed", () => {
    const plugin = {}
    document.body.style.pointerEvents = "none"
    // The new text drops `pointer-events` too, but `changeValues` puts "none" back before
    // recording, so only the color counts as the plugin's change.
    changeValues(document.body, plugin, () => {
        document.body.style.cssText = "color: red"
    })
    document.body.style.pointerEvents = ""
    revertPluginChanges(document.body, plugin)
    expect(document.body.hasAttribute("style")).toBe(false)
})
