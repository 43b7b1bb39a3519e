import { file } from "../explorer/sample-tree"
import { computeSuperUpdateChange, type SuperUpdateChange } from "./super-update-change"
import { EMPTY_SUPER_UPDATE_FORM } from "./super-update-form"

/** Creates changes for tests from an object that maps file paths to new names. */
export const renamingsOf = (newNames: Record<string, string>): SuperUpdateChange[] =>
    Object.entries(newNames).map(([path, newName], index) =>
        computeSuperUpdateChange(
            file(path),
            { ...EMPTY_SUPER_UPDATE_FORM, searchText: ".+", replaceText: newName },
            [],
            index,
        ),
    )
