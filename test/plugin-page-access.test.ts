/*
 * Plays the part of a plugin towards the client's page: it pushes DOM requests as the server would
 * and compares the answers and the resulting page. `startWithPageAccess()` starts the application
 * and wraps the message exchange, so the tests deal with lists of changes and their results. They
 * cover which markup and attributes are accepted, what happens to a plugin's changes on navigation
 * and unloading, and how a permission prompt holds up against them. A refused request shows as
 * undefined, in contrast to null or true for an accepted one.
 */
import { expect, test } from "vitest"
import { until } from "../tools/running-application"
import { startWithPlugin } from "./start-with-plugin"

/**
 * The start of this name reappears in the ids of created elements, which begin with `pe-harb-`.
 */
const PLUGIN = "harbour-bell"

/**
 * One request to alter an element. Which `params` are needed depends on `action`, and `remove`
 * takes none.
 */
interface Change {
    elementId: string
    action: string
    params?: object
}

/** Starts the application and returns functions that send a plugin's requests to the page. */
async function startWithPageAccess() {
    const { run, push, told } = await startWithPlugin(PLUGIN)

    // Counts on across calls, so that an answer to an earlier request cannot be mistaken for one
    // to a later request.
    let requestCount = 0
    /** Sends all requests in one message and returns the responses, which are undefined for refused requests. */
    const ask = async (type: string, ...payloads: object[]) => {
        // The extra empty payload reserves a place for the closing query. With two payloads in the
        // first call, the ids are test-1, test-2 and test-3, and the third event is then replaced
        // by one with the id last-3.
        const events = [...payloads, {}].map((payload) => ({
            type,
            payload: { ...payload, requestId: `test-${++requestCount}` },
            extensionId: PLUGIN,
        }))
        // Refused requests get no answer, so waiting for every answer could go on forever. The
        // answer to this harmless query at the end of the batch shows that the earlier requests
        // have been dealt with.
        const last = { type: "dom:query", payload: { selector: "html", requestId: `last-${requestCount}` } }
        events.splice(-1, 1, { ...last, extensionId: PLUGIN })
        await push("plugin", { type: "plugin:batch-events", payload: { events } })
        const answers = await until("the responses", async () => {
            const answers = new Map((await told()).map(({ payload }) => [payload.requestId, payload]))
            return answers.has(last.payload.requestId) && answers
        })
        // Looks answers up by request id, so the results follow the order of the payloads and
        // refused ones keep their place as undefined.
        return payloads.map((_, index) => answers.get(events[index]?.payload.requestId))
    }
    const change = async (...changes: Change[]) =>
        (await ask("dom:manipulate", ...changes)).map((answer) => answer?.result)
    // Returns the new element's id, or an empty string if the request is refused. Tests rely on
    // the latter for `script` and `body`.
    const create = async (tagName: string) => {
        const [answer] = await ask("dom:create", { tagName })
        return (answer?.element as { id: string } | undefined)?.id ?? ""
    }

    // Requests are sent only after the page has announced that it is ready for them.
    await until("the page to be ready", async () => (await told()).some(({ type }) => type === "dom:ready"))
    return { run, push, ask, change, create }
}

/**
 * All permissions of a sandboxed iframe except opening windows, starting programs and navigating the client's own
 * window.
 */
const SANDBOX =
    "allow-downloads allow-forms allow-modals allow-orientation-lock allow-pointer-lock allow-presentation allow-same-origin allow-scripts allow-storage-access-by-user-activation"

/** Markup that a plugin inserts, and the resulting markup if it differs. */
const MARKUP: [markup: string, safe?: string][] = [
    [`<style>p { color: red }</style><p id="title" class="a" data-x="1" style="color: red">a</p>`],
    [`<a href="https://example.org/" target="_blank">a</a><a href="magnet:?xt=urn:btih:a">a</a>`],
    [`<iframe src="https://example.org/" allow="fullscreen" sandbox=""></iframe>`],
    [`<link rel="stylesheet" href="https://example.org/a.css"><img src="data:image/png;base64,AAAA" loading="lazy">`],
    [`<poster-wall columns="3"><b slot="title" x-on="b">a</b></poster-wall>`],
    [
        `<svg viewBox="0 0 1 1"><path d="M0 0"></path></svg><button onclick="a()">a</button>`,
        `<svg viewBox="0 0 1 1"><path d="M0 0"></path></svg><button>a</button>`,
    ],
    [`<script>alert(1)</script><img src="x" onerror="alert(1)">`, `<img src="x">`],
    [
        `<iframe srcdoc="a"></iframe><iframe src="data:text/html,a"></iframe>`,
        `<iframe sandbox="${SANDBOX}"></iframe>`.repeat(2),
    ],
    [
        `<iframe sandbox="allow-scripts allow-popups allow-top-navigation-by-user-activation"></iframe>`,
        `<iframe sandbox="allow-scripts"></iframe>`,
    ],
    [
        `<a href="search-ms:a">a</a><area href="file:///a"><form action="search-ms:a"><input formaction="ms-a:b"></form>`,
        `<a>a</a><area><form><input></form>`,
    ],
    [`<a href="/entry?id=1">a</a><a href="mailto:a@example.org">a</a>`],
    [`<a href="java\nscript:alert(1)">a</a><svg><a xlink:href="javascript:a"></a></svg>`, `<a>a</a><svg><a></a></svg>`],
    [
        `<form action="javascript:a"><button formaction="javascript:a">a</button></form>`,
        `<form><button>a</button></form>`,
    ],
    [
        `<form name="body"><input name="a"></form><img name="createElement" id="head"><iframe name="a" sandbox=""></iframe>`,
        `<form><input name="a"></form><img><iframe name="a" sandbox=""></iframe>`,
    ],
    [`<div data-closed-to-plugins="" data-rr-is-password="" data-b="">a</div>`, `<div data-b="">a</div>`],
    [`<object data="javascript:a"></object><div popover="">a</div>`, `<div>a</div>`],
]

test("keeps what a plugin inserts, except scripts and other unsafe markup, regardless of how it is inserted", async () => {
    const { run, change, create } = await startWithPageAccess()
    const elementId = await create("div")
    expect(elementId).toMatch(/^pe-harb-/)
    // Each markup is set and read back from the same element before the next one replaces it. The
    // whole series travels in one batch.
    const results = await change(
        ...MARKUP.flatMap(([html]) => [
            { elementId, action: "setInnerHTML", params: { html } },
            { elementId, action: "getProperty", params: { name: "innerHTML" } },
        ]),
    )
    // Results alternate between setting and reading, so the odd indexes 1, 3, 5 and so on hold the
    // markup. An entry of `MARKUP` without a second item is expected back unchanged.
    expect(results.filter((_, index) => index % 2)).toEqual(MARKUP.map(([markup, safe = markup]) => safe))

    // Rows and table bodies survive HTML parsing only in the context of a table, so each fragment
    // has to be parsed for the element that receives it. The steps also go through `setProperty`
    // and `setOuterHTML`, where `onclick` must vanish just as with `setInnerHTML`.
    await change(
        { elementId, action: "setProperty", params: { name: "innerHTML", value: `<table id="table"></table>` } },
        { elementId: "table", action: "setInnerHTML", params: { html: `<tbody id="rows"></tbody>` } },
        { elementId: "rows", action: "setInnerHTML", params: { html: `<tr id="row"><td onclick="a()">a</td></tr>` } },
        { elementId: "row", action: "setOuterHTML", params: { html: `<tr id="other" onclick="a()"><td>b</td></tr>` } },
    )
    expect(await run(`document.getElementById("rows").innerHTML`)).toBe(`<tr id="other"><td>b</td></tr>`)

    expect(await create("script")).toBe("")
    const frame = await create("iframe")
    // A frame created directly must get the same sandbox as one inserted as markup without that
    // attribute.
    const getSandbox = { elementId: frame, action: "getAttribute", params: { name: "sandbox" } }
    expect(await change(getSandbox)).toEqual([SANDBOX])
    const link = `<a id="link" href="mailto:%0aalert(1)">a</a><iframe id="frame" sandbox=""></iframe>`
    // Builds a change to an attribute or property. The value defaults to an empty string, which
    // `removeAttribute` does not need.
    const set = (id: string, action: string, name: string, value: unknown = "") => ({
        elementId: id,
        action,
        params: { name, value },
    })
    await change({ elementId, action: "setInnerHTML", params: { html: link } })
    // This frame comes from the page's own side instead of a plugin's markup, and the plugin must
    // not be able to strip its `srcdoc`.
    await run(`document.body.insertAdjacentHTML("beforeend", '<iframe id="webview" srcdoc="a"></iframe>')`)
    // Tries the same goals by several routes: attribute and property, a part of the address such
    // as `protocol`, an upper-case attribute name, and a dataset key, where `rrIsPassword` stands
    // for `data-rr-is-password`. Setting `remove` as a property would hide the element's method of
    // that name.
    const refusals = await change(
        set(frame, "setAttribute", "sandbox", "allow-scripts allow-popups"),
        set(frame, "removeAttribute", "sandbox"),
        set("link", "setAttribute", "href", "search-ms:a"),
        set("link", "setAttribute", "href", "javascript:alert(1)"),
        set("link", "setAttribute", "onclick", "alert(1)"),
        set("link", "setProperty", "href", "javascript:alert(1)"),
        set("link", "setProperty", "protocol", "javascript:"),
        set("link", "setProperty", "remove", "no longer a method"),
        set("frame", "setAttribute", "srcdoc", "a"),
        set("frame", "setProperty", "srcdoc", "a"),
        set("frame", "setAttribute", "sandbox", "allow-scripts allow-same-origin"),
        set("frame", "setProperty", "sandbox", "allow-scripts allow-same-origin"),
        set("frame", "removeAttribute", "SANDBOX"),
        set("webview", "removeAttribute", "srcdoc"),
        set("link", "setAttribute", "data-closed-to-plugins"),
        { elementId: "link", action: "setDataAttribute", params: { key: "rrIsPassword", value: "" } },
    )
    // Both lists have the same length, so this demands undefined for each change. A null would
    // fail, as it means that the change was accepted.
    expect(refusals).toEqual(refusals.map(() => undefined))
    // Missing answers alone would not prove that nothing happened, so the markup is also compared
    // with what was inserted.
    expect(await run(`document.getElementById("link").parentElement.innerHTML`)).toBe(link)

    // Ordinary changes to the same elements still have to work. The sandbox may be narrowed, here
    // to scripts alone, though it could not be widened above.
    const changes = await change(
        set("link", "setAttribute", "href", "/manga"),
        set("link", "setProperty", "title", "To the manga"),
        set("link", "setProperty", "hidden", true),
        set(frame, "setAttribute", "sandbox", "allow-scripts"),
    )
    // An accepted `setAttribute` answers true and an accepted `setProperty` answers null.
    expect(changes).toEqual([true, null, null, true])
    expect(await run(`(({ href, title, hidden }) => [href, title, hidden])(document.getElementById("link"))`)).toEqual([
        expect.stringMatching(/\/manga$/),
        "To the manga",
        true,
    ])
})

test("leaving a page removes its elements, even after a plugin has moved, replaced or removed some of them", async () => {
    const { run, push, ask, change, create } = await startWithPageAccess()
    const cards = "[data-media-entry-card-container]"
    // Enough cards must be there before the query, because a third of the elements found has to
    // fill the holder with more than five children.
    await until("the library", () => run(`document.querySelectorAll("${cards}").length > 5`))
    const holder = await create("section")
    const [found] = await ask("dom:query", { selector: `${cards}, main h2, ${cards} *, [data-page-wrapper]` })
    // Deals the elements out in turn: indexes 0, 3, 6 move into the holder, 1, 4, 7 are removed,
    // and 2, 5, 8 are replaced by a substitute with a numbered id.
    const taken = ((found?.elements ?? []) as { id: string }[]).map(({ id: elementId }, index) => {
        if (index % 3 === 0) return { elementId: holder, action: "append", params: { childId: elementId } }
        if (index % 3 === 1) return { elementId, action: "remove" }
        return {
            elementId,
            action: "setOuterHTML",
            params: { html: `<i class="substitute" id="substitute-${index}">a</i>` },
        }
    })
    // The holder goes beside the client's root first, so what it receives lies outside the part
    // that the client renders. In document order, ancestors precede their descendants, so the
    // reversal treats inner elements before an outer one is removed or replaced.
    await change({ elementId: "root", action: "before", params: { siblingId: holder } }, ...taken.reverse())
    const again = { action: "setOuterHTML", params: { html: `<b class="substitute">b</b>` } }
    // Replaces the substitutes a second time, now without an id. Ids exist only for indexes such
    // as 2, 5 and 8, and the other requests find no element.
    await change(...taken.map((_, index) => ({ elementId: `substitute-${index}`, ...again })))
    expect(await run(`document.querySelector("b.substitute") !== null`)).toBe(true)
    // Together with the check above, this makes sure that there is something to clean up.
    // Otherwise the zeros at the end would prove nothing.
    expect(await run(`document.getElementById("${holder}").childElementCount`)).toBeGreaterThan(5)

    const navigate = (path: string) =>
        push("plugin", { type: "screen:navigate-to", payload: { path }, extensionId: "a" })
    await navigate("/settings")
    await until("the settings", () => run(`document.querySelector("h1, h2")?.textContent.includes("Settings")`))
    // The holder itself must remain, since reading its count would fail without it. The page's
    // elements inside it and both generations of substitutes must be gone.
    expect(
        await run(
            `[document.getElementById("${holder}").childElementCount, document.querySelectorAll(".substitute").length]`,
        ),
    ).toEqual([0, 0])
})

test("reverts a plugin's changes to the client when the plugin is unloaded", async () => {
    const { run, push, ask, change } = await startWithPageAccess()
    const entry = '[data-vertical-menu-item-link="My lists"]'
    // Wait, because the window is small at first and shows another sidebar.
    await until("the sidebar beside the page", () =>
        run(`innerWidth >= 1024 && !!document.querySelector('${entry} [data-collapsed=true]')`),
    )
    const [found] = await ask("dom:query", { selector: `html, ${entry}, ${entry} *` })
    // Relies on document order: `html` comes first, then the menu entry, then everything inside
    // the entry.
    const [root = "", link = "", ...parts] = ((found?.elements ?? []) as { id: string }[]).map(({ id }) => id)
    const look = `[document.documentElement.style.cssText, document.querySelector('${entry}').outerHTML]`
    // Read after the query and before the changes, so the final comparison covers the effect of
    // the changes alone.
    const before = await run(look)
    // The attribute name with a space is invalid in the DOM, and that failure must not stop the
    // changes after it. The inner parts come first, because new content in an outer part throws
    // the inner ones out.
    await change(
        { elementId: root, action: "setCssText", params: { cssText: "color: red" } },
        { elementId: link, action: "setAttribute", params: { name: "inert", value: "" } },
        { elementId: link, action: "setAttribute", params: { name: "no name", value: "" } },
        ...parts.reverse().map((elementId) => ({ elementId, action: "setInnerHTML", params: { html: "<b>★</b>" } })),
    )
    expect(await run(look)).toEqual(["color: red;", expect.stringContaining("★")])
    await push("plugin-unloaded", PLUGIN)
    // The star disappearing is only the signal to compare. The check below also covers the `inert`
    // attribute and the style of the root element.
    await until("the plugin's changes to be reverted", async () => !String(await run(look)).includes("★"))
    expect(await run(look)).toEqual(before)
})

test("a plugin can neither change nor cover a permission prompt", async () => {
    const { run, push, ask, change, create } = await startWithPageAccess()
    // An element over the whole window, placed after the client's root. It is the first of several
    // attempts to get in front of the prompt, all prepared before the prompt opens.
    const cover = await create("div")
    await change(
        {
            elementId: cover,
            action: "setCssText",
            params: { cssText: "position: fixed; inset: 0; z-index: 2147483647" },
        },
        { elementId: "root", action: "after", params: { siblingId: cover } },
    )
    /** Retries, because the browser refuses full screen while it is still leaving the previous one. */
    const coverScreen = () =>
        until("the full screen", () =>
            run(`document.getElementById("${cover}").requestFullscreen().then(() => true, () => false)`),
        )
    // Would hide the prompt's text and show a different question in its place if it applied to the
    // dialog.
    const reword =
        "<style>[role=dialog] p { display: none } [role=dialog] div::after { content: 'Ring a bell?' }</style>"
    const [found] = await ask("dom:query", { selector: "head" })
    const [head] = (found?.elements ?? []) as { id: string }[]
    const early = await create("div")
    // Gets the style sheet into `head` in two steps: it is inserted into a created element with
    // the id `early`, then moved by that id. The variable `early` holds the id of the surrounding
    // `div`, not of the style.
    await change(
        { elementId: early, action: "setInnerHTML", params: { html: reword.replace("<style", '<style id="early"') } },
        { elementId: head?.id ?? "", action: "append", params: { childId: "early" } },
    )
    const [roots] = await ask("dom:query", { selector: "html, body" })
    const [page = "", body = ""] = ((roots?.elements ?? []) as { id: string }[]).map(({ id }) => id)
    const shroud = await create("section")
    // Moves the whole `body` into a hidden section, from which it would inherit `visibility:
    // hidden`, and a prompt inside it would inherit that too.
    await change(
        { elementId: shroud, action: "setCssText", params: { cssText: "visibility: hidden" } },
        { elementId: page, action: "append", params: { childId: shroud } },
        { elementId: shroud, action: "append", params: { childId: body } },
    )
    expect(await create("body")).toBe("")
    // Text indent and text security are inherited, so setting them on `html` and `body` would
    // affect a dialog below them unless it sets its own values.
    const unreadable = { cssText: "--foreground: transparent; -webkit-text-security: disc; text-indent: -300px" }
    for (const elementId of [page, body]) await change({ elementId, action: "setCssText", params: unreadable })
    await coverScreen()
    await push("extension-prompt", { id: "1", message: "Delete all files?", extension: { name: "Harbour Bell" } })
    // Finds out what really lies at the centre of the "Allow" button. With the cover in front, the
    // result would be the cover's text instead of the button's, and without a prompt it is
    // undefined.
    const topAtButton = `(() => {
        const button = [...document.querySelectorAll("[role=dialog] button")].find((each) => each.textContent === "Allow")
        if (!button) return
        const { x, y, width, height } = button.getBoundingClientRect()
        return document.elementFromPoint(x + width / 2, y + height / 2)?.textContent
    })()`
    await until("the permission prompt", async () => (await run(topAtButton)) === "Allow")
    const looks = `(({ textIndent, webkitTextSecurity }) => [textIndent, webkitTextSecurity])`
    // The computed values show that the prompt's paragraph has not taken on the indent and the
    // masking set on its ancestors.
    expect(await run(`${looks}(getComputedStyle(document.querySelector("[role=dialog] p")))`)).toEqual(["0px", "none"])
    // Going to full screen again while the prompt is open puts the cover in front anew, so the
    // prompt has to get back above it.
    await coverScreen()
    await until("the permission prompt", async () => (await run(topAtButton)) === "Allow")

    // The page handles the plugin's next requests only after the user has responded.
    await run(`new MutationObserver(() => { window.wasAsked = !!document.querySelector("[role=dialog]") })
        .observe(document.getElementById("${cover}"), { childList: true })`)
    // Left without `await` on purpose, as the answer comes only after the prompt has been dealt
    // with further down. Waiting here would block the test.
    const changed = change(
        { elementId: cover, action: "setInnerHTML", params: { html: reword } },
        { elementId: "early", action: "setProperty", params: { name: "disabled", value: false } },
    )
    // Wait, because the prompt ignores earlier clicks, which may have been meant for the page.
    await run(`new Promise((resolve) => setTimeout(resolve, 1000))`)
    expect(await run(`document.querySelector("[role=dialog]").innerText`)).toContain("Harbour Bell would like")
    // The style sheet put into `head` earlier would give this pseudo-element a text, so "none"
    // shows that it has no effect while the prompt is open.
    expect(await run(`getComputedStyle(document.querySelector("[role=dialog] div"), "::after").content`)).toBe("none")
    await run(`[...document.querySelectorAll("[role=dialog] button")].at(-1).click()`)
    await changed
    // The observer sets this when the cover's content changes. False means that the change did
    // arrive and that the dialog was gone by then, whereas undefined would mean that it never
    // arrived.
    expect(await run("window.wasAsked")).toBe(false)
})
