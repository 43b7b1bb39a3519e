/*
 * Draws one flat emblem that suits a title's motif, at a given place, size and angle. `drawEmblem`
 * picks a name from the motif's list with the sheet's own generator, then runs that drawing inside
 * a placed, scaled and turned frame. The drawings therefore use fixed coordinates around the
 * origin, with y growing downwards. They paint from back to front, so the order of the calls
 * decides what covers what. Most colors come from the palette, so that an emblem matches its
 * picture; a few, such as the egg's, are fixed.
 */
import type { Palette } from "./palettes"
import type { Sheet } from "./sheet"
import type { Motif } from "./title-words"

/**
 * Draws around the origin only. Position, size and angle belong to `drawEmblem`.
 */
type Emblem = (sheet: Sheet, palette: Palette) => void

/** Large, flat motifs of about 200 by 200 units, centered on the origin. */
const EMBLEMS = {
    // The tail comes first and starts at x 38, inside the body, whose edge is near x 51 at that
    // height. The body then hides the tail's blunt end.
    cat(sheet, { ink, light }) {
        sheet.line("M38 84Q104 86 88 24Q82 2 98-6", ink, 15)
        sheet.path("M-50 94Q-62 22-24-14Q-42-38-38-92L-14-68H14L38-92Q42-38 24-14Q62 22 50 94z", ink)
        sheet.path("M-22-44q8-8 14 0q-7 5-14 0zM8-44q8-8 14 0q-7 5-14 0z", light)
    },
    // The pale cheeks go over the colored head, and the nose, inner ears and closed eyes over
    // both. Each shape mirrors itself at x 0, so a change to one side needs the same change with
    // the other sign.
    fox(sheet, { accent, ink }) {
        sheet.path("M-86-92L-30-52H30L86-92Q96-6 0 92Q-96-6-86-92z", accent)
        sheet.path("M-82-18Q-34-18 0 40Q34-18 82-18Q66 42 0 92Q-66 42-82-18z", "#fff6e6")
        sheet.path("M-13 76Q0 66 13 76Q8 92 0 94Q-8 92-13 76zM-72-74L-42-50L-66-34zM72-74L42-50L66-34z", ink)
        sheet.line("M-46-6Q-34-18-22-4M46-6Q34-18 22-4", ink, 6)
    },
    whale(sheet, { near, light, ink }) {
        sheet.path(
            "M-112 14Q-92-52-8-50Q54-48 80-8Q86-40 62-56Q94-58 100-36Q112-58 136-48Q124-24 104-18Q112 6 92 26Q44 64-34 58Q-98 52-112 14z",
            near,
        )
        // The pale belly covers the lower body. The grooves on it use the body's color again, so
        // they look like gaps in the belly.
        sheet.path("M-110 20Q-50 34 12 22Q-14 62-60 54Q-98 48-110 20z", light, { opacity: 0.9 })
        sheet.line("M-96 32Q-60 44-20 36M-86 42Q-60 50-34 46", near, 3)
        sheet.circle(-66, 4, 5, ink)
        sheet.line("M-30-54Q-34-84-54-84M-30-54Q-28-86-8-88", light, 6)
    },
    // The canopy hides the middle of the stick. It is half an ellipse around y 14 with a height of
    // 92, so its top is at y -78 and the stick, which starts at -92, shows 14 units of tip. Six
    // scallops of 32 units make up the width of 192.
    umbrella(sheet, { accent, ink, light }) {
        sheet.line("M0-92V74q0 20 17 20t17-18", ink, 8)
        sheet.path(
            "M-96 14A96 92 0 0 1 96 14Q80-6 64 14Q48-6 32 14Q16-6 0 14Q-16-6-32 14Q-48-6-64 14Q-80-6-96 14z",
            accent,
        )
        sheet.path("M-32 14Q-30-50 0-78Q30-50 32 14Q16-6 0 14Q-16-6-32 14z", light, { opacity: 0.35 })
    },
    // The glow comes first, so that it shines from behind the paper. The ribs sag in the middle,
    // which makes the flat shape look round.
    lantern(sheet, { accent, ink, light }) {
        sheet.glow(0, 0, 150, light, 0.5)
        sheet.path("M-46-72H46Q92 0 46 72H-46Q-92 0-46-72z", accent)
        sheet.line(
            "M-57-48Q0-36 57-48M-66-24Q0-10 66-24M-69 0Q0 16 69 0M-66 24Q0 40 66 24M-57 48Q0 64 57 48",
            ink,
            2.5,
            0.45,
        )
        sheet.path("M-40-88H40V-70H-40zM-40 70H40V88H-40zM-3-118H3V-88H-3zM-3 88H3V122H-3z", ink)
    },
    clock(sheet, { ink, light, accent }) {
        // The smaller face leaves a rim of 98 - 86 = 12 units.
        sheet.circle(0, 0, 98, ink)
        sheet.circle(0, 0, 86, light)
        // Marks are 30 degrees apart and run from radius 66 to 78, inside the face. Sine gives x
        // and cosine gives y, so they start at the bottom, which doesn't matter for a full circle.
        // Hour 1 becomes "M33 57L39 68".
        const hours = Array.from({ length: 12 }, (_, hour) => {
            const [x, y] = [Math.sin((hour * Math.PI) / 6), Math.cos((hour * Math.PI) / 6)]
            return `M${Math.round(x * 66)} ${Math.round(y * 66)}L${Math.round(x * 78)} ${Math.round(y * 78)}`
        })
        sheet.line(hours.join(""), ink, 6)
        sheet.line("M0 0L-28-34", ink, 9)
        sheet.line("M0 14L20-62", accent, 6)
        sheet.circle(0, 0, 7, ink)
    },
    letter(sheet, { light, near, accent }) {
        sheet.path("M-98-62H98V66H-98z", light)
        // One path holds the flap and the two lower folds. The folds are single lines without an
        // area, so only their stroke shows; they end at x -26 and 26, where the flap's edges cross
        // y 0.
        sheet.path("M-98-62L0 22L98-62zM-98 66L-26 0M98 66L26 0", "#fff8ea", { stroke: near, width: 4 })
        // The seal reaches down to y 33 and so covers the flap's tip at y 22.
        sheet.circle(0, 14, 19, accent)
    },
    book(sheet, { accent, ink, light }) {
        sheet.path("M-106-44Q-50-64 0-34Q50-64 106-44V70Q50 50 0 78Q-50 50-106 70z", ink)
        // The pages end 10 units inside the cover on the left and right, which leaves it visible
        // as a border. Both pages meet at x 0.
        sheet.path("M-96-52Q-46-72 0-42V66Q-46 40-96 58zM96-52Q46-72 0-42V66Q46 40 96 58z", light)
        sheet.line(
            "M-80-32Q-46-44-16-26M-80-10Q-46-22-16-4M-80 12Q-46 0-16 18M80-32Q46-44 16-26M80-10Q46-22 16-4",
            ink,
            3,
            0.4,
        )
        sheet.path("M52-62L70-62V-6L61-16L52-6z", accent)
    },
    bowl(sheet, { accent, ink, light }) {
        sheet.line("M-32-62q-14-20 0-36t0-34M4-66q-14-20 0-36t0-34M40-62q-14-20 0-36t0-34", light, 6, 0.7)
        // Food keeps its own colors in every palette. The bowl is painted later, and its rim at y
        // -24 hides the flat bottom of this heap at y -22.
        sheet.path("M-92-22Q0-70 92-22z", "#f3cf7e")
        sheet.line("M-70-28Q-40-50 0-30T70-28M-50-36Q-10-54 34-34", "#d99f3f", 4)
        sheet.circle(-34, -34, 17, "#fff8ea")
        sheet.circle(-34, -34, 8, "#f2a93b")
        sheet.path("M18-58L58-66L64-24L26-22z", ink)
        sheet.path("M-102-24H102Q98 50 40 76V90H-40V76Q-98 50-102-24z", accent)
        sheet.line("M-94 2Q0 16 94 2", light, 5)
        sheet.line("M30-30L112-98M44-28L122-84", ink, 5)
    },
    robot(sheet, { far, ink, accent, light }) {
        // Antenna and arms start at or just inside the head's outline, so the head, painted next,
        // leaves no gap.
        sheet.line("M0-70V-104M-84 0H-104M84 0H104", ink, 8)
        sheet.circle(0, -106, 9, accent)
        sheet.path("M-64-72H64Q84-72 84-52V36Q84 60 60 60H-60Q-84 60-84 36V-52Q-84-72-64-72zM-40 68H40L54 96H-54z", far)
        sheet.path("M-58-44H58V10H-58z", ink)
        sheet.circle(-28, -17, 14, light)
        sheet.circle(28, -17, 14, light)
        sheet.line("M-30 34H30M-16 26V42M0 26V42M16 26V42", ink, 4)
    },
    kite(sheet, { accent, light, ink }) {
        sheet.path("M0-104L66-20L0 84L-66-20z", accent)
        // Two opposite quarters, the upper right and the lower left, go over the whole kite and
        // give it a checked pattern.
        sheet.path("M0-104L66-20H0zM0 84L-66-20H0z", light)
        sheet.line("M0 84q24 20 4 42t8 40", ink, 3)
        sheet.path("M0 112l16-9v18zM4 112l-16-9v18zM6 140l16-9v18zM10 140l-16-9v18z", accent)
    },
    planet(sheet, { far, accent, light }) {
        // The far side of the ring, fainter and painted before the planet, which hides its middle.
        // The near side is the last line of this emblem and has the same two end points, so they
        // must be moved together.
        sheet.line("M-116 34Q-60-20 108-44", light, 9, 0.5)
        sheet.circle(0, 0, 68, far)
        sheet.path("M-66-16Q0 8 66-18A68 68 0 0 1 67 8Q0 34-67 10A68 68 0 0 1-66-16z", accent)
        sheet.line("M-116 34Q-132 54-96 48Q10 30 110-30Q134-50 108-44", light, 9)
    },
    moon(sheet, { light, accent }) {
        // Two arcs between the same points form the crescent. The points are about 151 units
        // apart, which an inner radius of 76 only just spans; SVG would enlarge a radius that is
        // too small.
        sheet.path("M22-94A96 96 0 1 0 92 40A76 76 0 0 1 22-94z", light)
        sheet.path("M52-40l7 17 18 1-14 12 5 18-16-10-16 10 5-18-14-12 18-1z", accent)
    },
    flower(sheet, { accent, light, near }) {
        sheet.line("M0 30Q-8 90 6 150", near, 9)
        sheet.path("M0 120Q-50 112-62 66Q-14 68 0 120z", near)
        // Nine petals at steps of 40 degrees fill the circle, so another number of petals needs
        // another step. They turn around the flower's middle and begin 18 units from it, under the
        // disc of radius 27 that follows.
        for (let petal = 0; petal < 9; petal++) {
            sheet.placed(0, -18, 1, () => sheet.path("M0-18Q30-60 0-98Q-30-60 0-18z", accent), petal * 40)
        }
        sheet.circle(0, -18, 27, light)
        sheet.circle(0, -18, 17, near, 0.5)
    },
    torii(sheet, { accent, ink }) {
        sheet.path("M-112-82Q0-62 112-82L106-58Q0-42-106-58z", ink)
        sheet.path(
            "M-98-56Q0-42 98-56V-40Q0-28-98-40zM-72-42H-50L-56 100H-80zM72-42H50L56 100H80zM-86-6H86V12H-86zM-9-34H9V-4H-9z",
            accent,
        )
    },
    train(sheet, { accent, ink, light }) {
        sheet.path("M-66-98H66Q80-98 80-80V66H-80V-80Q-80-98-66-98z", accent)
        sheet.path("M-62-74H-6V-14H-62zM62-74H6V-14H62z", ink)
        sheet.path("M-62-74H-30L-58-14H-62zM6-74H32L8-20z", light, { opacity: 0.35 })
        sheet.path("M-80 12H80V26H-80z", light)
        sheet.circle(-54, 46, 11, "#fff2c0")
        sheet.circle(54, 46, 11, "#fff2c0")
        sheet.path("M-80 66H80L64 84H-64zM-34-92H34V-80H-34z", ink)
        // The rails spread from x 60 to 100 on their way down, and the sleepers widen with them,
        // from 78 to 92, so that the track seems to come closer.
        sheet.line("M-60 84L-100 130M60 84L100 130M-78 104H78M-92 122H92", ink, 6)
    },
    goldfish(sheet, { accent, light, ink }) {
        // The tail begins at x 40, under the body, which reaches x 56. It is partly transparent,
        // so it has to be painted before the body.
        sheet.path("M40 0Q92-70 118-54Q104-20 112 0Q128 44 96 62Q74 40 40 0z", accent, { opacity: 0.7 })
        sheet.path("M-92 4Q-60-50 0-44Q44-38 56 0Q40 44-6 46Q-62 46-92 4z", accent)
        sheet.path("M-22-44Q10-90 44-64Q24-50 26-34zM-14 46Q4 84 34 74Q14 60 18 40z", accent, { opacity: 0.75 })
        sheet.path("M-34-36Q-10-10-32 32Q10 40 20 2Q12-34-34-36z", light, { opacity: 0.85 })
        sheet.circle(-62, -6, 7, ink)
    },
    telescope(sheet, { ink, accent, light }) {
        sheet.line("M0 20L-52 112M0 20L52 112M0 20V112", ink, 8)
        // The tube is drawn level, which keeps its parts simple, and then turned as a whole. The
        // negative angle lifts the wide end on the right.
        sheet.placed(
            0,
            4,
            1,
            () => {
                sheet.path("M-70-18H40V18H-70zM40-26H104V26H40z", accent)
                sheet.path("M-92-11H-70V11H-92zM36-26H46V26H36zM104-30H114V30H104z", ink)
                sheet.path("M-60-12H30V-4H-60z", light, { opacity: 0.5 })
            },
            -36,
        )
    },
    record(sheet, { ink, accent, light }) {
        sheet.circle(0, 0, 98, ink)
        for (const radius of [86, 74, 62, 50]) sheet.ring(0, 0, radius, light, 1.5, 0.3)
        // A sheen from the middle to the rim. The label is painted afterwards and covers its
        // point.
        sheet.path("M0 0L46-86A98 98 0 0 1 82-54z", light, { opacity: 0.18 })
        sheet.circle(0, 0, 36, accent)
        sheet.circle(0, 0, 6, light)
    },
    ball(sheet, { light, ink, accent }) {
        sheet.circle(0, 0, 92, light)
        sheet.line("M-88-26Q-10-34 20-90M-74 54Q-8 16 88 26M-12-20Q-20 40 14 90", ink, 6)
        // The outer edges of both patches are arcs with the ball's own radius of 92, so they
        // follow its outline.
        sheet.path("M-88-26Q-10-34 20-90A92 92 0 0 0-88-26z", accent)
        sheet.path("M-74 54Q-30 28 0 26Q2 60 14 90A92 92 0 0 1-74 54z", accent, { opacity: 0.75 })
    },
    sword(sheet, { light, ink, accent }) {
        sheet.path("M-11-128L0-146L11-128V48H-11z", light)
        // A thin layer of ink over the right half only makes the blade look ridged.
        sheet.path("M0-146L11-128V48H0z", ink, { opacity: 0.22 })
        sheet.path("M-58 46Q0 30 58 46L48 62Q0 50-48 62z", accent)
        sheet.path("M-8 58H8V112H-8z", ink)
        sheet.circle(0, 122, 13, accent)
    },
    boat(sheet, { light, far, accent }) {
        sheet.path("M-112 6L-40 20L0-92L40 20L112 6L66 70H-66z", light)
        sheet.path("M0-92L40 20L0 34zM-112 6L0 34L-66 70z", far, { opacity: 0.45 })
        // Six half waves of 44 units, from x -130 to 134. Each `t` mirrors the one before it, so
        // crests and troughs alternate.
        sheet.line("M-130 88q22-14 44 0t44 0 44 0 44 0 44 0 44 0", accent, 7)
    },
    mountain(sheet, { near, light, accent }) {
        sheet.circle(40, -40, 44, accent)
        // Covers the lower left part of the sun, which then seems to rise behind the slope. The
        // snow shares the flat summit at y -66, so both need the same top corners.
        sheet.path("M-124 84Q-50 30-22-66H22Q50 30 124 84z", near)
        sheet.path("M-22-66H22Q28-34 40-8L22-22L8 2L-8-20L-24 2L-40-8Q-28-34-22-66z", light)
    },
    bicycle(sheet, { ink, accent }) {
        sheet.ring(-62, 44, 42, ink, 7)
        sheet.ring(62, 44, 42, ink, 7)
        sheet.line("M-62 44L-24-26H38L4 44zM-24-26L4 44M62 44L32-56H54M-32-44H-12M-24-26L-29-44", accent, 8)
    },
    bell(sheet, { accent, light, ink }) {
        sheet.line("M0-124V-80", ink, 4)
        sheet.path("M-66 26A66 80 0 1 1 66 26z", accent, { opacity: 0.85 })
        // Without "none", the open curve of this highlight would be filled as well.
        sheet.path("M-48-6Q-40-46-12-56", "none", { stroke: light, width: 7 })
        sheet.line("M0 0V62", ink, 3)
        sheet.circle(0, 26, 9, ink)
        sheet.path("M-17 60H17V134H-17z", light)
    },
} satisfies Record<string, Emblem>

/**
 * `satisfies` keeps the exact keys of `EMBLEMS`, so a misspelled name in the tables below doesn't
 * compile.
 */
type EmblemName = keyof typeof EMBLEMS

/**
 * `Record` demands an entry for each motif, and each list needs at least one name to pick from.
 * Emblems may serve several motifs.
 */
const OF_MOTIF: Record<Motif, EmblemName[]> = {
    sea: ["boat", "whale"],
    deep: ["whale", "goldfish"],
    city: ["train", "clock", "cat"],
    rain: ["umbrella", "boat"],
    train: ["train", "letter"],
    forest: ["fox", "lantern"],
    mountain: ["mountain", "bicycle"],
    snow: ["mountain", "fox", "lantern"],
    stars: ["telescope", "moon"],
    space: ["planet", "robot"],
    sky: ["kite", "bicycle"],
    flowers: ["flower"],
    desert: ["mountain", "robot", "sword"],
    castle: ["sword", "moon"],
    shrine: ["torii", "fox"],
    street: ["lantern", "bowl"],
    room: ["bell", "cat", "letter"],
    books: ["book", "cat"],
    kitchen: ["bowl"],
    stage: ["record"],
    sport: ["ball"],
    machine: ["robot", "clock"],
    ink: ["sword", "torii"],
    clock: ["clock"],
    letter: ["letter", "boat"],
    umbrella: ["umbrella"],
    lantern: ["lantern"],
    cat: ["cat"],
    fox: ["fox"],
    moon: ["moon"],
    pattern: ["goldfish", "bell"],
}

/** Scales down emblems that are larger than the others. */
const SCALE: Partial<Record<EmblemName, number>> = {
    sword: 0.72,
    flower: 0.78,
    bell: 0.8,
    lantern: 0.85,
    bowl: 0.85,
    train: 0.85,
    kite: 0.8,
    planet: 0.9,
}

/**
 * `size` is about the emblem's extent, as 200 units are the norm. A lantern is 240 units tall, so
 * at size 100 it is scaled by 0.5 * 0.85 = 0.425 and becomes 102 tall. The pick uses up a draw of
 * the sheet's generator, so later drawing on that sheet depends on it.
 */
export function drawEmblem(sheet: Sheet, palette: Palette, motif: Motif, x: number, y: number, size: number, turn = 0) {
    const name = sheet.random.pick(OF_MOTIF[motif])
    sheet.placed(x, y, (size / 200) * (SCALE[name] ?? 1), () => EMBLEMS[name](sheet, palette), turn)
}
