/*
 * Builds an SVG picture as text. The drawing methods turn their arguments into markup and append
 * it to one list, so the order of calls is the stacking order. Gradients go into a second list,
 * and shapes refer to them through the `url(#…)` fill that `gradient` returns. `toString` joins
 * both lists into a document without changing them, so it can be called at any point outside a
 * `placed` callback.
 */
import type { Random } from "./random"

export type Point = readonly [x: number, y: number]

interface Look {
    opacity?: number
    stroke?: string
    width?: number
}

export const rounded = (value: number) => Math.round(value * 10) / 10

/** Returns an SVG element. Attributes without a value are omitted. */
export function element(
    name: string,
    attributes: Record<string, string | number | undefined>,
    content?: string,
): string {
    const written = Object.entries(attributes).map(([key, value]) => {
        if (value === undefined) return ""
        // Numbers are cut to two decimals, 0.1234 to 0.12, but strings are written as they are.
        // Path data is a string, so whoever builds it has to round it first.
        return ` ${key}="${typeof value === "number" ? Math.round(value * 100) / 100 : value}"`
    })
    return `<${name}${written.join("")}${content === undefined ? "/>" : `>${content}</${name}>`}`
}

/**
 * An SVG picture under construction. Every sheet is 640 units high, so that shapes have the same scale in all scenes.
 */
export class Sheet {
    readonly height = 640
    /** Color behind a title at the top. */
    ground = "#000000"
    /**
     * The IDs of gradients are positions in this list, so entries may only be appended.
     */
    private definitions: string[] = []
    private shapes: string[] = []

    constructor(
        readonly width: number,
        readonly random: Random,
        /** Horizontal position of the subject. */
        readonly focus = width / 2,
    ) {}

    path(d: string, fill: string, { opacity, stroke, width }: Look = {}) {
        this.add(element("path", { d, fill, stroke, "stroke-width": width, opacity }))
    }

    line(d: string, stroke: string, width = 2, opacity?: number) {
        this.add(element("path", { d, fill: "none", stroke, "stroke-width": width, opacity }))
    }

    polygon(points: readonly Point[], fill: string, opacity?: number) {
        const corners = points.map(([x, y]) => `${rounded(x)} ${rounded(y)}`)
        this.add(element("path", { d: `M${corners.join("L")}z`, fill, opacity }))
    }

    rectangle(x: number, y: number, width: number, height: number, fill: string, opacity?: number) {
        this.add(element("rect", { x, y, width, height, fill, opacity }))
    }

    circle(x: number, y: number, radius: number, fill: string, opacity?: number) {
        this.add(element("circle", { cx: x, cy: y, r: radius, fill, opacity }))
    }

    ring(x: number, y: number, radius: number, stroke: string, width = 2, opacity?: number) {
        this.add(element("circle", { cx: x, cy: y, r: radius, fill: "none", stroke, "stroke-width": width, opacity }))
    }

    /** Draws many small marks as one shape: dots (`length` 0), windows or raindrops. */
    marks(
        starts: readonly Point[],
        stroke: string,
        width: number,
        { length = 0, slant = 0, opacity, round = true }: Marks = {},
    ) {
        // Both commands are relative to the start of the mark: a length of 40 gives "v40", a slant
        // of 36 with a length of 1 gives "l36 1". A mark of length 0 is visible only thanks to the
        // round line caps.
        const step = slant ? `l${rounded(slant)} ${rounded(length)}` : `v${rounded(length)}`
        this.add(
            element("path", {
                d: starts.map(([x, y]) => `M${Math.round(x)} ${Math.round(y)}${step}`).join(""),
                fill: "none",
                stroke,
                "stroke-width": width,
                "stroke-linecap": round ? "round" : undefined,
                opacity,
            }),
        )
    }

    /** Returns a gradient with the given colors from top to bottom. */
    gradient(colors: readonly string[], from = 0, to = this.height as number): string {
        // Spreads the colors evenly, three of them at 0, 0.5 and 1. The maximum avoids dividing
        // zero by zero for a single color.
        const stops = colors.map((color, index) => stop(index / Math.max(1, colors.length - 1), color))
        // `from` and `to` are coordinates of the drawing and not fractions of the filled shape. A
        // shape outside that span gets just the first or last color, so callers pass the shape's
        // own top and bottom.
        const span = { gradientUnits: "userSpaceOnUse", x1: 0, y1: from, x2: 0, y2: to }
        return this.define((id) => element("linearGradient", { id, ...span }, stops.join("")))
    }

    background(colors: readonly string[], to = this.height as number) {
        // The first color is the one at the top, where a title goes. An empty list keeps the
        // previous ground.
        this.ground = colors[0] ?? this.ground
        this.rectangle(0, 0, this.width, this.height, colors.length > 1 ? this.gradient(colors, 0, to) : this.ground)
    }

    glow(x: number, y: number, radius: number, color: string, strength = 0.6) {
        // Fades in two steps, so that the center looks bright and the rim soft: a strength of 0.6
        // drops to 0.24 at 35% of the radius and to 0 at the edge.
        const stops = [stop(0, color, strength), stop(0.35, color, strength * 0.4), stop(1, color, 0)]
        this.circle(
            x,
            y,
            radius,
            this.define((id) => element("radialGradient", { id }, stops.join(""))),
        )
    }

    /** Moves, scales and rotates everything that `draw` draws. */
    placed(x: number, y: number, scale: number, draw: () => void, turn = 0, mirrored = false) {
        // Keeps three decimals because `rounded` would be too coarse for scales, turning 0.25 into
        // 0.3.
        const size = Math.round(scale * 1000) / 1000
        // SVG applies the list from right to left: shapes are scaled and mirrored first, then
        // turned, then moved. The origin of the local coordinates therefore lands exactly on (x,
        // y).
        this.add(
            `<g transform="translate(${rounded(x)} ${rounded(y)})rotate(${rounded(turn)})scale(${mirrored ? -size : size} ${size})">`,
        )
        // Has to add its shapes before it returns, since whatever comes later ends up outside the
        // group. Calls may be nested.
        draw()
        this.add("</g>")
    }

    /** Adds existing markup, such as lettering. */
    add(markup: string) {
        this.shapes.push(markup)
    }

    toString(): string {
        const { width, height } = this
        const view = { xmlns: "http://www.w3.org/2000/svg", width, height, viewBox: `0 0 ${width} ${height}` }
        return element("svg", view, `<defs>${this.definitions.join("")}</defs>${this.shapes.join("")}`)
    }

    private define(markup: (id: string) => string): string {
        // Taken before the push, so the first definition is g0.
        const id = `g${this.definitions.length}`
        this.definitions.push(markup(id))
        return `url(#${id})`
    }
}

interface Marks {
    length?: number
    slant?: number
    opacity?: number
    round?: boolean
}

function stop(offset: number, color: string, opacity?: number): string {
    return element("stop", { offset, "stop-color": color, "stop-opacity": opacity })
}

/** Returns the path of a smooth line along the points. */
export function curve(points: readonly Point[]): string {
    const [first = [0, 0], ...rest] = points
    // Each point serves as a control point, and the line passes through the midpoints between
    // them, which avoids corners. The last point has no successor and becomes the end itself:
    // (0,0), (10,10), (20,0) gives "M0 0Q10 10 15 5Q20 0 20 0".
    const parts = rest.map(([x, y], index) => {
        const [nextX, nextY] = rest[index + 1] ?? [x, y]
        return `Q${Math.round(x)} ${Math.round(y)} ${Math.round((x + nextX) / 2)} ${Math.round((y + nextY) / 2)}`
    })
    return `M${Math.round(first[0])} ${Math.round(first[1])}${parts.join("")}`
}
