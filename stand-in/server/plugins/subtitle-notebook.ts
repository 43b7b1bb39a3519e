import { Random } from "../library/random"
import type { SampleAnime } from "../library/sample-library"
import { findAnime } from "../operations/anime"
import { sampleLibrary } from "../server-state"
import { assignIds, create } from "./components"
import type { SamplePlugin } from "./plugin"

interface Line {
    text: string
    anime: SampleAnime
    episode: number
    /** In minutes and seconds, such as "3:07". */
    time: string
}

const TEXTS = [
    "You can't return an umbrella to the rain.",
    "The last train waits for nobody. It only looks that way.",
    "I counted the ships so that somebody would.",
    "If the kettle sings before you do, you've lost.",
    "We're not lost. The map is.",
    "Nobody writes letters any more. That's why yours arrived.",
    "A cat doesn't borrow books. It lies on them until they're overdue.",
    "Say it again tomorrow, when it's true.",
]

export const subtitleNotebook: SamplePlugin = {
    id: "subtitle-notebook",
    start(host) {
        const random = new Random(7)
        const watched = host.state.get(sampleLibrary).anime.filter(({ listEntry }) => listEntry?.progress)
        const mark = (anime: SampleAnime, episode: number): Line => ({
            text: random.pick(TEXTS),
            anime,
            episode,
            time: `${random.integer(1, 22)}:${String(random.integer(0, 59)).padStart(2, "0")}`,
        })
        /** Noted lines, newest first. */
        const lines = watched.slice(0, 6).map((anime, index) => ({ ...mark(anime, 1), text: TEXTS[index] ?? "" }))

        function renderPanel() {
            const notes = lines.map((line, index) =>
                create(
                    "div",
                    {
                        onClick: `open ${index}`,
                        className: "cursor-pointer rounded-lg hover:bg-subtle",
                        style: { padding: "8px" },
                    },
                    create("p", { style: { fontStyle: "italic" } }, line.text),
                    create("p", { className: "text-sm text-muted" }, tellPlace(line)),
                ),
            )
            const empty = create("p", { className: "text-sm text-muted" }, "Mark a line in the menu of an episode.")
            host.send("tray:updated", {
                components: assignIds(create("stack", { gap: 1 }, ...(notes.length ? notes : [empty]))),
            })
        }

        const items = [{ id: "mark", label: "Mark a line" }]
        const open = (line: Line | undefined) => line && host.open(line.anime)

        return {
            "tray:list-icons": () => host.showTray({ withContent: true, width: "26rem" }),
            "tray:render": renderPanel,
            "handler:triggered": ({ handlerName }) => open(lines[Number(handlerName.replace("open ", ""))]),
            "action:episode-card-context-menu-items:render": () =>
                host.send("action:episode-card-context-menu-items:updated", { items }),
            "action:episode-grid-item-menu-items:render": () =>
                host.send("action:episode-grid-item-menu-items:updated", {
                    items: items.map((item) => ({ ...item, type: "library" })),
                }),
            "action:clicked"({ event: { episode } }) {
                if (!episode || !("baseAnime" in episode) || !episode.baseAnime?.id) return
                const line = mark(findAnime(host.state, episode.baseAnime.id), Number(episode.episodeNumber))
                lines.unshift(line)
                host.toast("success", `Noted: "${line.text}"`)
                renderPanel()
            },
            "command-palette:list": () =>
                host.send("command-palette:info", { keyboardShortcut: "alt+shift+l", placeholder: "Who said that?" }),
            "command-palette:render": () =>
                host.send("command-palette:updated", {
                    placeholder: "Who said that?",
                    items: lines.map((line, index) => ({
                        id: index,
                        value: `${line.text} ${tellPlace(line)}`,
                        label: line.text,
                        heading: line.anime.media.title.userPreferred,
                        filterType: "includes",
                    })),
                }),
            "command-palette:item-selected"({ itemId }) {
                host.send("command-palette:close", {})
                open(lines.find((_, index) => index === itemId))
            },
        }
    },
}

const tellPlace = ({ anime: { media }, episode, time }: Line) =>
    `${media.title.userPreferred}, episode ${episode}, ${time}`
