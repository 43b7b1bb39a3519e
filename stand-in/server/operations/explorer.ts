import type { Operations } from "../operation"

/** The sample library's folders are on no disk, so there is nothing to open. */
export const explorerOperations: Operations<"EXPLORER"> = {
    OpenInExplorer() {},
}
