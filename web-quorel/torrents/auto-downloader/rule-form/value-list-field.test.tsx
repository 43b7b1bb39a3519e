import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { Form } from "@/ui/form/form"
import { ExcludeTermsField, ReleaseGroupsField } from "./filter-list-fields"
import { autoDownloaderRuleFormSchema, ruleFiltersSchema } from "./rule-schema"
import { ValueListField } from "./value-list-field"

const user = userEvent.setup()
const entries = () => screen.getAllByRole<HTMLInputElement>("textbox").map((input) => input.value)
const click = (name: string) => user.click(screen.getByRole("button", { name }))

test("adds suggestions and empty entries to a list of strings, and submits it without empty and duplicate entries", async () => {
    const onSubmit = vi.fn()
    render(
        <Form schema={ruleFiltersSchema} onSubmit={onSubmit}>
            <ReleaseGroupsField name="releaseGroups" />
            <button type="submit">Send</button>
        </Form>,
    )
    await click("SubsPlease")
    await click("Add an entry")
    await click("SubsPlease")
    expect(entries()).toEqual(["SubsPlease", "", "SubsPlease"])
    expect(screen.getAllByText("OR")).toHaveLength(2)

    await user.type(screen.getByRole("textbox", { name: "Entry 2" }), " ")
    await click("Add an entry")
    await click("Send")
    expect(onSubmit.mock.lastCall?.[0]).toMatchObject({ releaseGroups: ["SubsPlease", " "] })

    await user.clear(screen.getByRole("textbox", { name: "Entry 3" }))
    await user.type(screen.getByRole("textbox", { name: "Entry 3" }), "Judas")
    await click("Remove Entry 2")
    await click("Add an entry")
    await user.keyboard("Erai")
    expect(entries()).toEqual(["SubsPlease", "Judas", "", "Erai"])
})

test("adds a suggested term with all its spellings as one entry", async () => {
    render(
        <Form schema={ruleFiltersSchema} onSubmit={vi.fn()}>
            <ExcludeTermsField name="excludeTerms" />
        </Form>,
    )
    await click("HEVC / H.265")
    expect(entries()).toEqual(["H265,H.265,x265,HEVC"])
})

test("keeps zeros in a list of numbers while it is edited, and rejects and focuses empty fields", async () => {
    const onSubmit = vi.fn()
    render(
        <Form
            schema={autoDownloaderRuleFormSchema.pick({ episodeNumbers: true })}
            defaultValues={{ episodeNumbers: [3, 0, 3] }}
            onSubmit={onSubmit}
        >
            <ValueListField name="episodeNumbers" type="number" />
            <button type="submit">Send</button>
        </Form>,
    )
    const numbers = () => screen.getAllByRole<HTMLInputElement>("spinbutton").map((input) => input.value)
    await click("Add an entry")
    expect(numbers()).toEqual(["3", "0", "3", "1"])
    await user.keyboard("5")
    await click("Send")
    expect(onSubmit.mock.lastCall?.[0]).toEqual({ episodeNumbers: [3, 5] })

    const entry = (name: string) => screen.getByRole("spinbutton", { name })
    await user.clear(entry("Entry 4"))
    await user.clear(entry("Entry 2"))
    await click("Send")
    expect(onSubmit).toHaveBeenCalledOnce()
    expect(entry("Entry 4").getAttribute("aria-invalid")).toBe("true")
    expect(document.activeElement).toBe(entry("Entry 2"))
    await user.keyboard("0")
    await click("Send")
    expect(document.activeElement).toBe(entry("Entry 4"))
    await click("Remove Entry 1")
    expect(numbers()).toEqual(["0", "3", ""])
})
