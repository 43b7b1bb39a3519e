import type { Operations } from "../operation"

/** Does nothing, because the sample library's folders don't exist on disk. */
export const explorerOperations: Operations<"EXPLORER"> = {
    OpenInExplorer() {},
}
