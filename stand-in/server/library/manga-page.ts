/*
 * Draws manga pages as SVG text. A title page shows the cover with a chapter plate; other pages
 * are divided into panels, filled with scenes or characters, and then overlaid with screentone,
 * borders, speech bubbles and sometimes a sound effect. One random generator, seeded with the
 * work, chapter and page, is handed through most of the helpers, which makes a page repeatable.
 * Adding, removing or reordering a draw therefore changes whatever is drawn after it on the page.
 */
import type { CatalogueWork } from "./catalogue"
import { drawPicture } from "./drawn-picture"
import { lettersAcross, lettersDown } from "./letters"
import { PALETTES, type Palette } from "./palettes"
import { person } from "./portrait"
import { Random, seedOf } from "./random"
import { busStop } from "./scenes/evenings"
import { windowSeat } from "./scenes/indoors"
import { layeredValley, woodland } from "./scenes/land"
import { cityNight, nightShops, nightTrain, shrineSteps } from "./scenes/town"
import { harbourTown, openSea, wetStreet } from "./scenes/water"
import { element, Sheet } from "./sheet"

/**
 * A rectangle in page units, with `x` and `y` at its top left corner.
 */
interface Frame {
    x: number
    y: number
    width: number
    height: number
}

type Scene = (sheet: Sheet, palette: Palette) => void

const PAGE = { width: 1100, height: 1600 }
const MARGIN = 80
const GUTTER = 22
const INK = "#141214"
const PAPER = "#f7f6f0"

const SCENES: Scene[] = [
    busStop,
    cityNight,
    harbourTown,
    layeredValley,
    nightShops,
    nightTrain,
    openSea,
    shrineSteps,
    wetStreet,
    windowSeat,
    woodland,
]
const EVENINGS = PALETTES.filter(({ tone }) => tone === "dusk")

/** Rows of panels on a page, with the relative height of each row and the relative widths of its panels. */
const LAYOUTS: [height: number, widths: number[]][][] = [
    [
        [4, [1]],
        [3, [1, 1]],
        [3, [1]],
    ],
    [
        [4, [3, 2]],
        [5, [1]],
    ],
    [
        [3, [1]],
        [3, [2, 3]],
        [3, [3, 2]],
    ],
    [
        [6, [1]],
        [3, [1, 1]],
    ],
    [
        [3, [1, 1]],
        [2, [1]],
        [4, [2, 3]],
    ],
]

/** Texts of speech bubbles. Spaces separate the columns. */
const SPEECH =
    `まだ灯りが ついている|本当に？|だれか いるの？|……|おかえり なさい|約束した じゃないか|雨が やまないね|もう 行かなきゃ
それは 秘密|ちょっと 待って|聞こえた？|ここで 降ります|お茶に しよう|また明日|名前を 教えて|忘れ物 ですよ|ずっと 待っていた|静かに|見つけた！
猫は 知っている|海の 匂いがする|あの日と 同じだ|大丈夫|まさか……|ごめんね|笑わないで`
        .split(/[|\n]/)
        .map((columns) => columns.split(" "))

const SOUNDS = ["ザアア", "カラン", "シーン", "ゴトン", "ドン", "ガラッ"]

/** True if the picture covers two pages, which happens in some chapters. */
export const isSpread = (chapter: number, page: number) => page === 5 && Math.floor(chapter) % 3 === 0

/**
 * The chapter number is rounded down for the spread rule, so page 5 of chapter 12.5 is 2200 wide,
 * like that of chapter 12.
 */
export function mangaPageSize(chapter: number, page: number) {
    return isSpread(chapter, page) ? { ...PAGE, width: PAGE.width * 2 } : PAGE
}

/** Draws a page of a chapter. Page 0 is the title page. */
export function drawMangaPage(work: CatalogueWork, chapter: number, page: number): string {
    const random = new Random(seedOf(`${work.id} ${chapter} ${page}`))
    const { width, height } = mangaPageSize(chapter, page)
    // A spread is a single row with a single panel, and skips the random choice of a layout.
    const panels =
        page === 0 ? [] : divide({ width, height }, isSpread(chapter, page) ? [[1, [1]]] : random.pick(LAYOUTS))
    const content = page === 0 ? titlePage(work, chapter) : storyPage(work, panels, random)
    const view = { xmlns: "http://www.w3.org/2000/svg", width, height, viewBox: `0 0 ${width} ${height}` }
    return element("svg", view, element("rect", { width, height, fill: PAPER }) + content)
}

function titlePage(work: CatalogueWork, chapter: number): string {
    const cover = embed(drawPicture(work, "cover"), { x: 0, y: 0, ...PAGE }, "cover")
    // The plate is centered on the page: 380 + 340 / 2 = 550, which is also the anchor of the
    // heading.
    const plate = element("rect", { x: 380, y: 1420, width: 340, height: 110, fill: PAPER })
    const heading = lettersAcross(`第${chapter}話`, 550, 1496, 60, { anchor: "middle" })
    return cover + plate + element("path", { d: heading, fill: INK })
}

function storyPage(work: CatalogueWork, panels: Frame[], random: Random): string {
    // Taking scenes by index from one shuffled list keeps a scene from appearing twice on a page.
    // The speech texts below work the same way.
    const places = random.shuffled(SCENES)
    const drawings = panels.map((frame, index) => {
        const place = places[index] ?? openSea
        return embed(drawPanel(work, frame, place, random), frame, `panel${index}`)
    })
    const borders = panels.map((frame) => element("rect", { ...frame, fill: "none", stroke: INK, "stroke-width": 6 }))
    const speech = random.shuffled(SPEECH)
    const bubbles = panels.map((frame, index) => (random.chance(0.7) ? bubble(speech[index] ?? [], frame, random) : ""))
    // Only the drawings pass through the filter. Borders, bubbles and lettering are already black
    // and white.
    const printed = element("g", { filter: "url(#print)" }, drawings.join(""))
    const tone = panels.map((frame) => element("rect", { ...frame, fill: "url(#tone)" }))
    // Later elements cover earlier ones. The dots must lie above the drawings but below the
    // bubbles, whose white fill hides them, and the borders cover the cut edges of the pictures.
    return [PRINT, printed, ...tone, ...borders, ...bubbles, sound(panels, random)].join("")
}

/** Filter and pattern that make pictures look printed in black ink with screentone. */
const PRINT = element(
    "defs",
    {},
    element(
        "filter",
        { id: "print", x: 0, y: 0, width: 1, height: 1 },
        element("feColorMatrix", { type: "saturate", values: 0 }) +
            element(
                "feComponentTransfer",
                {},
                ["R", "G", "B"]
                    .map((channel) => element(`feFunc${channel}`, { type: "gamma", amplitude: 1.15, exponent: 0.85 }))
                    .join(""),
            ),
    ) +
        element(
            "pattern",
            { id: "tone", width: 7, height: 7, patternUnits: "userSpaceOnUse", patternTransform: "rotate(45)" },
            element("circle", { cx: 3, cy: 3, r: 1.1, fill: INK, opacity: 0.35 }),
        ),
)

function divide({ width, height }: Pick<Frame, "width" | "height">, rows: [number, number[]][]): Frame[] {
    const heights = shares(
        height,
        rows.map(([share]) => share),
    )
    return rows.flatMap(([, columns], row) =>
        shares(width, columns).map(([x, span]) => {
            const [y, high] = heights[row] ?? [0, 0]
            return { x, y, width: span, height: high }
        }),
    )
}

/** Divides a length into parts, with margins around and gutters between them. */
function shares(length: number, parts: number[]): [start: number, length: number][] {
    // Margins and gutters are subtracted before the rest is shared out. A width of 1100 with parts
    // 3 and 2 leaves 1100 - 160 - 22 = 918, or 183.6 per unit. The panels start at 80 and 652.8,
    // and the second ends at 1020, exactly one margin before the edge.
    const unit = (length - 2 * MARGIN - GUTTER * (parts.length - 1)) / parts.reduce((sum, part) => sum + part, 0)
    let start = MARGIN
    return parts.map((part) => {
        const begin = start
        start += part * unit + GUTTER
        return [begin, part * unit]
    })
}

function drawPanel(work: CatalogueWork, { width, height }: Frame, place: Scene, random: Random): string {
    // Gives the sheet the panel's proportions, based on a height of 640. A spread's panel of 2040
    // by 1440 becomes 907 wide, just over the limit below, so spreads always show a scene and
    // never a speaker.
    const wide = Math.round((640 * width) / height)
    if (wide < 900 && random.chance(0.65)) return drawSpeaker(work, wide, random)
    const sheet = new Sheet(wide, random)
    place(sheet, random.pick(EVENINGS))
    return sheet.toString()
}

/** Draws one of the story's three characters, who look the same on every page. */
function drawSpeaker(work: CatalogueWork, width: number, random: Random): string {
    // `member` is seeded with the work and a number from 1 to 3, without chapter or page, so it
    // repeats across pages. Mood, position and size use the page's `random` instead; drawing them
    // from `member` would shift its sequence and change the character.
    const member = new Random(seedOf(`${work.id} ${random.integer(1, 3)}`))
    const palette = member.pick(EVENINGS)
    const sheet = new Sheet(width, member)
    drawMood(sheet, palette, random)
    person(sheet, width * random.between(0.42, 0.58), 340, random.integer(300, 420), palette)
    return sheet.toString()
}

function drawMood(sheet: Sheet, palette: Palette, random: Random) {
    const { width } = sheet
    const mood = random.integer(0, 2)
    if (mood === 0) return sheet.background(["#ffffff", "#cfcfcf"])
    if (mood === 1) return sheet.background([...palette.sky])
    sheet.background(["#ffffff"])
    const rays = Array.from({ length: 70 }, (_, index) => {
        // The rays are about 0.09 radians apart and move by at most 0.03, so they look uneven but
        // keep their order. They start 230 to 330 from the center, which leaves room for the
        // character, and end far outside the picture.
        const turn = (index / 70) * 2 * Math.PI + random.between(-0.03, 0.03)
        const [x, y] = [Math.cos(turn), Math.sin(turn)]
        const inner = random.between(230, 330)
        const from = `${Math.round(width / 2 + x * inner)} ${Math.round(300 + y * inner)}`
        return `M${from}L${Math.round(width / 2 + x * 1300)} ${Math.round(300 + y * 1300)}`
    })
    sheet.line(rays.join(""), INK, 5)
}

/** Embeds a picture. Its gradients are renamed because IDs must be unique within an SVG file. */
function embed(svg: string, { x, y, width, height }: Frame, name: string): string {
    // Builds an empty element just to get its attributes as text: the slice cuts off `<svg` at the
    // start and `/>` at the end.
    const place = element("svg", { x, y, width, height, preserveAspectRatio: "xMidYMid slice" }).slice(4, -2)
    // In `panel1`, `id="g3"` becomes `id="panel1g3"`, and references to it change alike. Only IDs
    // that begin with "g" are renamed. The second replacement expects the root tag to start with
    // `xmlns`, `width` and `height` in this order; otherwise the picture would keep its own size
    // and position.
    return svg
        .replace(/(id="|url\(#)g/g, `$1${name}g`)
        .replace(/^<svg xmlns="[^"]+" width="\d+" height="\d+"/, `<svg${place}`)
}

function bubble(columns: string[], frame: Frame, random: Random): string {
    const size = 34
    // `columns` must not be empty, because `Math.max` without arguments is -Infinity, which would
    // end up in the SVG.
    const longest = Math.max(...columns.map((column) => column.length))
    // `wide` and `high` are radii, not full sizes. Two columns with at most 5 letters give 2 * 34
    // * 0.75 + 44 = 95 and 5 * 34 / 2 + 48 = 133.
    const wide = columns.length * size * 0.75 + 44
    const high = (longest * size) / 2 + 48
    // Puts the balloon 12 units inside the left or right border. Vertically it may stick out of
    // the panel's top by up to 26.
    const x = random.chance(0.5) ? frame.x + wide + 12 : frame.x + frame.width - wide - 12
    const y = frame.y + high + random.integer(-26, 30)
    const balloon = element("ellipse", {
        cx: x,
        cy: y,
        rx: wide,
        ry: high,
        fill: "#fff",
        stroke: INK,
        "stroke-width": 5,
    })
    const texts = columns.map((column, index) => {
        // Japanese columns run from right to left, so the first one gets the largest `x`. Two
        // columns lie 22.95 to the right and left of the center. All columns start at the same
        // height, even if one is shorter.
        const middle = x + ((columns.length - 1) / 2 - index) * size * 1.35
        return element("path", { d: lettersDown(column, middle, y - (longest * size) / 2, size), fill: INK })
    })
    return balloon + texts.join("")
}

function sound(panels: Frame[], random: Random): string {
    const frame = random.pick(panels)
    if (random.chance(0.6)) return ""
    const x = frame.x + frame.width * random.between(0.3, 0.7)
    const y = frame.y + frame.height - 40
    // `paint-order` puts the wide white stroke behind the fill. By default it would be painted
    // over the black letters.
    const outline = { stroke: "#fff", "stroke-width": 14, "paint-order": "stroke", "stroke-linejoin": "round" }
    return element("path", {
        d: lettersAcross(random.pick(SOUNDS), x, y, 96, { anchor: "middle" }),
        fill: INK,
        ...outline,
        transform: `rotate(${random.integer(-14, 8)} ${x} ${y})`,
    })
}
