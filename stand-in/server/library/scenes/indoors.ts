/*
 * Paints four indoor pictures onto a Sheet, each built by one exported function that takes the
 * sheet and a palette and returns nothing. Shapes go down back to front, so the order of calls is
 * the stacking order and moving one changes what hides what. Positions hang on the sheet's focus
 * and width, against a bottom edge at 640. Choices and sizes come from the sheet's shared random
 * source, so an extra or moved draw changes the values that later steps receive.
 */
import { drawEmblem } from "../emblems"
import { figure } from "../figures"
import { city, cloud, crescent, rainfall, ranges, scattered, snowfall, stars, sun } from "../landscape"
import { lettersAcross } from "../letters"
import { mix, type Palette } from "../palettes"
import type { Sheet } from "../sheet"

/**
 * Book spine colours; the number of entries also sets how many buckets bookshelves sorts its books
 * into.
 */
const BOOKS = ["#a4442f", "#d0923f", "#2f6a62", "#e3cfa4", "#5f4d80", "#3f7550", "#27405e"]

/**
 * Paints the outdoor view first, then lays a wall with a window-shaped hole over it, so landscape
 * that spills past the window is hidden. Curtains, sill, silhouette and plant must follow the wall
 * or it would cover them.
 */
export function windowSeat(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const wall = mix(palette.near, palette.ink, 0.25)
    // Half the window's width: 118 to 150 on a sheet up to 480 wide, about 271 to 345 on a wider
    // one.
    const half = random.between(118, 150) * (width > 480 ? 2.3 : 1)
    const top = width > 480 ? 110 : 206
    // The height is 480 minus the top, so the window's bottom edge lies at 480 for both values of
    // top.
    const view = [focus - half, top, half * 2, 480 - top] as const
    sheet.background(palette.sky, 480)
    // One draw picks among three views: 30% night city, 35% sun over ranges, 35% cloud with snow
    // or rain.
    const outside = random.next()
    if (outside < 0.3) {
        stars(sheet, 400, palette.light)
        crescent(sheet, focus + 40, top + 70, 34, palette.light)
        city(sheet, 480, 130, palette.near, [palette.light], 0.4)
    } else if (outside < 0.65) {
        sun(sheet, focus + 30, top + 130, 56, palette)
        ranges(sheet, palette, 410, 460, 2)
    } else {
        cloud(sheet, focus + 20, 440, 120, "#ffffff", palette.far)
        if (random.chance(0.5)) snowfall(sheet)
        else rainfall(sheet)
    }
    // Rounded once here so that hole, frame, curtains and sill share the same whole-number
    // corners.
    const [x, y, w, h] = view.map(Math.round) as [number, number, number, number]
    sheet.ground = wall
    // The outer rectangle runs clockwise and the inner one anticlockwise. Under the nonzero fill
    // rule the opposite directions cancel, which leaves the window open; reversing either one
    // would fill it in.
    sheet.path(`M0 0H${width}V640H0zM${x} ${y}v${h}h${w}v${-h}z`, wall)
    sheet.line(`M${x} ${y}h${w}v${h}h${-w}zM${x + w / 2} ${y}v${h}M${x} ${y + 96}h${w}`, palette.ink, 10)
    sheet.polygon(
        [
            [x, y],
            [x - 66, y - 6],
            [x - 40, y + h + 20],
            [x - 4, y + h],
        ],
        palette.accent,
        0.85,
    )
    sheet.polygon(
        [
            [x + w, y],
            [x + w + 66, y - 6],
            [x + w + 40, y + h + 20],
            [x + w + 4, y + h],
        ],
        palette.accent,
        0.85,
    )
    sheet.rectangle(x - 60, y + h, w + 120, 16, palette.ink)
    // A faint patch of light on the floor, its far edge shifted 40 to the right of its near edge
    // so it appears to fall at a slant.
    sheet.polygon(
        [
            [x + 10, 640],
            [x + w - 10, 640],
            [x + w + 30, 560],
            [x + 50, 560],
        ],
        palette.light,
        0.16,
    )
    // At half scale the lowest point, 94, lands 47 below the origin: 480 - 46 + 47 = 481, so the
    // silhouette sits on the sill.
    sheet.placed(focus + random.between(-50, 50), y + h - 46, 0.5, () => {
        sheet.line("M38 84Q104 86 88 24Q82 2 98-6", palette.ink, 15)
        sheet.path("M-50 94Q-62 22-24-14Q-42-38-38-92L-14-68H14L38-92Q42-38 24-14Q62 22 50 94z", palette.ink)
    })
    plant(sheet, focus - half + 10, y + h, palette)
    if (random.chance(0.5)) figure(sheet, focus + half - 10, 640, 300, { color: palette.ink, accent: palette.accent })
}

function plant(sheet: Sheet, x: number, foot: number, { ink, accent, far }: Palette) {
    sheet.placed(x, foot, 1, () => {
        // Each leaf starts at its own origin, so the turn fans all five out from one root. That
        // root, at -34, lies just below the pot's rim at -36, and the pot is drawn afterwards to
        // cover it.
        for (const turn of [-50, -24, 0, 24, 52]) {
            sheet.placed(0, -34, 1, () => sheet.path("M0 0Q-16-36 0-74Q16-36 0 0z", mix(far, ink, 0.35)), turn)
        }
        sheet.path("M-20-36H20L14 0H-14z", accent)
    })
}

/**
 * Fills the whole sheet with books, then paints a round window over the middle of them, so no book
 * has to be left out to make room for it.
 */
export function bookshelves(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    const wood = mix(palette.ink, "#4a2a16", 0.6)
    sheet.background([mix(wood, "#8a5a30", 0.3), wood])
    // One list of outlines per spine colour, so each colour is drawn as a single path instead of
    // one path per book.
    const rows = BOOKS.map(() => [] as string[])
    for (let shelf = 1; shelf <= 6; shelf++) {
        // Feet fall at 98, 204 and so on to 628, the same heights at which the boards below begin.
        // Change both formulas together.
        const foot = shelf * 106 - 8
        for (let x = 3; x < width; ) {
            const thick = random.integer(11, 25)
            const tall = random.integer(60, 90)
            // About 6% of the books are left out, but x still moves on by their width, which
            // leaves a gap. Heights peak at 90, under the 96 free between one board and the next.
            if (!random.chance(0.06)) random.pick(rows).push(`M${x} ${foot}v${-tall}h${thick}v${tall}z`)
            x += thick + 2
        }
    }
    rows.forEach((books, index) => {
        sheet.path(books.join(""), mix(BOOKS[index] ?? "#000000", palette.near, 0.25))
    })
    const shelves = Array.from({ length: 6 }, (_, shelf) => `M0 ${shelf * 106 + 98}h${width}v10H0z`)
    sheet.path(shelves.join(""), mix(wood, "#000000", 0.3))
    const [x, y, radius] = [focus, 300, random.between(110, 150)]
    sheet.glow(x, y, radius * 2.4, "#ffcf80", 0.75)
    sheet.circle(x, y, radius + 12, mix(wood, "#000000", 0.4))
    // The gradient spans exactly the top to the bottom of the circle, so the full run of sky
    // colours shows inside it.
    sheet.circle(x, y, radius, sheet.gradient([...palette.sky], y - radius, y + radius))
    sheet.line(
        `M${Math.round(x)} ${Math.round(y - radius)}v${Math.round(radius * 2)}M${Math.round(x - radius)} ${y}h${Math.round(radius * 2)}`,
        mix(wood, "#000000", 0.4),
        8,
    )
    if (random.chance(0.4)) drawEmblem(sheet, { ...palette, ink: "#140a06" }, "cat", x, y + radius - 30, 110)
    else {
        // Two rails lean inward towards the top, and the rungs shorten from 48 to 38 to stay
        // between them.
        sheet.line(
            `M${Math.round(x - 100)} 640L${Math.round(x - 76)} 220M${Math.round(x - 50)} 640L${Math.round(x - 40)} 220M${Math.round(x - 96)} 580h48M${Math.round(x - 92)} 510h46M${Math.round(x - 87)} 440h42M${Math.round(x - 83)} 370h40M${Math.round(x - 80)} 300h38`,
            "#140a06",
            7,
        )
        figure(sheet, x + 30, 640, 250, { color: "#140a06", accent: palette.accent })
    }
}

export function kitchenCounter(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    // The last sky colour tints the wall; light steps in if the sky list is empty.
    const wall = mix(palette.sky.at(-1) ?? palette.light, palette.far, 0.25)
    sheet.background([mix(wall, palette.near, 0.25), wall])
    const tiles = Array.from({ length: 9 }, (_, row) => `M0 ${60 + row * 48}H${width}`)
    sheet.line(tiles.join(""), palette.light, 2, 0.45)
    const cloth = ["暖", "簾", "湯", "麺"]
    // Panels are 92 wide on a pitch of 96, leaving a gap of 4. The index moves with x to alternate
    // the colours and cycle the four characters, so on a 480 sheet the fifth panel repeats the
    // first character.
    for (let x = 0, index = 0; x < width; x += 96, index++) {
        sheet.path(
            `M${x + 2} 0h92v${random.integer(96, 108)}q-46 10-92 0z`,
            index % 2 ? palette.accent : mix(palette.accent, palette.ink, 0.2),
        )
        sheet.circle(x + 48, 54, 22, palette.light, 0.9)
        sheet.path(
            lettersAcross(cloth[index % cloth.length] ?? "", x + 48, 64, 28, { anchor: "middle" }),
            palette.accent,
        )
    }
    for (const x of [focus - 120, focus + 120]) {
        sheet.line(`M${Math.round(x)} 100V190`, palette.ink, 3)
        sheet.glow(x, 216, 150, "#ffd890", 0.8)
        sheet.path(`M${Math.round(x - 34)} 222q34-56 68 0z`, palette.ink)
    }
    sheet.rectangle(0, 520, width, 120, mix(palette.near, palette.ink, 0.3))
    sheet.rectangle(0, 520, width, 14, palette.far)
    drawEmblem(sheet, palette, "kitchen", focus, 430, random.between(230, 280))
}

export function stageLights(sheet: Sheet, palette: Palette) {
    const { random, focus, width } = sheet
    sheet.background([palette.ink, palette.near, palette.far])
    const colors = [palette.accent, palette.light, palette.sky.at(-1) ?? palette.far]
    for (let beam = 0; beam < 6; beam++) {
        // Lamps spread over the full width while their feet stay 60 apart around the focus, so on
        // a wide sheet the beams converge. At width 480 the first lamp is at 40 and its beam lands
        // at focus - 150.
        const x = ((beam + 0.5) / 6) * width
        const foot = focus + (beam - 2.5) * 60
        sheet.polygon(
            [
                [x - 6, -10],
                [x + 6, -10],
                [foot + 80, 560],
                [foot - 80, 560],
            ],
            colors[beam % 3] ?? "#fff",
            0.22,
        )
        sheet.circle(x, 4, 10, colors[beam % 3] ?? "#fff")
    }
    sheet.glow(focus, 430, 260, palette.light, 0.6)
    sheet.marks(scattered(sheet, 40, 0, 460), palette.light, 4, { opacity: 0.7 })
    sheet.path(`M${focus - 260} 560Q${focus} 520 ${focus + 260} 560V640H${focus - 260}z`, palette.ink)
    // Counts down so the outer, smaller figures are drawn first and the centre one ends up on top.
    // A pick of 2 gives five figures; the outermost stand 168 from the focus at size 190. Place 0
    // uses the single side 0, so the centre is not drawn twice.
    for (let place = random.pick([0, 1, 2]); place >= 0; place--) {
        for (const side of place ? [-1, 1] : [0]) {
            figure(sheet, focus + side * place * 84, 556 + place * 6, 230 - place * 20, {
                color: palette.ink,
                accent: palette.accent,
            })
        }
    }
    // One spot every 36 units plus jitter, 14 of them at width 480. The list is kept so the accent
    // strokes below start from the same spots as the dark marks.
    const crowd = Array.from(
        { length: Math.ceil(width / 36) },
        (_, index) => [index * 36 + random.between(0, 14), 632 + random.between(-10, 8)] as const,
    )
    sheet.marks(crowd, mix(palette.ink, "#000000", 0.4), 40)
    sheet.marks(
        crowd.filter(() => random.chance(0.5)),
        palette.accent,
        5,
        { length: -34, slant: 8 },
    )
}
