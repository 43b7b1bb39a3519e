import { file } from "../explorer/sample-tree"
import { computeSuperUpdateChange, type SuperUpdateChange } from "./super-update-change"
import { EMPTY_SUPER_UPDATE_FORM } from "./super-update-form"

/** For tests. Creates changes from new names, which are keyed by path. */
export const renamingsOf = (newNames: Record<string, string>): SuperUpdateChange[] =>
    Object.entries(newNames).map(([path, newName], index) =>
        computeSuperUpdateChange(
            file(path),
            { ...EMPTY_SUPER_UPDATE_FORM, searchText: ".+", replaceText: newName },
            [],
            index,
        ),
    )
