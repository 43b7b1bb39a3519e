/*
 * Draws people as flat silhouettes assembled from randomly picked hair, clothes and scarf
 * outlines. `figure` places a drawing space that is 100 units tall at the feet, and everything
 * inside it, including what `carry` adds, uses those units.
 */
import type { Sheet } from "./sheet"

export interface FigureLook {
    color: string
    /**
     * Color of the person's scarf, and of the umbrella or the tip of the staff they carry. Undefined for people without
     * a scarf.
     */
    accent?: string
    carries?: "umbrella" | "lantern" | "staff" | "suitcase"
    mirrored?: boolean
}

/**
 * The feet stand at y = 0 and the hair ends near y = -100, so a height of 150 means a scale of
 * 1.5. New outlines have to keep to this frame.
 */
const HAIR = [
    "M-11-87Q-12-100 0-100Q12-100 11-87L15-55Q2-50-13-57Q-9-72-11-87z",
    "M-12-86Q-13-100 0-100Q13-100 12-86Q14-74 9-72Q0-76-9-72Q-14-74-12-86z",
    "M-11-86Q-13-100 0-100Q13-100 11-86Q6-76 0-76Q-6-76-11-86zM7-95Q27-94 24-62Q18-70 9-84z",
    "M-11-84L-14-92L-7-95L-5-102L2-98L9-101L9-95L14-91L11-84Q6-75 0-75Q-6-75-11-84z",
]
const CLOTHES = [
    "M-17-30Q-15-60-8-75H8Q15-60 17-30Q0-24-17-30zM-8 0L-7-32H-1V0zM1 0V-32H7L8 0z",
    "M-13-44Q-14-64-8-75H8Q14-64 13-44L21-26Q0-20-21-26zM-7 0L-6-28H-2V0zM2 0V-28H6L7 0z",
    "M-13-40Q-14-64-8-75H8Q14-64 13-40zM-10 0L-11-42H0L-2 0zM2 0L0-42H11L10 0z",
    "M-23-8Q-19-56-8-75H8Q19-56 23-8Q0-1-23-8zM-6 0V-9H-1V0zM1 0V-9H6V0z",
]
const SCARVES = ["M-9-78H9V-70Q30-76 47-62Q30-62 8-64L-9-70z", "M-9-78H9V-70L14-44L6-43L3-69H-9z"]

/** Draws a person from behind, with both feet at the given point. */
export function figure(sheet: Sheet, x: number, foot: number, height: number, look: FigureLook) {
    const { random } = sheet
    sheet.placed(
        x,
        foot,
        height / 100,
        () => {
            const hair = random.pick(HAIR)
            const clothes = random.pick(CLOTHES)
            // Later shapes cover earlier ones, so the carried object comes first and ends up
            // behind the body, while the scarf lies on top.
            if (look.carries) carry(sheet, look)
            // The small rectangle between the two outlines is the neck, which closes the gap
            // between hair and clothes.
            sheet.path(`${clothes}M-4-80H4V-70H-4z${hair}`, look.color)
            if (look.accent) sheet.path(random.pick(SCARVES), look.accent)
        },
        0,
        look.mirrored,
    )
}

/**
 * Without an accent, the umbrella and the tip of the staff take the color of the body.
 */
function carry(sheet: Sheet, { carries, color, accent = color }: FigureLook) {
    if (carries === "umbrella") {
        sheet.path("M-42-92A42 40 0 0 1 42-92Q35-99 28-92Q14-100 0-92Q-14-100-28-92Q-35-99-42-92z", accent)
        sheet.line("M0-130V-60M0-66L13-58", color, 2.4)
    } else if (carries === "lantern") {
        sheet.line("M12-60L27-58V-48", color, 2.4)
        sheet.glow(27, -38, 44, "#ffd48a", 0.8)
        sheet.path("M21-48H33L35-30H19z", "#ffe6ad")
    } else if (carries === "staff") {
        sheet.line("M20 0V-108M12-58L20-52", color, 3)
        sheet.circle(20, -110, 5, accent)
    } else {
        // Reached only for "suitcase", because `figure` doesn't call this without something to
        // carry.
        sheet.path("M13-24H35V-4H13zM20-28H28V-24H20z", color)
    }
}
