/*
 * Checks how edits move between `unsaved` and `sent` while a form is saved. Each test keeps the
 * edits in a local variable and applies every change to its latest value, as a state setter would.
 * The outcomes are `taken`, `refused` and `unsent`.
 */
import { expect, test } from "vitest"
import { type Edits, listEditedFields, NO_EDITS, sendEdits, startSending, withEdit } from "./edits"

const STORED = { enabled: false, host: "old", port: 1 }

/** Saves three changed fields, and changes two of them again during the request. */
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
            // `false` is the stored value, but `true` is being sent, so this counts as a new edit.
            edit("enabled", false)
            edit("host", "newer")
            if (outcome === "refused") throw new Error(outcome)
        },
    )
    // `sendEdits` throws the error again after it has returned the values to `unsaved`.
    await saved.catch(() => {})
    return edits
}

test("fields that change during a save stay unsaved, even if they return to their stored value", async () => {
    expect(await editDuringSave("taken")).toEqual({ unsaved: { enabled: false, host: "newer" }, sent: {} })
})

test("a failed save makes its values unsaved again, except in fields that were changed since", async () => {
    expect(await editDuringSave("refused")).toEqual({
        unsaved: { enabled: false, host: "newer", port: 2 },
        sent: {},
    })
})

test("a field that returns to its stored value is no longer an edit, but an emptied field is one", () => {
    const edited = withEdit(withEdit(NO_EDITS, STORED, "host", "new"), STORED, "port", undefined)
    expect(listEditedFields(withEdit(edited, STORED, "host", "old"))).toEqual(["port"])
})

test("after a failed validation, only values that differ from the stored ones are edits", () => {
    let edits: Edits = { unsaved: { host: "sent", port: 2 }, sent: {} }
    const setEdits = (change: (current: Edits) => Edits) => {
        edits = change(edits)
    }
    const settle = startSending(setEdits, edits.unsaved, STORED)
    // While "sent" is on its way, going back to "old" is an edit. Once the outcome is `unsent`,
    // "old" equals the stored value again and is dropped, but `port` stays.
    setEdits((current) => withEdit(current, STORED, "host", "old"))
    expect(edits.unsaved).toEqual({ host: "old" })
    settle("unsent")
    expect(edits).toEqual({ unsaved: { port: 2 }, sent: {} })
})

test.each(["taken", "refused"] as const)(
    "after a field was sent twice, the outcome of the first request has no effect: %s",
    (outcome) => {
        let edits = NO_EDITS
        const setEdits = (change: (current: Edits) => Edits) => {
            edits = change(edits)
        }
        const settleFirst = startSending(setEdits, { host: "first" })
        const settleSecond = startSending(setEdits, { host: "second" })
        // `sent.host` is already "second", which differs from the first request's value, so this
        // call settles nothing.
        settleFirst(outcome)
        expect(edits).toEqual({ unsaved: {}, sent: { host: "second" } })
        settleSecond("refused")
        expect(edits).toEqual({ unsaved: { host: "second" }, sent: {} })
    },
)
