import { fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { formatFileSize, SimpleDropzone, type SimpleDropzoneProps } from "./simple-dropzone"

beforeEach(() => {
    let count = 0
    vi.spyOn(URL, "createObjectURL").mockImplementation(() => `blob:${++count}`)
    vi.spyOn(URL, "revokeObjectURL").mockReturnValue()
})

afterEach(() => {
    vi.restoreAllMocks()
})

function renderDropzone(props: SimpleDropzoneProps = {}) {
    const lists: string[][] = []
    const { container, unmount } = render(
        <SimpleDropzone {...props} onValueChange={(files) => lists.push(files.map((file) => file.name))} />,
    )
    const input = container.querySelector("input") as HTMLInputElement
    return { lists, input, unmount }
}

const file = (name: string, type = "image/png") => new File(["x"], name, { type })

test("new files replace the previous ones, and `onValueChange` receives the new list", async () => {
    const { lists, input, unmount } = renderDropzone({ accept: { "image/*": [] } })
    const items = [file("a.png"), file("b.png")].map((dropped) => ({ kind: "file", getAsFile: () => dropped }))
    fireEvent.drop(screen.getByRole("button"), { dataTransfer: { types: ["Files"], items } })
    await screen.findByText("b.png")
    await userEvent.upload(input, file("c.png"))
    await screen.findByText("c.png")
    expect(lists).toEqual([[], ["a.png", "b.png"], ["c.png"]])
    expect(vi.mocked(URL.revokeObjectURL).mock.calls).toEqual([["blob:1"], ["blob:2"]])

    unmount()
    expect(URL.revokeObjectURL).toHaveBeenLastCalledWith("blob:3")
})

test("removing the first of two images with the same name keeps the second", async () => {
    const { lists, input } = renderDropzone({ withImagePreview: true })
    await userEvent.upload(input, [file("same.png"), file("same.png")])
    const [removeFirst] = await screen.findAllByLabelText("Remove same.png")
    await userEvent.click(removeFirst as HTMLElement)
    await waitFor(() => expect(lists.at(-1)).toEqual(["same.png"]))
    expect(document.querySelector<HTMLElement>(".UI-SimpleDropzone__imagePreview")?.style.backgroundImage).toContain(
        "blob:2",
    )
    expect(URL.revokeObjectURL).not.toHaveBeenCalledWith("blob:2")
})

test("a click, Enter or Space on the drop area opens the file dialog, without submitting the surrounding form", async () => {
    const onSubmit = vi.fn()
    render(
        <form onSubmit={onSubmit}>
            <SimpleDropzone label="Files" />
        </form>,
    )
    const openDialog = vi.spyOn(HTMLInputElement.prototype, "click").mockReturnValue()
    const area = screen.getByRole("button")
    await userEvent.click(area)
    area.focus()
    await userEvent.keyboard("{Enter}")
    await userEvent.keyboard(" ")
    expect(openDialog).toHaveBeenCalledTimes(3)
    expect(onSubmit).not.toHaveBeenCalled()
})

test.each([
    [0, 2, "0.00bytes"],
    [1536, 2, "1.50Kb"],
    [1024 ** 2, 0, "1Mb"],
    [1024 ** 3, 2, "1.00Gb"],
    [1024 ** 5, 0, "1024Tb"],
])("formats %i bytes with %i decimals as %s", (bytes, decimals, text) => {
    expect(formatFileSize(bytes, decimals)).toBe(text)
})

test.each([
    ["image/webp", "file-image"],
    ["application/pdf", "file-text"],
    ["application/zip", "file-archive"],
    ["video/mp4", "file-video-camera"],
    ["", "file"],
])("a file of type %j has the icon %s", async (type, icon) => {
    const { input } = renderDropzone()
    await userEvent.upload(input, file("a", type), { applyAccept: false })
    await screen.findByText("a")
    expect(document.querySelector(".UI-SimpleDropzone__fileIcon")?.classList).toContain(`lucide-${icon}`)
})
