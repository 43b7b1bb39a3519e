import type { SampleAnime } from "../library/sample-library"
import { findAnime } from "../operations/anime"
import { sampleLibrary } from "../server-state"
import type { SamplePlugin } from "./plugin"
import { asMarkup, writePage } from "./web-page"

const ICON =
    '<svg viewBox="0 0 24 24" fill="none" stroke="currentColor" stroke-width="2" stroke-linejoin="round"><path d="M3 3h7v10H3zM14 3h7v5h-7zM14 12h7v9h-7zM3 17h7v4H3z"/></svg>'

export const posterWall: SamplePlugin = {
    id: "poster-wall",
    start(host) {
        const openWall = () => host.send("screen:navigate-to", { path: `/webview?id=${host.extension.id}` })
        const readCompleted = () =>
            host.state
                .get(sampleLibrary)
                .anime.filter(({ listEntry }) => listEntry?.status === "COMPLETED")
                .sort((one, other) => Number(other.listEntry?.score) - Number(one.listEntry?.score))

        return {
            "webview:sidebar-mounted": () => host.send("webview:sidebar", { label: "Poster Wall", icon: ICON }),
            "webview:mounted"({ slot }) {
                if (slot !== "screen") return
                const options = { fullWidth: true, autoHeight: true }
                host.send("webview:iframe", { slot, content: writeWall(readCompleted()), options })
            },
            "webview:post-message": ({ event }) => host.open(findAnime(host.state, (event as { id: number }).id)),
            "action:anime-library-dropdown-items:render": () =>
                host.send("action:anime-library-dropdown-items:updated", {
                    items: [{ id: "wall", label: "See the poster wall" }],
                }),
            "action:clicked": openWall,
        }
    },
}

/** Maximum number of large posters. */
const LARGE = 7

const writeWall = (anime: SampleAnime[]) =>
    writePage({
        style: `
            body { padding: 28px 16px 48px }
            h1 + p { margin: 6px 0 24px }
            main { display: grid; grid-template-columns: repeat(auto-fill, minmax(92px, 1fr)); grid-auto-flow: dense; gap: 3px; border-radius: 14px; overflow: hidden }
            button { position: relative; padding: 0; border-radius: 0; aspect-ratio: 3 / 4; overflow: hidden; background: #111 }
            button.large { grid-area: span 2 / span 2 }
            img { width: 100%; height: 100%; transition: transform 0.3s, opacity 0.3s }
            main:hover img { opacity: 0.55 } main button:hover img { opacity: 1; transform: scale(1.03) }
            span { position: absolute; inset: auto 0 0; padding: 28px 8px 8px; font-size: 12px; line-height: 1.3; text-align: left; opacity: 0; transition: opacity 0.15s; background: linear-gradient(transparent, rgb(0 0 0 / 0.85)) }
            button:hover span, button:focus-visible span { opacity: 1 }`,
        body: `<h1>Poster Wall</h1>
            <p>${anime.length ? `${anime.length} series, seen to the end.` : "The wall is bare. Finish a series, and its poster hangs here."}</p>
            <main>${anime.map(writePoster).join("")}</main>`,
        script: `for (const button of document.querySelectorAll("button"))
            button.onclick = () => webview.send("open", { id: Number(button.value) })`,
    })

const writePoster = ({ media }: SampleAnime, position: number) =>
    `<button value="${media.id}"${position % 17 === 3 && position < LARGE * 17 ? ' class="large"' : ""}>
        <img src="${media.coverImage.large}" alt="" loading="lazy"><span>${asMarkup(media.title.userPreferred)}</span></button>`
