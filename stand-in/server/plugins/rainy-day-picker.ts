import { Random } from "../library/random"
import type { SampleAnime } from "../library/sample-library"
import { findAnime } from "../operations/anime"
import { sampleLibrary } from "../server-state"
import { assignIds, create } from "./components"
import type { SamplePlugin } from "./plugin"
import { asMarkup, writePage } from "./web-page"

const REASONS = [
    "It has waited on your list long enough.",
    "It rains in the first episode, too.",
    "Short enough to end before the rain does.",
    "The one that you keep scrolling past.",
    "Nobody goes outside in it.",
]
const PLACE = "after-home-screen-toolbar"

export const rainyDayPicker: SamplePlugin = {
    id: "rainy-day-picker",
    start(host) {
        const random = new Random(Date.now())
        const planned = host.state
            .get(sampleLibrary)
            .anime.filter(({ listEntry, media }) => listEntry?.status === "PLANNING" && media.status === "FINISHED")
        let picked: SampleAnime | undefined
        let reason = ""

        function pick() {
            picked = planned.length ? random.pick(planned) : undefined
            reason = random.pick(REASONS)
        }
        pick()

        function showBanner() {
            if (picked) {
                const options = { fullWidth: true, height: "132px" }
                host.send("webview:iframe", { slot: PLACE, content: writeBanner(picked, reason), options })
            }
        }

        function showPick(action: "open" | "update") {
            if (!picked) return host.toast("info", "It rains, but your planning list is empty.")
            const { media } = picked
            host.send("modal:updated", {
                action,
                title: "It rains. How about this one?",
                components: assignIds(
                    create(
                        "flex",
                        { gap: 5 },
                        create("img", {
                            src: media.coverImage.large,
                            className: "rounded-lg object-cover",
                            style: { width: "132px", height: "176px", flex: "none" },
                        }),
                        create(
                            "stack",
                            { gap: 3, className: "min-w-0" },
                            create("p", { className: "text-lg font-semibold" }, media.title.userPreferred),
                            create("p", { className: "text-sm text-muted" }, `${length(picked)}. ${reason}`),
                            create(
                                "flex",
                                { className: "flex-wrap", style: { marginTop: "auto" } },
                                create("button", { label: "Take a look", onClick: "open", intent: "white" }),
                                create("button", { label: "Another one", onClick: "again", intent: "gray-subtle" }),
                            ),
                        ),
                    ),
                ),
            })
        }

        const pickAgain = () => {
            pick()
            showBanner()
        }

        return {
            "tray:list-icons": () => host.showTray({}),
            "tray:clicked": () => showPick("open"),
            "action:anime-library-dropdown-items:render": () =>
                host.send("action:anime-library-dropdown-items:updated", {
                    items: [{ id: "pick", label: "Pick one for the rain" }],
                }),
            "action:clicked": () => showPick("open"),
            "webview:mounted": ({ slot }) => slot === PLACE && showBanner(),
            "webview:post-message"({ eventName }) {
                if (eventName === "again") pickAgain()
                else if (picked) host.open(picked)
            },
            "handler:triggered"({ handlerName }) {
                if (handlerName === "again") {
                    pickAgain()
                    return showPick("update")
                }
                host.send("modal:updated", { action: "close" })
                if (picked) host.open(findAnime(host.state, picked.media.id))
            },
        }
    },
}

const length = ({ media }: SampleAnime) =>
    media.episodes === 1 ? `${media.duration} minutes` : `${media.episodes} episodes`

const writeBanner = (anime: SampleAnime, reason: string) =>
    writePage({
        style: `
            body { padding: 4px 0 }
            main { position: relative; display: flex; align-items: center; gap: 16px; height: 124px; padding: 14px; overflow: hidden; border: 1px solid var(--line); border-radius: 14px; background: #0c0f14 }
            main::before { content: ""; position: absolute; inset: -60px; opacity: 0.16; animation: fall 0.9s linear infinite;
                background: repeating-linear-gradient(100deg, transparent 0 22px, #9db8d8 22px 23px, transparent 23px 41px) 0 0 / 100% 100%;
                mask: repeating-linear-gradient(10deg, #000 0 12px, transparent 12px 30px) }
            main > * { position: relative } img { flex: none; width: 72px; height: 96px; border-radius: 9px }
            div { flex: 1; min-width: 0 } h2 { font-size: 17px; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
            footer { flex: none; display: flex; gap: 8px }
            @keyframes fall { to { transform: translate(-5px, 30px) } }
            @media (prefers-reduced-motion: reduce) { main::before { animation: none } }
            @media (max-width: 560px) { p:last-child { display: none } footer { flex-direction: column } }`,
        body: `<main><img src="${anime.media.coverImage.large}" alt="">
            <div><small>It rains, so</small><h2>${asMarkup(anime.media.title.userPreferred)}</h2><p>${length(anime)}. ${reason}</p></div>
            <footer><button data-event="open">Take a look</button><button data-event="again">Another one</button></footer></main>`,
        script: `for (const button of document.querySelectorAll("button"))
            button.onclick = () => webview.send(button.dataset.event)`,
    })
