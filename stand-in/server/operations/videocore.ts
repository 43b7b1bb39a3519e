import { mkdir, writeFile } from "node:fs/promises"
import { basename, extname, isAbsolute, join } from "node:path"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"

interface Screenshot {
    dir: string
    filename: string
    base64Data: string
}

const describeCharacter = ({ params }: Call<"malId">) => ({
    about: `Nobody knows where this person was before the first episode.\n\nFavourite number: ${params.malId}`,
})

export const mpvcoreOperations: Operations<"MPVCORE"> = { MpvCoreInSightGetCharacterDetails: describeCharacter }

export const videocoreOperations: Operations<"VIDEOCORE"> = {
    VideoCoreInSightGetCharacterDetails: describeCharacter,
    async VideoCoreSaveScreenshot(_, { dir, filename, base64Data }: Screenshot) {
        if (!isAbsolute(dir)) throw new RequestFailure(400, `${dir} is not an absolute path`)
        await mkdir(dir, { recursive: true })
        return writeNewFile(join(dir, basename(filename)), Buffer.from(base64Data, "base64"))
    },
}

/** If the file exists, adds a number to the name instead of overwriting it. */
async function writeNewFile(path: string, content: Buffer, copy = 1): Promise<void> {
    const ending = extname(path)
    const name = copy === 1 ? path : `${path.slice(0, -ending.length)} (${copy})${ending}`
    try {
        await writeFile(name, content, { flag: "wx" })
    } catch (error) {
        if ((error as NodeJS.ErrnoException).code !== "EEXIST") throw error
        return writeNewFile(path, content, copy + 1)
    }
}
