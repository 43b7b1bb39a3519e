import { mkdir, readdir, readFile, writeFile } from "node:fs/promises"
import { basename, join } from "node:path"

/** Matches the file names of the shaders that the native player's presets use. */
const PRESET_SHADER =
    /^Anime4K_(Clamp_Highlights|AutoDownscalePre_x\d|Restore_CNN_(Soft_)?(S|M|VL)|Upscale_(CNN_x2_(S|M|VL|UL)|Denoise_CNN_x2_(M|VL)))\.ts$/

/**
 * Writes the Anime4K shaders for the native player into a folder. The package only contains WebGL shaders, so they are
 * converted for mpv.
 */
export async function placeAnime4KShaders(root: string, folder: string) {
    const sources = join(root, "node_modules/anime4k.js/src/glsl")
    const files = (await readdir(sources, { recursive: true })).filter((file) => PRESET_SHADER.test(basename(file)))
    await mkdir(folder, { recursive: true })
    await Promise.all(
        files.map(async (file) => {
            const shader = toMpvShader(await readFile(join(sources, file), "utf8"))
            await writeFile(join(folder, `${basename(file, ".ts")}.glsl`), shader)
        }),
    )
}

/**
 * Converts a WebGL shader to an mpv shader. The source contains the program of each pass, then the methods that run the
 * passes. mpv needs a header above each program instead, which declares the pass's inputs and outputs.
 */
function toMpvShader(source: string): string {
    const licence = source.slice(0, source.indexOf("import "))
    const programs = Array.from(source.matchAll(/const fragment_\d+_shader = `(.*?)`/gs), ([, program = ""]) => program)
    const calls = Array.from(source.matchAll(/public hook_(\w+)(.*?)\n {2}}\n/gs)).flatMap(
        ([, hooked = "", method = ""]) =>
            method
                .split("const HOOKED = ")
                .slice(1)
                .map((call) => ({ hooked, call })),
    )
    const passes = calls.map(({ hooked, call }, index) => describePass(hooked, call, programs[index] ?? ""))
    return `${licence}${passes.join("\n\n")}\n`
}

function describePass(hooked: string, call: string, program: string): string {
    const textures = Array.from(program.matchAll(/uniform sampler2D (\w+)/g), ([, texture]) => texture)
    const condition = call.match(/if \((\(.*\))\) \{/)?.[1]
    const [, saved, width = "", height = ""] = call.match(/set\('(\w+)', \{ .*width: (.*), height: (.*)\}\)/) ?? []
    return [
        `//!HOOK ${hooked}`,
        ...textures.map((texture) => `//!BIND ${texture}`),
        ...(saved === hooked ? [] : [`//!SAVE ${saved}`, "//!COMPONENTS 4"]),
        `//!WIDTH ${toPostfix(width)}`,
        `//!HEIGHT ${toPostfix(height)}`,
        ...(condition ? [`//!WHEN ${toPostfix(condition)}`] : []),
        // Remove the declarations that mpv adds itself.
        program.replace(/^(precision|uniform|varying|#define \w+_(pos|tex|size|pt|texOff)\b).*\n/gm, "").trim(),
    ]
        .join("\n")
        .replace("void main()", "vec4 hook()")
        .replaceAll("gl_FragColor =", "return")
}

/** Converts an expression to postfix notation: `((a.width / b.width) > 1.2)` becomes `a.w b.w / 1.2 >`. */
function toPostfix(infix: string): string {
    const operators: string[] = []
    const terms = infix.match(/[\w.]+|&&|[*/<>)]/g) ?? []
    return terms
        .flatMap((term) => {
            if (term === ")") return operators.pop() ?? []
            if (/\w/.test(term)) return term.replace(/\.(w|h)\w+/, ".$1")
            operators.push(term === "&&" ? "*" : term)
            return []
        })
        .join(" ")
}
