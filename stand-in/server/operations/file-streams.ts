import type { SampleFile } from "../library/local-files"
import { type Call, FileReply } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState } from "../server-state"

function findByPath(files: SampleFile[], path: string): SampleFile {
    const file = files.find((each) => each.path === path)
    if (!file) throw new RequestFailure(404, `There is no file ${path}`)
    return file
}

export const findHostFile = (state: ServerState, path: string) => findByPath(state.get(libraryFiles).ofHost, path)

const readBase64 = (text: string) => Buffer.from(text, "base64").toString()

/** The file's name stands for its film. */
const stream = ({ name }: SampleFile) => new FileReply(name)

/** What players and browsers open by an address that the client has given them. */
export const fileStreamOperations = {
    StreamLibraryFile({ state, query }: Call) {
        const path = query.get("path") ?? ""
        return stream(findByPath(state.get(libraryFiles).scanned, path.startsWith("/") ? path : readBase64(path)))
    },
    StreamHostFile: ({ state, query }: Call) => stream(findHostFile(state, readBase64(query.get("path") ?? ""))),
}
