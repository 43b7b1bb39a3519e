import { mkdtemp, readFile, rm } from "node:fs/promises"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, onTestFinished, test } from "vitest"
import { placeAnime4KShaders } from "./anime4k-shaders"

test("converted shaders declare for mpv when each pass runs, and what the pass reads and writes", async () => {
    const folder = await mkdtemp(join(tmpdir(), "quorel-"))
    onTestFinished(() => rm(folder, { recursive: true }))
    await placeAnime4KShaders(join(import.meta.dirname, ".."), folder)
    const directives = async (name: string) =>
        (await readFile(join(folder, `Anime4K_${name}.glsl`), "utf8")).match(/(?<=^\/\/!).*/gm)?.join("\n")
    expect(await directives("AutoDownscalePre_x2")).toBe(
        [
            ...["HOOK MAIN", "BIND MAIN", "BIND NATIVE", "WIDTH OUTPUT.w", "HEIGHT OUTPUT.h"],
            "WHEN OUTPUT.w NATIVE.w / 2.0 < OUTPUT.h NATIVE.h / 2.0 < * OUTPUT.w NATIVE.w / 1.2 > OUTPUT.h NATIVE.h / 1.2 > * *",
        ].join("\n"),
    )
    const saved = ["SAVE STATSMAX", "COMPONENTS 4", "WIDTH MAIN.w", "HEIGHT MAIN.h"]
    expect(await directives("Clamp_Highlights")).toBe(
        [
            ...["HOOK MAIN", "BIND MAIN", ...saved],
            ...["HOOK MAIN", "BIND MAIN", "BIND STATSMAX", ...saved],
            ...["HOOK PREKERNEL", "BIND PREKERNEL", "BIND STATSMAX", "WIDTH PREKERNEL.w", "HEIGHT PREKERNEL.h"],
        ].join("\n"),
    )
})
