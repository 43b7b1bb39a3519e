import { expect, test } from "vitest"
import { type Edits, listEditedFields, NO_EDITS, sendEdits, withEdit } from "./edits"

const STORED = { enabled: false, host: "old", port: 1 }

/** Saves a changed switch and host, and changes both while the server takes its time. */
async function editDuringSave(outcome: "taken" | "refused"): Promise<Edits> {
    let edits = NO_EDITS
    const edit = (field: string, value: unknown) => {
        edits = withEdit(edits, STORED, field, value)
    }
    edit("enabled", true)
    edit("host", "sent")
    edit("port", 2)
    const saved = sendEdits(
        (change) => {
            edits = change(edits)
        },
        edits.unsaved,
        async () => {
            edit("enabled", false)
            edit("host", "newer")
            if (outcome === "refused") throw new Error(outcome)
        },
    )
    await saved.catch(() => {})
    return edits
}

test("what is changed during a save stays unsaved, also what goes back to its old value", async () => {
    expect(await editDuringSave("taken")).toEqual({ unsaved: { enabled: false, host: "newer" }, sent: {} })
})

test("what is changed while the values are checked stays unsaved, too", async () => {
    let edits: Edits = { unsaved: { host: "newer", port: 2 }, sent: {} }
    const setEdits = (change: (current: Edits) => Edits) => {
        edits = change(edits)
    }
    const sent = { enabled: true, host: "sent", port: 2 }
    await sendEdits(setEdits, sent, async () => {}, { enabled: false, host: "newer", port: 2 })
    expect(edits).toEqual({ unsaved: { enabled: false, host: "newer" }, sent: {} })
})

test("what was refused is unsaved again, but for what was changed since", async () => {
    expect(await editDuringSave("refused")).toEqual({
        unsaved: { enabled: false, host: "newer", port: 2 },
        sent: {},
    })
})

test("a field that is back at its stored value is no edit; an emptied one is", () => {
    const edited = withEdit(withEdit(NO_EDITS, STORED, "host", "new"), STORED, "port", undefined)
    expect(listEditedFields(withEdit(edited, STORED, "host", "old"))).toEqual(["port"])
})
