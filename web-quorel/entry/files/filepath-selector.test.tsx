import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { expect, test } from "vitest"
import { FilepathSelector } from "./filepath-selector"

const PATHS = ["/b/1.mkv", "C:\\a\\Film\\Film", "/a/2.mkv"]

function Selection() {
    const [paths, setPaths] = useState(["/a/2.mkv"])
    return <FilepathSelector showFullPath filepaths={paths} allFilepaths={PATHS} onFilepathSelected={setPaths} />
}

test("selects all files or individual files", async () => {
    const user = userEvent.setup()
    render(<Selection />)
    const [all, ...files] = screen.getAllByRole("checkbox")
    const states = () => [all, ...files].map((box) => box?.getAttribute("aria-checked"))
    expect(states()).toEqual(["mixed", "true", "false", "false"])

    await user.click(all as HTMLElement)
    expect(states()).toEqual(["true", "true", "true", "true"])

    await user.click(files[1] as HTMLElement)
    expect(states()).toEqual(["mixed", "true", "false", "true"])

    await user.click(all as HTMLElement)
    await user.click(all as HTMLElement)
    expect(states()).toEqual(["false", "false", "false", "false"])
})

test("distinguishes the folder from the file if both have the same name", () => {
    render(<Selection />)
    expect(screen.getByText("C:\\a\\Film\\").parentElement?.textContent).toBe("C:\\a\\Film\\Film")
})
