import { expect, test } from "vitest"
import { type Edits, listEditedFields, NO_EDITS, sendEdits, startSending, withEdit } from "./edits"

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

test("a form that refuses its values has edits only where they differ from what is stored", () => {
    let edits: Edits = { unsaved: { host: "sent", port: 2 }, sent: {} }
    const setEdits = (change: (current: Edits) => Edits) => {
        edits = change(edits)
    }
    const settle = startSending(setEdits, edits.unsaved, STORED)
    setEdits((current) => withEdit(current, STORED, "host", "old"))
    expect(edits.unsaved).toEqual({ host: "old" })
    settle("unsent")
    expect(edits).toEqual({ unsaved: { port: 2 }, sent: {} })
})

test.each(["taken", "refused"] as const)("a field that is sent twice is the second one's, the first %s", (outcome) => {
    let edits = NO_EDITS
    const setEdits = (change: (current: Edits) => Edits) => {
        edits = change(edits)
    }
    const settleFirst = startSending(setEdits, { host: "first" })
    const settleSecond = startSending(setEdits, { host: "second" })
    settleFirst(outcome)
    expect(edits).toEqual({ unsaved: {}, sent: { host: "second" } })
    settleSecond("refused")
    expect(edits).toEqual({ unsaved: { host: "second" }, sent: {} })
})
