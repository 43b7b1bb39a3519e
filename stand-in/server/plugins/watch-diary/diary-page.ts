import { asMarkup, writePage } from "../web-page"
import { type Evening, nameDay } from "./evenings"

const STYLE = `
body { max-width: 760px; margin: auto; padding: 36px 16px 64px }
h1 + p { margin: 6px 0 36px; max-width: 56ch }
section { display: grid; grid-template-columns: 72px 1fr; gap: 0 20px; padding: 22px 0; border-top: 1px solid var(--line) }
time { grid-row: span 9; text-align: center }
time b { display: block; font-size: 34px; line-height: 1.1; font-weight: 650; font-variant-numeric: tabular-nums }
time small { display: block }
section > p { margin-bottom: 10px; font-style: italic }
section > button { display: flex; align-items: center; gap: 14px; width: 100%; margin: 0 -8px; padding: 8px; text-align: left; background: none; border-radius: 14px }
section > button:hover { background: rgb(255 255 255 / 0.05) }
img { width: 54px; height: 72px; border-radius: 8px }
button b, button small { display: block; line-height: 1.4 }
button b { font-size: 15px } button small { font-weight: 400; font-size: 13px }
@media (max-width: 500px) { section { grid-template-columns: 48px 1fr; gap: 0 12px } time b { font-size: 26px } }`

export function writeDiaryPage(evenings: Evening[], town: string) {
    const days = [...new Set(evenings.map(({ date }) => date.toDateString()))]
    const place = town ? `The weather is that of ${asMarkup(town)}.` : "The weather is that of the harbour."
    return writePage({
        style: STYLE,
        body: `<h1>Watch Diary</h1><p>What you watched, on which evening. ${place}</p>
            ${evenings.length ? "" : "<p>Nothing yet. The first page is waiting for tonight.</p>"}
            ${days.map((day) => writeDay(evenings.filter(({ date }) => date.toDateString() === day))).join("")}`,
        script: `for (const button of document.querySelectorAll("button"))
            button.onclick = () => webview.send("open", { id: Number(button.value) })`,
    })
}

function writeDay(evenings: Evening[]): string {
    const [{ date, weather }] = evenings as [Evening]
    const month = date.toLocaleDateString("en", { month: "short", year: "numeric" })
    return `<section aria-label="${nameDay(date)}">
        <time><b>${date.getDate()}</b><small>${month}</small></time>
        <p>${weather.remark}</p>
        ${evenings.map(writeEvening).join("")}</section>`
}

const writeEvening = ({ anime: { media }, episode }: Evening) =>
    `<button value="${media.id}"><img src="${media.coverImage.large}" alt="">
        <span><b>${asMarkup(media.title.userPreferred)}</b><small>Episode ${episode}${media.episodes === episode ? ", the last one" : ""}</small></span></button>`
