import type { SampleAnime } from "../library/sample-library"
import { sampleLibrary } from "../server-state"
import type { SamplePlugin } from "./plugin"
import { asMarkup, writePage } from "./web-page"

const PLACE = "home-screen-bottom"
const GREETINGS = [
    "from the long nights",
    "from under the blossoms",
    "from the end of the pier",
    "from the falling leaves",
]
const SEASONS = ["Winter", "Spring", "Summer", "Fall"]
const MONTHS = 3

/** Returns the most recent season that has ended. */
function lastSeason(today = new Date()) {
    const end = new Date(today.getFullYear(), Math.floor(today.getMonth() / MONTHS) * MONTHS)
    const begin = new Date(end.getFullYear(), end.getMonth() - MONTHS)
    return { begin, end, number: begin.getMonth() / MONTHS }
}

export const seasonPostcards: SamplePlugin = {
    id: "season-postcards",
    start: (host) => ({
        "webview:mounted"({ slot }) {
            if (slot !== PLACE) return
            const { begin, end, number } = lastSeason()
            const finished = host.state.get(sampleLibrary).anime.filter(({ listEntry }) => {
                const { year, month } = listEntry?.completedAt ?? {}
                const date = year && month ? new Date(year, month - 1) : undefined
                return date && date >= begin && date < end
            })
            const content = writePostcard(
                `${SEASONS[number]} ${begin.getFullYear()}`,
                GREETINGS[number] ?? "",
                finished,
            )
            host.send("webview:iframe", { slot, content, options: { fullWidth: true, autoHeight: true } })
        },
    }),
}

const MAX_PICTURES = 12

const writePostcard = (season: string, greeting: string, finished: SampleAnime[]) =>
    writePage({
        style: `
            body { padding: 24px 0 }
            article { display: grid; grid-template-columns: 3fr 2fr; max-width: 860px; margin: auto; border-radius: 6px; overflow: hidden; color: #37322a; background: #ece3d0; box-shadow: 0 1px 0 rgb(255 255 255 / 0.3) inset }
            figure { display: grid; grid-template-columns: repeat(6, 1fr); gap: 3px; padding: 12px; align-content: center }
            img { width: 100%; aspect-ratio: 3 / 4; border-radius: 2px }
            div { position: relative; padding: 20px 20px 20px 22px; border-left: 1px solid #c9bda4 }
            h2 { padding-right: 68px; font: italic 600 22px/1.2 Georgia, "Noto Serif", serif } p { color: #6b6252; font: italic 14px/1.5 Georgia, "Noto Serif", serif }
            i { position: absolute; top: 18px; right: 18px; width: 48px; height: 58px; border: 3px dotted #ece3d0; outline: 1px solid #c9bda4; background: radial-gradient(circle at 50% 62%, #e8a04c 0 11px, transparent 12px), linear-gradient(#2f5d74 62%, #1f4052 62%) }
            ul { margin-top: 14px; padding: 0; list-style: none } li { padding: 5px 0; font-size: 13px; border-bottom: 1px solid #d5cab2; white-space: nowrap; overflow: hidden; text-overflow: ellipsis }
            @media (max-width: 600px) { article { grid-template-columns: 1fr } div { border: 0 } }`,
        body: `<article><figure>${finished
            .slice(0, MAX_PICTURES)
            .map(({ media }) => `<img src="${media.coverImage.large}" alt="">`)
            .join("")}</figure>
            <div><i></i><h2>${season}</h2><p>Greetings ${greeting}.</p>
            ${finished.length ? `<ul>${finished.slice(0, 5).map(writeLine).join("")}</ul>` : "<p>You finished nothing. It must have been lovely outside.</p>"}
            ${finished.length > 5 ? `<p>And ${finished.length - 5} more.</p>` : ""}</div></article>`,
    })

const writeLine = ({ media }: SampleAnime) => `<li>${asMarkup(media.title.userPreferred)}</li>`
